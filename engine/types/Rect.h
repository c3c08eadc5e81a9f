#pragma once

#include <algorithm>

#include <glm/glm.hpp>

#include "engine/types/Value.h"

namespace engine {

// A rectangle along the axes: its lower left corner and its size. Content writes it as [x, y, width, height].
struct Rect {
  float x = 0, y = 0, width = 0, height = 0;

  static Rect between(glm::vec2 lower, glm::vec2 upper) { return {lower.x, lower.y, upper.x - lower.x, upper.y - lower.y}; }

  glm::vec2 lower() const { return {x, y}; }
  glm::vec2 upper() const { return {x + width, y + height}; }
  glm::vec2 size() const { return {width, height}; }
  glm::vec2 center() const { return {x + width / 2, y + height / 2}; }
  // The point at these shares of the width and height.
  glm::vec2 at(glm::vec2 share) const { return lower() + size() * share; }
  bool contains(glm::vec2 p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }

  // A rectangle of negative size overlaps nothing, unless `allowInverse` reads it the right way round.
  bool overlaps(const Rect& other, bool allowInverse = false) const {
    if (allowInverse) return upright().overlaps(other.upright());
    return other.x + other.width > x && other.x < x + width && other.y + other.height > y && other.y < y + height;
  }
  Rect upright() const { return between(glm::min(lower(), upper()), glm::max(lower(), upper())); }
  Rect intersection(const Rect& other) const {
    const auto low = glm::max(lower(), other.lower());
    return between(low, glm::max(low, glm::min(upper(), other.upper())));
  }

  bool operator==(const Rect&) const = default;
};

template <>
struct Value<Rect> {
  static bool read(Rect& value, const Json& json, ValueReader& reader) {
    glm::vec4 numbers(value.x, value.y, value.width, value.height);
    if (!json.isArray() || !Value<glm::vec4>::read(numbers, json, reader)) return false;
    value = {numbers.x, numbers.y, numbers.z, numbers.w};
    return true;
  }
  static Json write(const Rect& value) { return Value<glm::vec4>::write({value.x, value.y, value.width, value.height}); }
  static void copy(Rect& to, const Rect& from, ValueCopier&) { to = from; }
};

}  // namespace engine
