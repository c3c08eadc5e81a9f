#pragma once

#include "engine/audio/AudioOutput.h"

namespace engine {

// One sound on its way from its start to its end. Where it is follows the time of the engine; a voice of the output
// only makes it heard, and it runs on without one.
class Sound {
 public:
  Sound(std::shared_ptr<const AudioClip> clip, double delay);
  ~Sound();
  Sound(const Sound&) = delete;

  const AudioClip* clip() const { return clip_.get(); }
  bool isOver() const { return over_; }
  void advance(double seconds, float pitch, bool loop);
  void hear(const Hearing& hearing);
  static void loseVoices();  // the output they belong to ends

 private:
  static bool silenceOldest();
  void letGo();

  std::shared_ptr<const AudioClip> clip_;
  double delay_;
  double position_ = 0;
  bool over_ = false;
  bool begun_ = false;  // has been heard, or would have been
  Hearing hearing_;
  AudioOutput::Voice voice_ = AudioOutput::kNone;
};

}  // namespace engine
