#pragma once

#include "engine/data/Curve.h"
#include "game/furniture/machines/AnimatedDoor.h"

namespace nibbets {

// A hatch: it turns about a hinge that lies level.
class AnimatedDoorVertical : public AnimatedDoor {
 public:
  Curve animX, animY, shearX;  // how far its edge moves aside, how high it is, and how much narrower the edge is

  void UpdateDoorState() override;
  static void describe(Type<AnimatedDoorVertical>& type);
};

}  // namespace nibbets
