#include "game/progression/boxes/StickerBox.h"

#include <algorithm>

#include "engine/motion/TweenMaker.h"
#include "game/house/places/HouseFloor.h"
#include "game/house/things/ItemManager.h"
#include "game/progression/eggs/HatchingUI.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

void StickerBox::onCreated() {
  HatchableBox::onCreated();
  rb = object->get<Body3D>();
  collider = object->get<Collider3D>();
}

void StickerBox::Init(Ref<StickerParameterSO> newSticker, glm::vec3 position) {
  sticker = newSticker;
  const float depth = std::clamp(position.z, kFront, kBack);
  spot = {position.x, HouseFloor::GetFloorYFromZStatic(depth), depth};
  transform->setPosition(spot);
  SetBoxState(true);
  if (buyableParticles) buyableParticles->transform->setLocalScale(0.5f);
  ItemManager::Instance->AddStickerBoxReference(this, false);
}

void StickerBox::StartDropAnimation() {
  if (transform->localScale() != glm::vec3(0)) return Drop(false);
  tween(transform).scaleTo(transform->localScale(), 0.1f).onComplete([this] { Drop(false); });
}

void StickerBox::Drop(bool) {
  if (depthScaler) depthScaler->setEnabled(true);
  collider->setTrigger(false);
  rb->setKinematic(false);
  rb->usesGravity = true;
  rb->addVelocity({0, 3.0f * static_cast<float>(Random::range(1, 3)), 0});
}

// Lets the box fall straight down: stars that land at the same time would push it aside, into the creature beside it.
void StickerBox::onPhysicsStep() {
  if (rb->isKinematic()) return;
  rb->velocity = {0, rb->velocity.y, 0};
  transform->setPosition({spot.x, transform->position().y, spot.z});
}

void StickerBox::onContactEnter(const Contact& contact) {
  if (!contact.object || contact.object->tag != "Floor") return;
  collider->setTrigger(true);
  rb->setKinematic(true);
  rb->usesGravity = false;
  rb->velocity = glm::vec3(0);
  transform->setPosition(spot);
}

void StickerBox::SetUnlocked() {
  ItemManager::Instance->AddStickerBoxReference(this, true);
  destroy(Ref<SceneObject>(object));
}

// A present costs nothing, so it waits while the player pays for a box or a story.
void StickerBox::OpenHatching() {
  if (ItemManager::Instance->isOpeningItem || StoryTimeManager::IsPlayingOrStarting()) return;
  HatchingUI::Instance->Open(Ref<StickerBox>(this));
}

}  // namespace nibbets
