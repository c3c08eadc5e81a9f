#pragma once

#include "engine/audio/AudioSource.h"
#include "framework/Prelude.h"

namespace nibbets {

// Remembers which sounds have begun in the present frame. Equal sounds that begin together are heard as one that is far too
// loud: ten stars that are picked up at once would be the loudest moment of the game.
class SoundsOfFrame {
 public:
  // False when the clip has begun in this frame already, in the same group and at least as near.
  static bool Begin(const AudioSource& source, const AudioClip& clip);

 private:
  using Sound = std::pair<const AudioClip*, const AudioGroup*>;
  static inline Static<std::map<Sound, float>> nearest;  // how much of each is heard, up to 1
  static inline Static<std::int64_t> frame{0};
};

}  // namespace nibbets
