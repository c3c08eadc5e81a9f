#include "game/furniture/bathroom/BathSponge.h"

#include "engine/draw/Camera.h"
#include "game/furniture/bathroom/Bath.h"

namespace nibbets {

void BathSponge::describe(Type<BathSponge>& type) { type.base<BathToy>().field("touchPositionOffset", &BathSponge::touchPositionOffset); }

void BathSponge::onCreated() {
  BathToy::onCreated();
  if (collider) collider->setEnabled(false);
}

// A sponge that the player holds stays in the hand until the player lets it go.
void BathSponge::Enable(bool enable) {
  const bool wasLent = std::exchange(isLent, enable);
  if (enable != wasLent && !bath->spongePickedUp) Return();
}

void BathSponge::Return() {
  if (!isLent) return GoHome({});
  GoToBath([this] {
    if (collider) collider->setEnabled(true);
  });
}

// ---- In the player's hand

void BathSponge::OnDragStart(glm::vec3 touchPos) {
  StopTravelling();
  bath->spongePickedUp = true;
  Hold(touchPos);
}

void BathSponge::Hold(glm::vec3 touchPos) {
  constexpr float kInFrontOfAll = -5;
  const auto finger = Camera::main()->screenToWorld(touchPos) + touchPositionOffset;
  transform->setPosition({finger.x, finger.y, kInFrontOfAll});
}

void BathSponge::OnDragEnd(glm::vec3 touchPos) {
  Hold(touchPos);
  bath->spongePickedUp = false;
  Return();
  if (collider) collider->setEnabled(isLent);  // the player can catch the sponge while it flies back to the bath
}

}  // namespace nibbets
