#pragma once

#include "engine/data/Curve.h"
#include "game/furniture/machines/AnimatedDoor.h"

namespace nibbets {

// A hatch: a door that turns about a horizontal hinge.
class AnimatedDoorVertical : public AnimatedDoor {
 public:
  Curve animX, animY, shearX;  // how far the moving edge shifts aside, how high the door is, and how much narrower the edge is

  void UpdateDoorState() override;
  static void describe(Type<AnimatedDoorVertical>& type);
};

}  // namespace nibbets
