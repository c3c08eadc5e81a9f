#pragma once

namespace nibbets {

// A creature that walks about has two states: who decides what it does, and what its body is doing.
struct AnimalStates {
  enum class ANIMAL_BEHAVIOUR_STATE {
    None = 0,    // nobody
    AI = 1,      // the creature itself
    Manual = 2,  // the player's finger, a story, or a moment that must not be disturbed
    Tutorial = 3
  };
  enum class ANIMAL_BODY_STATE {
    None = 0,
    Idle = 1,
    Moving = 2,
    Eating = 3,
    Jumping = 4,
    Falling = 5,
    Sleeping = 6,
    Dragging = 7,
    Animating = 8,
    Communicating = 9
  };
};

}  // namespace nibbets
