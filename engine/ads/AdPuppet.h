#pragma once

#include "engine/ads/AdPlay.h"
#include "engine/skeleton/AnimationState.h"

namespace engine {

// One of those who play on the card of an advertisement, while all other puppets of the game stand still.
class AdPuppet {
 public:
  // `turn` chooses the look.
  AdPuppet(const AdActor& actor, int turn);

  void move(const std::string& animation);  // from now on, again and again
  void advance(float seconds);
  // With the feet there, so high. Nobody is drawn without a skeleton.
  void draw(DrawList& list, glm::vec2 feet, float height) const;
  // On the head, where something can be carried.
  glm::vec2 top(glm::vec2 feet, float height) const;

 private:
  std::shared_ptr<Skeleton> skeleton_;
  std::unique_ptr<AnimationState> state_;
  float height_ = 1;  // in the skeleton's own units
  int hat_ = -1;
};

}  // namespace engine
