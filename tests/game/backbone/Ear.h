#pragma once

#include "engine/audio/Audio.h"
#include "engine/audio/SilentOutput.h"

namespace nibbets {

// What a player would hear at the moment, and what has been heard since the start.
class Ear {
 public:
  static const std::map<engine::AudioOutput::Voice, engine::SilentOutput::Heard>& heard() { return output().heard; }
  static float volumeOf(const std::string& clip) {
    float loudest = 0;
    for (auto& [voice, sound] : heard())
      if (sound.clip->name() == clip) loudest = std::max(loudest, sound.volume);
    return loudest;
  }
  static int startsOf(const std::string& clip) { return output().starts[clip]; }

 private:
  static engine::SilentOutput& output() { return dynamic_cast<engine::SilentOutput&>(engine::Audio::output()); }
};

}  // namespace nibbets
