#pragma once

#include "engine/ui/UiRect.h"
#include "framework/Prelude.h"

namespace nibbets {

// The areas that interface elements cover in the world, measured in two ways.
class RectTransformExtensions {
 public:
  // An area around the element's position, as large as its size delta.
  static Rect WorldRect(const UiRect& rect) {
    const auto size = rect.sizeDelta() * glm::vec2(rect.transform->worldScale());
    const auto place = glm::vec2(rect.transform->position()) - size / 2.0f;
    return {place.x, place.y, size.x, size.y};
  }
  // The area of the element itself.
  static Rect GetWorldRect(const UiRect& rect) {
    const auto corner = rect.worldCorners()[0];
    const auto size = rect.size() * glm::vec2(rect.transform->worldScale());
    return {corner.x, corner.y, size.x, size.y};
  }
  static Rect ViewportRect(const UiRect& rect) {
    const auto place = rect.anchoredPosition(), size = rect.sizeDelta();
    return {place.x, place.y, size.x, size.y};
  }
  static bool Overlaps(const UiRect& a, const UiRect& b, bool allowInverse = false) { return WorldRect(a).overlaps(WorldRect(b), allowInverse); }
};

}  // namespace nibbets
