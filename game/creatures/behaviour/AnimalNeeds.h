#pragma once

#include <memory>

#include "framework/Prelude.h"

namespace nibbets {

// What a creature lacks and longs for. Each need runs from 0, which is empty, to 100, which is satisfied.
enum ANIMAL_NEEDS { ENERGY = 0, FUN = 1, SOCIAL = 2, HUNGER = 3 };

// Traits of character, which never change.
enum ANIMAL_PARAMS { LAZY_ACTIVE = 0, SLOW_FAST = 1, SHORTTEMPER_CALM = 2, SOLITARY_SOCIAL = 3 };

// One need and its level, or what an action adds to it.
struct AnimalNeedKVP {
  ANIMAL_NEEDS need = ENERGY;
  int value = 0;
  static void describe(Type<AnimalNeedKVP>& type) { type.field("need", &AnimalNeedKVP::need).field("value", &AnimalNeedKVP::value); }
};

struct AnimalParamKVP {
  ANIMAL_PARAMS parameter = LAZY_ACTIVE;
  int value = 0;
  static void describe(Type<AnimalParamKVP>& type) { type.field("parameter", &AnimalParamKVP::parameter).field("value", &AnimalParamKVP::value); }
};

// The needs of one creature. The house remembers this very list, so that a save always finds the present levels.
using AnimalNeeds = std::shared_ptr<std::vector<AnimalNeedKVP>>;

}  // namespace nibbets
