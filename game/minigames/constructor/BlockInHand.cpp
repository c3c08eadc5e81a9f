/*
 * Turns the finger's position into the point that the held block is dragged to.
 */
#include "game/minigames/constructor/BlockInHand.h"

namespace nibbets::ConstructorMinigame {

void BlockInHand::MoveTo(glm::vec2 finger) {
  const auto way = finger - (Place() + offset);
  if (!follows && glm::length(way) <= dragThreshold) return;
  // Takes the threshold into the offset: after 0.3 units the target is only 0.05 ahead of the
  // block.
  if (!follows) offset += dragThreshold * glm::normalize(way);
  follows = true;
  block->SetDragMovePoint(finger - offset);
}

}  // namespace nibbets::ConstructorMinigame
