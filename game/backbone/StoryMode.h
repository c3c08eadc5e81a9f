#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// Tells whether a story is playing. Then the story controls the camera and the touches, and the backbone leaves both
// alone. The part of the game that plays stories sets `isPlaying`; without it, no story is ever playing.
class StoryMode {
 public:
  static bool IsOn() { return *isPlaying && (*isPlaying)(); }
  static inline Static<std::function<bool()>> isPlaying;
};

}  // namespace nibbets
