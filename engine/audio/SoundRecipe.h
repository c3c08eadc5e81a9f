#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/audio/AudioClip.h"
#include "engine/audio/Tone.h"

namespace engine {

// A sound written as text, in content/sounds/NAME.sound: some tones, mixed and scaled to the volume that the recipe
// asks for, so that no recipe can be distorted. content/README.md tells how to write one.
class SoundRecipe {
 public:
  std::vector<Tone> tones;
  float volume = 0.6f;  // 0…1, of the loudest moment
  float length = 0;     // seconds; 0: until the sound has faded away, or in a loop until its melodies end
  bool loop = false;    // what still rings at the end goes on at the beginning
  glm::vec2 echo{0};    // seconds between echoes, share of the volume that each keeps

  AudioClip::Samples cook() const;
  // Throws when the file is no recipe.
  static std::shared_ptr<AudioClip> load(const std::string& name, const std::string& file);

  static void describe(Type<SoundRecipe>& type);

 private:
  // Length in samples; empty when the sound ends where it has faded away.
  std::optional<std::size_t> knownLength() const;
  void addEchoes(Tone::Samples& sound) const;
  void shorten(Tone::Samples& sound) const;
  void closeLoop(Tone::Samples& sound) const;
};

}  // namespace engine
