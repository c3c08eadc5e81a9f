#pragma once

#include "engine/ads/AdPlay.h"
#include "engine/skeleton/AnimationState.h"

namespace engine {

// A character on the card of an advertisement. The card moves it by itself, since the game's own skeletons stand
// still meanwhile.
class AdPuppet {
 public:
  // `turn` counts the showings and chooses one of the actor's `looks`.
  AdPuppet(const AdActor& actor, int turn);

  void move(const std::string& animation);  // repeats until the next call
  void advance(float seconds);
  // Draws the puppet `height` tall with its feet at `feet`; draws nothing when the actor has no skeleton.
  void draw(DrawList& list, glm::vec2 feet, float height) const;
  // The point on top of the head, where the parcel is carried.
  glm::vec2 top(glm::vec2 feet, float height) const;

 private:
  std::shared_ptr<Skeleton> skeleton_;
  std::unique_ptr<AnimationState> state_;
  float height_ = 1;  // in the skeleton's own units
  int hat_ = -1;
};

}  // namespace engine
