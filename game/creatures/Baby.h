#pragma once

#include "game/creatures/BabyAnimal.h"

namespace nibbets {

// A creature that has hatched, and lies in its place in the nursery until it has grown.
class Baby : public BabyAnimal {
 public:
  void Init(const std::string& key) override {
    BabyAnimal::Init(key);
    animalParams.Init();
  }
};

}  // namespace nibbets
