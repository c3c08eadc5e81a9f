#pragma once

#include "game/creatures/behaviour/StoryMovement.h"

namespace nibbets {

// An adult walks somewhere in a story.
class MoveAction : public StoryMovement {
 public:
  float speed = -1;  // a share of the fastest walk, or -1 for any

  void Begin(std::function<void()> onComplete, Progress) override {
    if (!animal) return;
    startPos = animal->transform->position();
    progress = 0;
    animal->WalkTo(
        Target(),
        [onComplete = std::move(onComplete)](bool) {
          if (onComplete) onComplete();
        },
        true, true, speed);
  }
  static void describe(Type<MoveAction>& type) { type.base<StoryMovement>().field("speed", &MoveAction::speed); }
};

}  // namespace nibbets
