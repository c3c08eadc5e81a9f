#pragma once

#include <glm/glm.hpp>

namespace engine {

// What a player sees of an advertisement on a desktop: a little play, and a button to leave. Leaving before the end
// counts as not seen, so the button is small and pale until then, and large and green afterwards.
class AdView {
 public:
  static constexpr double kDuration = 5;  // seconds

  static void runFrame();  // The frame loop calls this instead of a frame of the game.

  struct Button {
    glm::vec2 middle;
    float radius;
  };
  static Button button();
};

}  // namespace engine
