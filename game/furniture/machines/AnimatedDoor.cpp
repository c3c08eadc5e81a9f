/*
 * Moves `currentValue` towards a target over time and lets the subclass draw each step in
 * `UpdateDoorState`.
 */
#include "game/furniture/machines/AnimatedDoor.h"

#include <algorithm>

namespace nibbets {

void AnimatedDoor::describe(Type<AnimatedDoor>& type) {
  type.field("closedDoor", &AnimatedDoor::closedDoor).field("openedDoor", &AnimatedDoor::openedDoor).field("startValue", &AnimatedDoor::startValue);
}

void AnimatedDoor::onCreated() {
  currentValue = startValue;
  UpdateDoorState();
}

void AnimatedDoor::AnimateDoor(float toValue, float time, Callback callback) {
  swinging.stop();
  swinging = start(Swing(std::clamp(toValue, 0.0f, 1.0f), time, std::move(callback)));
}

Routine AnimatedDoor::Swing(float toValue, float time, Callback callback) {
  const float from = currentValue;
  // Even without a duration, the callback comes a frame later.
  if (time <= 0 && callback) co_await nextFrame();
  for (float timer = 0; timer < time;) {
    // From 0 to 1 in 2 seconds, a timer of 0.5 gives 0.25. The last step may overshoot `time`, so
    // the exact target is set after the loop.
    currentValue = from + (toValue - from) * timer / time;
    co_await nextFrame();
    timer += Time::delta();
    UpdateDoorState();
  }
  currentValue = toValue;
  UpdateDoorState();
  if (callback) callback();
}

void AnimatedDoor::ShowFront(bool front, bool back) {
  // If neither side shows, this is still the back, now inactive.
  activeDoor = front ? closedDoor : openedDoor;
  if (closedDoor) closedDoor->object->setActive(front);
  if (openedDoor) openedDoor->object->setActive(back);
}

}  // namespace nibbets
