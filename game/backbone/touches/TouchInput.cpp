/*
 * Keeps a short window of a finger's latest steps, so that a drag is judged by recent movement and
 * not by the whole touch.
 */
#include "game/backbone/touches/TouchInput.h"

#include <limits>

#include "engine/input/Screen.h"

namespace nibbets {
namespace {
constexpr float kRemembered = 0.25f;
constexpr float kEnoughToJudge = 0.2f;
}  // namespace

TouchInput::TouchInput(const Touch& touch)
    : touch(touch), lastTouchPos(touch.position), originalTouchPos(touch.position), followedTo(touch.position), clickDistanceMoved(touch.way) {}

void TouchInput::AddNewFrame(const Touch& newTouch) {
  frameDeltaPosition = newTouch.position - lastTouchPos;
  // Absolute steps, so that moving back and forth adds up instead of cancelling out.
  frameMovements.push_back({Time::unscaledDelta(), glm::abs(frameDeltaPosition)});
  float time = 0;
  // Goes from the newest frame back and drops what lies before the one that exceeds 0.25 seconds:
  // of many frames of 0.1 seconds, three remain.
  for (std::size_t i = frameMovements.size(); i-- > 1;) {
    time += frameMovements[i].time;
    if (time <= kRemembered) continue;
    frameMovements.erase(frameMovements.begin(), frameMovements.begin() + static_cast<std::ptrdiff_t>(i));
    break;
  }
  hasGoneOn = newTouch.way > clickDistanceMoved;
  clickDistanceMoved = newTouch.way;
  lastTouchPos = newTouch.position;
}

float TouchInput::DragThresholdCalcs() const {
  float time = 0;
  glm::vec2 way(0);
  for (auto& movement : frameMovements) {
    time += movement.time;
    way += movement.way;
  }
  return time > kEnoughToJudge ? Screen::fingerWay(glm::length(way)) : std::numeric_limits<float>::max();
}

const char* NameOf(TouchInput::TOUCH_TYPE type) {
  // Indexed by the enum's value, so the order must match.
  static const char* const names[] = {"NONE", "CAMERA_SCROLL", "OBJECT_DRAG", "CLICK", "UI"};
  return names[static_cast<int>(type)];
}

}  // namespace nibbets
