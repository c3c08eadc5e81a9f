#include "game/creative/decorating/FloorDecoratable.h"

#include <algorithm>

#include "engine/draw/Camera.h"

namespace nibbets {

void FloorDecoratable::ShowPattern(const Ref<DecorationParameterSO>& parameters, const std::string& prefix) {
  const auto floor = parameters.as<DecorationFloorParameterSO>();
  Look().setNumber(prefix + "RepeatX", floor->repeatX);
  Look().setNumber(prefix + "RepeatY", floor->repeatY);
  Look().setNumbers(prefix + "ShadingColor", floor->shadingColor);
  Look().setNumber(prefix + "Shear", floor->shear);
  Look().setNumber("_ScaleAtTheTop", floor->scaleAtTheTop);  // the old and the new pattern share this value
}

// ---- Where a new pattern starts: in units on the floor, since it spreads there as a round spot

void FloorDecoratable::SetStartPoint(glm::vec2 point) {
  const auto area = mainRenderer->bounds();
  SetClick({point.x - area.lower.x, (area.upper.y - point.y) / PROJECTION_OVER_Y});
  Look().setNumber("_ProjectionOverY", PROJECTION_OVER_Y);
}

float FloorDecoratable::GetTargetTransitionAmount() const { return glm::length(glm::vec2(mainRenderer->bounds().size())); }

// ---- Its shape

void FloorDecoratable::AdjustToResolution() {
  constexpr float kBeyondView = 1.05f;
  const float bottom = Camera::main()->viewportToWorld({0, 0, 0}).y;
  const float depth = std::abs(bottom - transform->position().y) / PROJECTION_OVER_Y * kBeyondView;
  bool moved = false;
  for (auto& corner : mainRenderer->corners) {
    auto& place = corner.position;
    if (place.y <= 0) continue;
    const float side = SideAt(corner);
    place.x = side + depth / place.y * (place.x - side);
    place.y = depth;
    moved = true;
  }
  if (!moved) return;
  mainRenderer->rebuild();
  Look().setNumber("_ObjectHeight", depth);
}

// Returns the x at which the corner's side of the floor meets the wall: the corner's own, or that of the nearest other corner if
// the sides slant.
float FloorDecoratable::SideAt(const MeshRenderer::Corner& corner) const {
  const float x = corner.position.x;
  float nearest = x, least = std::numeric_limits<float>::max();
  for (auto& other : mainRenderer->corners) {
    const float distance = std::abs(other.position.x - x);
    if (distance == 0 && other.position.y <= 0) return x;
    if (distance == 0 || distance >= least) continue;
    least = distance;
    nearest = other.position.x;
  }
  return nearest;
}

}  // namespace nibbets
