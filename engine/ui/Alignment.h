#pragma once

#include "engine/ui/Anchors.h"

namespace engine {

// Where a smaller rectangle lies in a larger one. Content writes "top left", "center", "bottom" and the like.
struct Alignment {
  glm::vec2 share{0.5f};  // 0 left or bottom, 1 right or top

  bool operator==(const Alignment&) const = default;
};

template <>
struct Value<Alignment> {
  static bool read(Alignment& value, const Json& json, ValueReader& reader) {
    auto anchors = Anchors::at(value.share);
    if (!Value<Anchors>::read(anchors, json, reader)) return false;
    value.share = anchors.lower;
    return true;
  }
  static Json write(const Alignment& value) { return Value<glm::vec2>::write(value.share); }
  static void copy(Alignment& to, const Alignment& from, ValueCopier&) { to = from; }
};

}  // namespace engine
