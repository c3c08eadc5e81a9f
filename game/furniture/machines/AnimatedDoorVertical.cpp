#include "game/furniture/machines/AnimatedDoorVertical.h"

#include <cmath>

namespace nibbets {

void AnimatedDoorVertical::describe(Type<AnimatedDoorVertical>& type) {
  using D = AnimatedDoorVertical;
  type.base<AnimatedDoor>().field("animX", &D::animX).field("animY", &D::animY).field("shearX", &D::shearX);
}

// The curves run from open (0) to closed (1). At height 0 the viewer looks at the edge of the door, and neither side shows.
void AnimatedDoorVertical::UpdateDoorState() {
  const float shut = 1 - currentValue;
  const float height = animY.at(shut), side = height < 0 ? -1.0f : 1.0f;
  ShowFront(height > 0, height < 0);
  if (!activeDoor) return;
  auto& material = activeDoor->material();
  material.setNumber("_Scale", std::abs(height));
  material.setNumber("_Shear", animX.at(shut) * side);
  material.setNumber("_XShear", shearX.at(shut) * side);
}

}  // namespace nibbets
