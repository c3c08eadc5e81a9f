#pragma once

#include <glm/glm.hpp>

namespace engine {

// The ear of the player. It is where the main camera is, and between scenes where the last one was.
class Listener {
 public:
  // 0…1, over all sounds and apart from the mixers: advertisements silence the game with it.
  static void setVolume(float volume);
  static float volume();

  static glm::vec3 position();
  static float reach();  // half the width of the camera's view: sounds from further away come from one side only

  static void followCamera();  // for the frame loop
};

}  // namespace engine
