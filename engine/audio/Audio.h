#pragma once

#include <memory>

#include "engine/audio/AudioOutput.h"

namespace engine {

class AudioSource;

// Updates all playing sources once a frame: their time at the beginning, what is heard of them at the end.
class Audio {
 public:
  static void install();

  // Plays through the sound card from now on. Until then, and when there is no sound card, the game is silent.
  static void openCard();
  static void use(std::unique_ptr<AudioOutput> output);
  static AudioOutput& output();

  // For sources: a source that plays is updated until it is quiet.
  static void follow(AudioSource& source);
  static void forget(AudioSource& source);

 private:
  static void advance();
  static void hear();
};

}  // namespace engine
