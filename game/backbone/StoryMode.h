#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// Whether a story plays: then it leads the camera and the touches, and the backbone leaves them alone. Who plays the
// stories answers; where nobody does, none plays.
class StoryMode {
 public:
  static bool IsOn() { return *isPlaying && (*isPlaying)(); }
  static inline Static<std::function<bool()>> isPlaying;
};

}  // namespace nibbets
