/*
 * Moves a bar between two local positions. `MoveDoor` only sets the goal and the state; `onFrame`
 * does the moving and ends it by changing the state to `OPEN` or `CLOSED`.
 */
#include "game/minigames/golf/SlidingDoor.h"

namespace nibbets::Golf {
namespace {

constexpr float kNear = 0.001f;

}  // namespace

void SlidingDoor::onCreated() {
  Interactable::onCreated();
  MoveDoor(true);
}

void SlidingDoor::MoveDoor(bool open) {
  doorPosition = open;
  doorState = open ? DoorState::OPENING : DoorState::CLOSING;
  target = open ? openPosition : closedPosition;
}

void SlidingDoor::OnButtonUp() {
  Interactable::OnButtonUp();
  // The door turns round when the button is released; pressing it only plays a sound.
  // `doorPosition` is the goal, so a release halfway through opening sends the bar back from where
  // it is.
  MoveDoor(!doorPosition);
}

void SlidingDoor::onFrame() {
  if (doorState != DoorState::OPENING && doorState != DoorState::CLOSING) return;
  if (cogObject) cogObject->turn(cogMoveSpeed * 100 * Time::delta() * (doorPosition ? 1.0f : -1.0f));
  const auto way = target - slidingObject->localPosition();
  const float left = glm::length(way), step = doorMoveSpeed * Time::delta();
  // At speed 2 and a frame of 0.02 seconds the step is 0.04: a bar 0.5 away covers 8% of the way,
  // one 0.03 away is set on the target exactly.
  if (left - step > kNear) return slidingObject->setLocalPosition(slidingObject->localPosition() + way * (step / left));
  slidingObject->setLocalPosition(target);
  doorState = doorPosition ? DoorState::OPEN : DoorState::CLOSED;
}

void SlidingDoor::describe(Type<SlidingDoor>& type) {
  using Self = SlidingDoor;
  type.base<Interactable>().field("slidingObject", &Self::slidingObject).field("cogObject", &Self::cogObject);
  type.field("doorMoveSpeed", &Self::doorMoveSpeed).field("cogMoveSpeed", &Self::cogMoveSpeed);
  type.field("openPosition", &Self::openPosition).field("closedPosition", &Self::closedPosition);
}

}  // namespace nibbets::Golf
