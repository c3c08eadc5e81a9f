#pragma once

#include <memory>

#include "engine/audio/AudioOutput.h"

namespace engine {

class AudioSource;

// Leads all sounding sources through the frame: first on in time, and at its end to the output.
class Audio {
 public:
  static void install();

  // The sound card, for the game that players hear; without one, and until then, all is silent.
  static void openCard();
  static void use(std::unique_ptr<AudioOutput> output);
  static AudioOutput& output();

  // For sources: those that sound are followed until they are quiet.
  static void follow(AudioSource& source);
  static void forget(AudioSource& source);

 private:
  static void advance();
  static void hear();
};

}  // namespace engine
