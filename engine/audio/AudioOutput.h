#pragma once

#include <memory>

#include "engine/audio/AudioClip.h"

namespace engine {

// How a sound is heard at the moment.
struct Hearing {
  float volume = 1;
  float pan = 0;  // -1 from the left, 1 from the right
  float pitch = 1;
  bool loop = false;
  bool operator==(const Hearing&) const = default;
};

// Where sounds are heard: a few voices, each of which plays one clip. The engine itself works out where a sound is,
// how loud it is and whether it still plays, so that a game without a sound card runs the same.
class AudioOutput {
 public:
  using Voice = int;
  static constexpr Voice kNone = 0;

  virtual ~AudioOutput() = default;
  // Returns `kNone` when all voices are taken.
  virtual Voice start(std::shared_ptr<const AudioClip> clip, double fromSecond, const Hearing& hearing) = 0;
  virtual void change(Voice voice, const Hearing& hearing) = 0;
  virtual void stop(Voice voice) = 0;
  // For a sound that has reached its end: the engine gives the voice back, but the card may still play the last
  // moment.
  virtual void finish(Voice voice) = 0;
  virtual void setPaused(bool paused) = 0;
  virtual void endFrame() {}
};

}  // namespace engine
