#pragma once

#include "game/minigames/constructor/Block.h"

namespace nibbets::ConstructorMinigame {

// A block that a finger holds. The block follows once the finger has clearly moved, and does not jump then: it stays as far from the
// finger as it was.
class BlockInHand {
 public:
  static constexpr float dragThreshold = 0.25f;  // units that the finger moves before the block follows

  BlockInHand(Ref<Block> block, glm::vec2 finger) : block(block), offset(finger - Place()) { block->OnDragStart({finger, 0}); }

  glm::vec2 Place() const { return block->transform->position(); }
  void MoveTo(glm::vec2 finger);

  Ref<Block> block;

 private:
  glm::vec2 offset;  // from the block to the finger
  bool follows = false;
};

}  // namespace nibbets::ConstructorMinigame
