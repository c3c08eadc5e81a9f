#pragma once

#include "game/minigames/golf/Interactable.h"

namespace nibbets::Golf {

// A bar that a cogwheel moves to and fro: each press of the button opens or closes it. It begins to open when the level begins.
class SlidingDoor : public Interactable {
 public:
  enum class DoorState { OPEN = 0, CLOSED = 1, CLOSING = 2, OPENING = 3 };

  Ref<Transform> slidingObject, cogObject;
  float doorMoveSpeed = 2;                       // units a second
  float cogMoveSpeed = 2;                        // hundreds of degrees a second
  glm::vec3 openPosition{0}, closedPosition{0};  // local positions of `slidingObject`

  void MoveDoor(bool open);
  DoorState GetState() const { return doorState; }

  void OnButtonUp() override;
  void BeginAgain() override { MoveDoor(true); }
  void onCreated() override;
  void onFrame() override;
  static void describe(Type<SlidingDoor>& type);

 private:
  glm::vec3 target{0};
  bool doorPosition = true;  // true while the door is open or opens
  DoorState doorState = DoorState::OPENING;
};

}  // namespace nibbets::Golf
