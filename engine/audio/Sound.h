#pragma once

#include "engine/audio/AudioOutput.h"

namespace engine {

// One sound from its start to its end. Its position follows the time of the engine; a voice of the output only makes
// the sound heard, and the sound runs on without one.
class Sound {
 public:
  Sound(std::shared_ptr<const AudioClip> clip, double delay);
  ~Sound();
  Sound(const Sound&) = delete;

  const AudioClip* clip() const { return clip_.get(); }
  bool isOver() const { return over_; }
  void advance(double seconds, float pitch, bool loop);
  void hear(const Hearing& hearing);
  static void loseVoices();  // when the output that the voices belong to is replaced

 private:
  static bool silenceOldest();
  void letGo();

  std::shared_ptr<const AudioClip> clip_;
  double delay_;
  double position_ = 0;
  bool over_ = false;
  bool begun_ = false;  // a voice was asked for at least once
  Hearing hearing_;
  AudioOutput::Voice voice_ = AudioOutput::kNone;
};

}  // namespace engine
