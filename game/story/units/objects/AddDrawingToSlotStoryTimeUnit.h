#pragma once

#include "game/story/BaseUnit.h"

namespace nibbets {

// Hangs a drawing that was given for the story into one of the house's frames. There are no frames yet, so the drawing
// stays with the player's others.
class AddDrawingToSlotStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    valueInput<int>("Picture Index", 0);
    valueInput<int>("Slot Index", 0);
  }

 private:
  const ControlOutput* Enter(Flow&) override { return OnComplete; }
};

}  // namespace nibbets
