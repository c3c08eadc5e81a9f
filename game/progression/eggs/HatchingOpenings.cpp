#include "engine/motion/TweenMaker.h"
#include "game/backbone/sounds/Hush.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/backbone/windows/CanvasReferences.h"
#include "game/backbone/windows/UIManager.h"
#include "game/house/HouseCreatures.h"
#include "game/house/things/ItemBox.h"
#include "game/progression/boxes/EggBox.h"
#include "game/progression/boxes/StickerBox.h"
#include "game/progression/eggs/Egg.h"
#include "game/progression/eggs/HatchingUI.h"
#include "services/ads_analytics/analytics/AnalyticsWrapper.h"
#include "services/ads_analytics/pulse/KivoPulse.h"

// Brings eggs and boxes from their place in the house into the spotlight of the hatching view.
namespace nibbets {
namespace {

constexpr float kEggGrowth = 0.15f;  // by how much the egg's scale grows in the spotlight
constexpr float kEggFade = 0.5f, kBoxFade = 1.5f;
constexpr float kSettled = 0.01f;        // seconds until the interface has its final size
constexpr float kStickerBoxStart = 110;  // the scale of the sticker box when it starts to fly
constexpr const char* kSticker = "sticker";

glm::vec4 WithAlpha(glm::vec4 colour, float alpha) { return {glm::vec3(colour), alpha}; }
float Longer(const Sprite& sprite) { return std::max(sprite.nativeSize().x, sprite.nativeSize().y); }

}  // namespace

// ---- What all have in common

// Forgets the last egg or box. Returns false if the view is moving, or was open and closes now: closing it still needs the old
// egg or box, to put it back.
bool HatchingUI::Begin() {
  canClick = false;
  if (isMoving()) return false;
  if (isOpen()) {
    Close();
    return false;
  }
  egg = nullptr;
  eggBox = nullptr;
  itemBox = nullptr;
  stickerBox = nullptr;
  animalKey.clear();
  return true;
}

void HatchingUI::Appear(float alpha) {
  object->setActive(true);
  setMoving(true);
  gift = Gift::Inside;
  eventKey.clear();
  posForPlaceParticle.reset();
  for (auto& image : {backgroundImage, spotLightImage}) image->setColour(WithAlpha(image->colour(), alpha));
  backgroundImage->receivesHits = true;
  transform->setLocalScale(1);
  // All of the house, except for the egg in the spotlight and the baby that comes out of it.
  Hush::Begin(this, [this](const Transform& place) {
    const auto creature = HouseCreatures::Instance->GetAnimalObject(animalKey);
    return !place.isBelow(transform) && !(creature && place.isBelow(creature->transform));
  });
}

void HatchingUI::Fade(float from, float to, float time, std::function<void()> onComplete) {
  bgTranspDescr = tween(Ref<SceneObject>(object)).value(from, to, time, [this](float alpha) {
    for (auto& image : {backgroundImage, spotLightImage}) image->setColour({1, 1, 1, alpha});
  });
  bgTranspDescr.onComplete(std::move(onComplete));
}

void HatchingUI::ShowShadow() {
  if (!shadowImage) return;
  shadowImage->object->setActive(true);
  shadowImage->transform->setPosition(GetSpotlightMiddle());
}

// Enables touches again, which the tap on the egg or box in the house has disabled.
void HatchingUI::ResetClicks() {
  canClick = true;
  clickInAdvanceTime = CLICK_IN_ADVANCE_MAX_TIME;
  unboxLevel = 1;
  TouchControls::Instance->EnableTouches(true);
  if (CanvasReferences::Instance) CanvasReferences::Instance->graphicRaycaster->receivesHits = true;
}

void HatchingUI::FinishOpening() {
  setOpen(true);
  setMoving(false);
  PlayIdleParticles();
  ResetClicks();
}

// ---- Eggs

void HatchingUI::Open(Ref<Egg> newEgg, bool instant) {
  if (!Begin()) return;
  egg = newEgg;
  animalKey = egg->GetAnimalKey();
  Appear(instant ? 1 : 0);
  itemPosition = egg->transform->position();
  PutInFront({egg->skeletonAnimation}, BOX_SORTING_ORDER);
  if (instant) {
    PutEggIntoSpotlight();
    ShowShadow();
    FinishEggOpening();
    after(kSettled, [this] { PlaceEgg(); });
    return;
  }
  SoundManager::Play(&boxSlidesToCenterSound);
  egg->PlayHatchingStartFadeOutAnim([this] { FadeEggIn(); });
  UIManager::Instance->SetActiveWindow(this, true);
}

void HatchingUI::PlaceEgg() {
  if (egg) egg->transform->setPosition(GetSpotlightMiddle());
}

void HatchingUI::PutEggIntoSpotlight() {
  const auto scale = egg->transform->localScale();
  egg->SetScale({scale.x + kEggGrowth, scale.y + kEggGrowth, 1});
  egg->skeletonAnimation->setSkeletonScale(glm::vec2(eggZoom));
  PlaceEgg();
}

void HatchingUI::FadeEggIn() {
  PutEggIntoSpotlight();
  Fade(0, 1, kEggFade, [this] {
    ShowShadow();
    PlaceEgg();
    egg->PlayHatchingStartFadeInAnim([this] { FinishEggOpening(); });
  });
}

void HatchingUI::FinishEggOpening() {
  egg->PlayIdleAnim();
  FinishOpening();
  if (onFinishOpening) onFinishOpening();
}

void HatchingUI::PutEggBack() {
  const auto scale = egg->transform->localScale();
  egg->SetScale({scale.x - kEggGrowth, scale.y - kEggGrowth, 1});
  egg->skeletonAnimation->setSkeletonScale(glm::vec2(1));
  RestoreSorting();
  egg->transform->setPosition(itemPosition);
}

// ---- Boxes

void HatchingUI::Open(Ref<EggBox> newBox) {
  if (!Begin()) return;
  eggBox = newBox;
  animalKey = eggBox->GetAnimalKey();
  BringIn({1 + ADD_SKELETON_SCALE, 1 + ADD_SKELETON_SCALE, 1});
}

void HatchingUI::Open(Ref<ItemBox> newBox) {
  if (!Begin()) return;
  itemBox = newBox;
  TweenOpen();
}

void HatchingUI::TweenOpen() {
  const auto item = itemBox->item;
  itemPosition = item->transform->position();
  BringIn(ItemBoxScale());
  TrackPulse("Item", "Item Purchased", item->itemTag);
  AnalyticsWrapper::TrackEventOnce("Started Hatching", "Started Hatching");
}

// An axis whose `scaleOverride` is 0 gets the usual scale.
glm::vec3 HatchingUI::ItemBoxScale() const {
  const auto own = itemBox->boxData.scaleOverride;
  const auto axis = [](float scale, float smallest) { return std::max(smallest, (scale == 0 ? 1 : scale) + ADD_SKELETON_SCALE); };
  return {axis(own.x, MINIMUM_BOX_SCALE.x), axis(own.y, MINIMUM_BOX_SCALE.y), 1};
}

void HatchingUI::Open(Ref<StickerBox> newBox) {
  if (!Begin()) return;
  stickerBox = newBox;
  PutStickerOnBox();
  BringIn(glm::vec3(kStickerBoxStart));
  tween(Ref<SceneObject>(stickerBoxSkeleton->object)).scaleTo(stickerBoxSkeletonScale, BOX_SCALE_TIME);
}

// All sticker boxes share one skeleton. Replaces the sticker in it by the one of this box, scaled to the size of the old one.
void HatchingUI::PutStickerOnBox() {
  const auto sprite = stickerBox->GetStickerSprite();
  const auto material = stickerBoxMaterial->copy();
  material->name = "Sticker_Material";
  material->setMainTexture(sprite->texture);
  const auto& data = *stickerBoxSkeleton->data;
  const auto skin = data.defaultSkin();
  const int slot = data.slot(kSticker);
  const auto present = skin->get(slot, kSticker);
  if (!present) return Log::error("The skeleton \"" + data.name + "\" has no place for a sticker");
  skin->set(slot, kSticker,
            present->showing(sprite, material, Longer(*present->sprite) * present->scale.x / Longer(*sprite) / Sprite::kPixelsPerUnit));
  stickerBoxSkeleton->skeleton()->setSkin(skin);
  stickerBoxSkeleton->skeleton()->setSlotsToSetUpPose();
  stickerBoxSkeleton->advance(0);
}

// Replaces the picture of the box by its skeleton, which flies into the spotlight and grows on the way.
void HatchingUI::BringIn(glm::vec3 scale) {
  const auto show = Box();
  const Ref<Transform> puppet = show.skeleton->component().transform;
  Appear(0);
  if (show.box->spriteRenderer) show.box->spriteRenderer->setEnabled(false);
  puppet->object->setActive(true);
  show.skeleton->state()->clearAll();
  show.skeleton->skeleton()->setToSetUpPose();  // closes the box, which is still open from the last time
  PlayIdle(show, 1);
  puppet->setLocalScale(scale);
  const auto start = show.box->transform->position(), middle = GetSpotlightMiddle();
  puppet->setPosition({start.x, start.y, middle.z});
  UIManager::Instance->SetActiveWindow(this, true);
  SoundManager::Play(&boxSlidesToCenterSound);

  tween(puppet->object)
      .value(1 / boxZoom, 1.0f, BOX_FLY_TIME, [skeleton = show.skeleton](float size) { skeleton->setSkeletonScale(glm::vec2(size)); })
      .ease(Ease::OutCubic);
  tween(puppet->object).moveTo(middle, BOX_FLY_TIME).ease(Ease::OutCubic).onComplete([this] {
    FinishOpening();
    ShowShadow();
    PlayIdle(Box(), unboxLevel);
  });
  Fade(0, 1, kBoxFade, [this] {
    if (onFinishOpening) onFinishOpening();
  });
}

}  // namespace nibbets
