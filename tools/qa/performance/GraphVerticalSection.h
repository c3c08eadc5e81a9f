#pragma once

#include "engine/ui/Label.h"
#include "framework/Prelude.h"

namespace nibbets {

// A band of a graph: the values up to `value`, whatever their range, take up its height.
struct GraphVerticalSection {
  glm::vec4 color{1};
  glm::vec4 indicatorColor{1};  // of a marker whose value lies in this band
  int size = 0;                 // its height
  int value = 0;
  Ref<Label> textElement;  // made when there is a legend

  static void describe(Type<GraphVerticalSection>& type) {
    type.field("color", &GraphVerticalSection::color)
        .field("indicatorColor", &GraphVerticalSection::indicatorColor)
        .field("size", &GraphVerticalSection::size)
        .field("value", &GraphVerticalSection::value)
        .field("textElement", &GraphVerticalSection::textElement);
  }
};

}  // namespace nibbets
