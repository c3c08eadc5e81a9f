#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// Names a picture that a creature shows in a bubble.
struct EmoticonItem {
  std::string name;

  static void describe(Type<EmoticonItem>& type) { type.field("name", &EmoticonItem::name); }
};

}  // namespace nibbets
