#pragma once

#include "engine/ui/Label.h"
#include "framework/Prelude.h"

namespace nibbets {

// A band of a graph, for the values up to `value`. Its height does not depend on the range of values in it.
struct GraphVerticalSection {
  glm::vec4 color{1};
  glm::vec4 indicatorColor{1};  // of the marker, when the value is in this band
  int size = 0;                 // height of the band
  int value = 0;
  Ref<Label> textElement;  // created with the legend

  static void describe(Type<GraphVerticalSection>& type) {
    type.field("color", &GraphVerticalSection::color)
        .field("indicatorColor", &GraphVerticalSection::indicatorColor)
        .field("size", &GraphVerticalSection::size)
        .field("value", &GraphVerticalSection::value)
        .field("textElement", &GraphVerticalSection::textElement);
  }
};

}  // namespace nibbets
