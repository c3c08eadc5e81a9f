#pragma once

#include <glm/glm.hpp>

#include "engine/types/Value.h"

namespace engine {

// The part of its parent that a rectangle is attached to, in shares of the parent's size: with a single point it
// keeps its size there, with two different ones it grows with its parent. Content writes "top left", "bottom",
// "stretch", "stretch top", or two or four numbers.
struct Anchors {
  glm::vec2 lower{0.5f};
  glm::vec2 upper{0.5f};

  static Anchors at(glm::vec2 point) { return {point, point}; }
  static Anchors stretch() { return {{0, 0}, {1, 1}}; }

  bool operator==(const Anchors&) const = default;
};

template <>
struct Value<Anchors> {
  static bool read(Anchors& value, const Json& json, ValueReader& reader);
  static Json write(const Anchors& value);
  static void copy(Anchors& to, const Anchors& from, ValueCopier&) { to = from; }
};

}  // namespace engine
