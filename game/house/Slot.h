#pragma once

#include "game/creatures/GrownAnimal.h"

namespace nibbets {

// A place for one creature on a thing of the house.
struct Slot {
  int ID = 0;
  glm::vec3 positionOffset{0};
  Ref<GrownAnimal> activeAnimal;  // who is in it

  static void describe(Type<Slot>& type) { type.field("ID", &Slot::ID).field("positionOffset", &Slot::positionOffset); }
};

}  // namespace nibbets
