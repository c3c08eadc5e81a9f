#pragma once

#include "engine/draw/Material.h"

namespace engine {

// Materials of doors do not change the colours of a picture but move its corners, so that the door seems to turn in
// its frame.
inline bool deforms(const Material* material) { return material && (material->shader == "horizontalDoor" || material->shader == "verticalDoor"); }
inline glm::vec2 deformed(const Material* material, glm::vec2 p, float width) {
  if (!deforms(material)) return p;
  const float scale = material->number("_Scale", 1), shear = material->number("_Shear");
  if (material->shader == "horizontalDoor") {
    const float hinge = material->number("_XOffset") - (material->number("_PivotX") > 0.5f ? width : 0);
    const float away = std::abs(p.x - hinge);
    return {hinge + scale * (p.x - hinge), p.y * (1 - material->number("_YShear") * away) + shear * away};
  }
  return {p.x * (1 - material->number("_XShear") * p.y) + shear * p.y, scale * p.y};
}

}  // namespace engine
