#pragma once

#include "game/creatures/behaviour/AnimalNeeds.h"

namespace nibbets {

// What the house remembers of one creature while the game is closed: where it was and how it felt.
struct AnimalHouseData {
  glm::vec2 position{0};  // x and z
  AnimalNeeds savedNeeds = std::make_shared<std::vector<AnimalNeedKVP>>();

  void InitNeeds() {
    savedNeeds = std::make_shared<std::vector<AnimalNeedKVP>>();
    for (auto need : {ENERGY, FUN, SOCIAL, HUNGER}) savedNeeds->push_back({need, 50});
  }
};

}  // namespace nibbets
