/*
 * Lets a tap send the duck into a bath that is in use, and brings it home once that use ends.
 * `inBath` steers both: `OnTap` starts a hop only while it is false, `onFrame` a return only while
 * it is true. A tap that starts no hop plays the click instead.
 */
#include "game/furniture/bathroom/BathroomDuck.h"

#include "game/backbone/sounds/SoundManager.h"
#include "game/furniture/bathroom/Bath.h"

namespace nibbets {

void BathroomDuck::describe(Type<BathroomDuck>& type) {
  using D = BathroomDuck;
  type.base<BathToy>().base<Tappable>().field("animator", &D::animator).field("clickSFX", &D::clickSFX).field("bathLandingSFX", &D::bathLandingSFX);
  type.method("AnimationEndEvent", &D::AnimationEndEvent);
}

void BathroomDuck::Show(const char* what, bool on) const {
  if (animator) animator->setBool(what, on);
}

void BathroomDuck::AnimationEndEvent() { Show("Click", false); }

void BathroomDuck::onFrame() {
  if (inBath && !(bath && bath->IsItemInUse())) HopHome();
}

void BathroomDuck::OnTap() {
  if (bath && bath->IsItemInUse() && !inBath) return HopIn();
  Show("Click", true);
  // The sound plays at depth 0, because the duck's shelf is too far from the camera to be heard.
  SoundManager::Play(glm::vec3(glm::vec2(transform->position()), 0), &clickSFX);
}

void BathroomDuck::HopIn() {
  // Set at the start of the hop, so that `onFrame` can turn the duck round if the bath ends while
  // it is still flying.
  inBath = true;
  GoToBath([this] {
    if (collider) collider->setEnabled(true);
    Show("InBath", true);
    SoundManager::Play(Ref<Transform>(transform), &bathLandingSFX);
  });
}

void BathroomDuck::HopHome() {
  inBath = false;
  Show("InBath", false);
  GoHome([this] {
    if (collider) collider->setEnabled(true);
  });
}

}  // namespace nibbets
