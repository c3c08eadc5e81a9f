#pragma once

#include "game/creatures/behaviour/StoryMovement.h"

namespace nibbets {

// An adult jumps somewhere in a story. The story goes on without waiting for the landing.
class JumpAction : public StoryMovement {
 public:
  float time = -1, height = -1;

  void Begin(std::function<void()>, Progress) override {
    if (!animal) return;
    startPos = animal->transform->position();
    progress = 0;
    animal->Jump(Target(), time, height, false, JumpLandingType::Instant, {}, {}, "N2-pet-jump-from floor", "N2-pet-land-on-floor");
  }
  static void describe(Type<JumpAction>& type) { type.base<StoryMovement>().field("time", &JumpAction::time).field("height", &JumpAction::height); }
};

}  // namespace nibbets
