#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// What the game knows of one creature before anybody has met it.
struct AnimalData {
  enum AnimalType { Animal = 0, Bird = 1 };
  AnimalType type = Animal;

  static void describe(Type<AnimalData>& type) { type.field("type", &AnimalData::type); }
};

}  // namespace nibbets
