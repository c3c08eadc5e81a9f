#pragma once

#include <string>

#include <glm/glm.hpp>

#include "engine/scene/SceneObject.h"

namespace engine {

class SteppedGame;

// The player's finger, for tests and scripted plays: it taps and drags at the speed of a hand. Points are pixels from
// the lower left corner.
class Hand {
 public:
  explicit Hand(SteppedGame& game) : game_(game) {}

  void tap(glm::vec2 point);
  void tap(const SceneObject& object) { tap(pointOf(object)); }
  void drag(glm::vec2 from, glm::vec2 to, double seconds = 0.3);
  void drag(const SceneObject& object, glm::vec2 to, double seconds = 0.3) { drag(pointOf(object), to, seconds); }

  // The middle of an interface element or a collider; else where the main camera shows the object's position.
  static glm::vec2 pointOf(const SceneObject& object);

 private:
  SteppedGame& game_;
};

}  // namespace engine
