#pragma once

#include <glm/glm.hpp>

namespace nibbets {

// Tells a tap from a scroll: a finger that moves more than a few pixels from the touched thing scrolls the house
// instead.
class TapOrScroll {
 public:
  void Begin(glm::vec3 touchPos);
  void Continue(glm::vec3 touchPos, float mostPixels);
  bool IsTap(float mostPixels) const { return distanceMoved < mostPixels; }
  glm::vec3 Place() const { return lastPos; }  // where the finger was last

 private:
  glm::vec3 lastPos{0};
  float distanceMoved = 0;
  int finger = -1;  // the last one that came down on the thing
};

}  // namespace nibbets
