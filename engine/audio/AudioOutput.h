#pragma once

#include <memory>

#include "engine/audio/AudioClip.h"

namespace engine {

// How one sound is to be heard at the moment.
struct Hearing {
  float volume = 1;
  float pan = 0;  // -1 from the left, 1 from the right
  float pitch = 1;
  bool loop = false;
  bool operator==(const Hearing&) const = default;
};

// What sounds come out of: a few voices, each of which plays one clip. Everything else (where a sound is, how loud,
// whether it still plays) is worked out by the engine, so that a game without a sound card runs the same.
class AudioOutput {
 public:
  using Voice = int;
  static constexpr Voice kNone = 0;

  virtual ~AudioOutput() = default;
  // None when all voices are taken.
  virtual Voice start(std::shared_ptr<const AudioClip> clip, double fromSecond, const Hearing& hearing) = 0;
  virtual void change(Voice voice, const Hearing& hearing) = 0;
  virtual void stop(Voice voice) = 0;
  // It is over for the engine; the last moment that the card has yet to play may still be heard.
  virtual void finish(Voice voice) = 0;
  virtual void setPaused(bool paused) = 0;
  virtual void endFrame() {}
};

}  // namespace engine
