#include "game/house/HouseScroll.h"

#include <algorithm>

#include "engine/ui/Canvas.h"
#include "game/backbone/camera/CameraController.h"
#include "game/house/HouseAreas.h"

namespace nibbets {

// The house also follows the way that the finger had gone before it began to scroll.
float HouseScroll::Follow(TouchInput& touch) {
  const auto from = std::exchange(touch.followedTo, touch.lastTouchPos);
  if (!Leads(touch) || !CameraController::Instance || !HouseAreas::Instance || !HouseAreas::Instance->totalAreaConfinerController) return 0;
  const auto main = Camera::main();
  return main->screenToWorld({from, 0}).x - main->screenToWorld({touch.lastTouchPos, 0}).x;
}

void HouseScroll::Leave(const TouchInput& touch) {
  if (leading.get() == &touch) leading = {};
}

// Two children who swipe at once do not take the house from each other in every frame, also when the device leaves a finger out of one.
bool HouseScroll::Leads(TouchInput& touch) {
  constexpr float kClearly = 1.5f;
  const float step = std::abs(touch.frameDeltaPosition.x);
  const bool takesOver = touch.hasGoneOn && step > kClearly * std::max(steps[0], steps[1]);
  if (!leading || takesOver) {
    leading = &touch;
    steps = {};
  }
  if (leading.get() != &touch) return false;
  steps = {step, steps[0]};
  return true;
}

// The follow camera must be locked first: otherwise it moves on to the carried thing as soon as it is used again.
void HouseScroll::KeepView() {
  CameraController::Instance->LockFollowCamera();
  CameraController::Instance->SwapToStandardCam(true);
}

void HouseScroll::MoveView(float way) {
  const auto main = Camera::main();
  const auto house = HouseAreas::Instance->totalAreaConfinerController->Bounds();
  const float half = main->size * main->aspect();
  const auto view = CameraController::Instance->Brain()->active()->transform;
  const auto before = view->position();
  // When the house is narrower than the picture, its left edge stays at the left edge of the picture.
  const float x = std::max(std::min(before.x + way, house.upper.x - half), house.lower.x + half);
  view->setPosition({x, before.y, before.z});
  // The view that follows a carried thing may take over in this frame, and begins where the picture is.
  main->transform->setPosition(main->transform->position() + glm::vec3(x - before.x, 0, 0));
  Canvas::updateAll();  // Another finger may press a button in this frame, which moves along with the camera.
}

}  // namespace nibbets
