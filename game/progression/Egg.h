#pragma once

#include "game/creatures/BabyAnimal.h"

namespace nibbets {

// An egg in the nursery, which waits to be hatched.
class Egg : public BabyAnimal {
 public:
  void OpenHatchingScreen(bool /*instant*/) {}
};

}  // namespace nibbets
