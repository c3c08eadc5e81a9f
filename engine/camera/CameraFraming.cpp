/*
 * Moves a view towards its target by one time step per call. For a group it first fits the size,
 * then closes part of the gap that lies outside the dead zone.
 */
#include "engine/camera/CameraFraming.h"

#include <algorithm>
#include <cmath>

#include "engine/camera/TargetGroup.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

// The share of a gap that the camera closes in `seconds`. Over a second it closes equally much at any frame rate.
float shareClosed(float seconds, float damping) { return damping > 0 ? 1 - std::pow(0.01f, seconds / damping) : 1; }

}  // namespace

void CameraFraming::describe(Type<CameraFraming>& type) {
  type.field("trackedOffset", &CameraFraming::trackedOffset)
      .field("deadZone", &CameraFraming::deadZone)
      .field("damping", &CameraFraming::damping)
      .field("minimumSize", &CameraFraming::minimumSize)
      .field("maximumSize", &CameraFraming::maximumSize);
}

void CameraFraming::frame(CameraView& view, const Transform& target, float seconds) const {
  glm::vec2 framed(target.position());
  if (const auto group = target.object->get<TargetGroup>()) {
    const auto extent = group->extent();
    // The size is half the height that is needed: a group 16 wide and 4 high at an aspect of 2
    // needs 4.
    const float wanted = extent ? std::max(extent->height, extent->width / view.aspect) / 2 : view.size;
    view.size = std::max(std::min(wanted, maximumSize), minimumSize);
    // An empty group leaves the position alone.
    if (!extent) return;
    framed = extent->center();
  }
  framed += glm::vec2(trackedOffset);
  for (int axis = 0; axis < 2; ++axis) {
    if (deadZone[axis] >= 1) continue;
    const float gap = framed[axis] - view.position[axis];
    const float allowed = std::max(deadZone[axis], 0.0f) * view.extents()[axis];
    // With an extent of 5 and a dead zone of 0.2, a gap of 3 leaves 2.
    const float excess = gap - std::clamp(gap, -allowed, allowed);
    view.position[axis] += excess * shareClosed(seconds, damping[axis]);
  }
}

}  // namespace engine
