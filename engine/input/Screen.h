#pragma once

#include <glm/glm.hpp>

#include "engine/core/Event.h"

namespace engine {

// The size of the picture that the player sees, in pixels. It may change while the game runs: read it each time, never
// keep it.
class Screen {
 public:
  static int width();
  static int height();
  static glm::vec2 size() { return {width(), height()}; }
  static float aspect() { return height() > 0 ? static_cast<float>(width()) / static_cast<float>(height()) : 1; }
  static bool isPortrait() { return height() > width(); }
  // A finger's way in pixels of a picture whose shorter side has 720: a sharp screen makes the same small slip of a finger
  // longer, and limits between a tap and a drag must not depend on that. Smaller pictures keep their own pixels.
  static float fingerWay(float pixels);
  static inline StaticEvent<> sizeChanged;
  static void setSize(int width, int height);  // for the window and for tests

  // While this is on, the device does not fall asleep although nobody touches it.
  static bool staysAwake();
  static void setStaysAwake(bool awake);
};

}  // namespace engine
