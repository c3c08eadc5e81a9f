// Writes a sound recipe, or any other sound of the game, as a WAV file, to listen to it and to measure it.
#include <cstdio>

#include "engine/audio/AudioClip.h"
#include "engine/audio/SoundFile.h"
#include "engine/core/Engine.h"

int main(int argc, char** argv) {
  if (argc != 3) {
    std::fputs("usage: sound-to-wav pop.sound pop.wav\n", stderr);
    return 2;
  }
  engine::Engine engine;
  const auto clip = engine::AudioClip::load(argv[1]);
  if (!clip) return 1;
  engine::SoundFile::write(argv[2], clip->rate(), clip->channels(), clip->samples());
  std::printf("%s: %.3f s\n", argv[2], clip->length());
}
