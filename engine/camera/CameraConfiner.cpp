/*
 * Moves the middle of a view, one axis at a time, so that its edges stay within the limits of the
 * shape.
 */
#include "engine/camera/CameraConfiner.h"

#include <algorithm>

#include "engine/types/Type.h"

namespace engine {

void CameraConfiner::describe(Type<CameraConfiner>& type) { type.field("shape", &CameraConfiner::shape); }

void CameraConfiner::confine(CameraView& view) const {
  if (!shape) return;
  const auto limits = shape->confines();
  for (int axis = 0; axis < 2; ++axis) {
    // Limits of 0 and 20 with an extent of 4 allow 4 to 16.
    const float lowest = limits.lower()[axis] + view.extents()[axis];
    const float highest = limits.upper()[axis] - view.extents()[axis];
    auto& place = view.position[axis];
    place = lowest > highest ? limits.center()[axis] : std::clamp(place, lowest, highest);
  }
}

}  // namespace engine
