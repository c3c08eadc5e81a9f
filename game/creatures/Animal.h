#pragma once

#include "framework/Prelude.h"
#include "game/creatures/AnimalData.h"

namespace nibbets {

// A creature of the house, whatever its age.
class Animal : public Component {
 public:
  std::string animalKey;  // which of the creatures it is
  AnimalData::AnimalType animalType = AnimalData::Animal;
  static void describe(Type<Animal>& type) {
    type.field("animalKey", &Animal::animalKey).field("animalType", &Animal::animalType);
  }
};

}  // namespace nibbets
