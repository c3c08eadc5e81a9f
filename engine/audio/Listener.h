#pragma once

#include <glm/glm.hpp>

namespace engine {

// The ear of the player. It is where the main camera is; between scenes it stays where it was.
class Listener {
 public:
  // 0…1, over everything and apart from the mixers: advertisements silence the game with it.
  static void setVolume(float volume);
  static float volume();

  static glm::vec3 position();
  static float reach();  // half of what the camera sees across: there a sound is heard from one side only

  static void followCamera();  // for the frame loop
};

}  // namespace engine
