#pragma once

#include "engine/audio/AudioSource.h"
#include "framework/Prelude.h"

namespace nibbets {

// Remembers which sounds have begun in the present frame. Equal sounds that begin together add up to one that is far
// too loud, for instance when ten stars are picked up at once.
class SoundsOfFrame {
 public:
  // False when the clip has already begun in this frame, in the same mixer group and at least as near to the camera.
  static bool Begin(const AudioSource& source, const AudioClip& clip);

 private:
  using Sound = std::pair<const AudioClip*, const AudioGroup*>;
  static inline Static<std::map<Sound, float>> nearest;  // for each sound, how much of it is heard at its place, from 0 to 1
  static inline Static<std::int64_t> frame{0};
};

}  // namespace nibbets
