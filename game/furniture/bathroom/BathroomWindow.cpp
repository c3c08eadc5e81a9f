/*
 * Slides two curtains by changing their horizontal scale. A tap only flips the flag of one
 * curtain; `onFrame` then moves both a step nearer to what their flags ask, so a tap in
 * mid-movement simply turns the curtain round.
 */
#include "game/furniture/bathroom/BathroomWindow.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "game/backbone/sounds/SoundManager.h"

namespace nibbets {

void BathroomWindow::describe(Type<BathroomWindow>& type) {
  using W = BathroomWindow;
  type.base<ItemBase>().base<Tappable>().field("minScaleThreshold", &W::minScaleThreshold).field("transitionSpeed", &W::transitionSpeed);
  type.field("curtainLeft", &W::curtainLeft).field("curtainRight", &W::curtainRight).field("openSFX", &W::openSFX).field("closeSFX", &W::closeSFX);
}

void BathroomWindow::onFrame() {
  Draw(curtainLeft, isOpenLeft);
  Draw(curtainRight, isOpenRight);
}

void BathroomWindow::Draw(const Ref<Renderer>& curtain, bool isOpen) const {
  if (!curtain) return;
  auto scale = curtain->transform->localScale();
  const float step = transitionSpeed * Time::delta();
  // The limits stop the last step from overshooting. At the default values a curtain opens from 1
  // to 0.2 in 0.8 / 2 = 0.4 seconds.
  scale.x = isOpen ? std::max(scale.x - step, minScaleThreshold) : std::min(scale.x + step, 1.0f);
  curtain->transform->setLocalScale(scale);
}

void BathroomWindow::OnTap() {
  // A reference, so that the flip below changes the member itself.
  bool& isOpen = Camera::main()->screenToWorld(TouchedPlace()).x < transform->position().x ? isOpenLeft : isOpenRight;
  isOpen = !isOpen;
  // The sound plays at depth 0, because the wall of the window is too far from the camera to be heard.
  SoundManager::Play(glm::vec3(glm::vec2(transform->position()), 0), isOpen ? &openSFX : &closeSFX);
}

}  // namespace nibbets
