#pragma once

#include "engine/input/Touch.h"

namespace nibbets {

// Tells a tap from a scroll: a finger that moves more than a few pixels from the touched thing scrolls the house
// instead.
class TapOrScroll {
 public:
  void Begin(glm::vec3 touchPos);
  void Continue(glm::vec3 touchPos, float mostPixels);
  bool IsTap(float mostPixels) const { return last.way < mostPixels; }
  glm::vec3 Place() const { return {last.position, 0}; }  // where the finger was last

 private:
  engine::Touch last;  // of the finger that came down on the thing last
};

}  // namespace nibbets
