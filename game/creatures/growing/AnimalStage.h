#pragma once

namespace nibbets {

// How far a creature has grown. The numbers are saved.
struct AnimalStages {
  enum AnimalStage { Locked = 0, Egg = 1, Baby = 2, Kid = 3, Adult = 4 };
};

}  // namespace nibbets
