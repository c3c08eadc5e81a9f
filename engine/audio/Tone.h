#pragma once

#include <vector>

#include "engine/audio/Melody.h"
#include "engine/audio/Pitch.h"
#include "engine/types/Type.h"

namespace engine {

// The timbre of a tone. `Wood`, `Bell` and `String` are struck or plucked, and need a `decay`.
enum class Wave { Sine, Triangle, Square, Saw, Flute, Voice, Noise, Wood, Bell, String };

// One instrument of a sound recipe, and what it plays: a single tone, or a melody.
class Tone {
 public:
  static constexpr int kRate = 44100;
  using Samples = std::vector<float>;

  Wave wave = Wave::Sine;
  std::string vowels = "a";  // what a voice says in the course of the tone
  Pitch pitch{440};
  Melody notes;       // used in place of `pitch` and `length`
  float beat = 0.5f;  // seconds
  float at = 0;       // when the tone begins
  float length = 0.2f;
  float volume = 1;
  float attack = 0.004f;  // seconds until the full volume is reached; shorter ones click
  float decay = 0;        // seconds in which the volume halves, again and again; 0: it stays
  float release = 0.03f;  // seconds in which the tone ends after its length
  glm::vec2 vibrato{0};   // times a second, semitones
  glm::vec2 tremolo{0};   // times a second, share of the volume
  Pitch lowpass;          // lets only lower frequencies through, as behind a door
  Pitch highpass;

  // Mixes the tone into the sound, which grows as needed.
  void play(Samples& sound) const;
  double end() const;

  static void describe(Type<Tone>& type);
  static void registerWaves();

 private:
  void play(Samples& sound, double start, double held, const Pitch& pitch) const;
  float loudness(double time, double held) const;
  float frequency(const Pitch& pitch, double time) const;
};

}  // namespace engine
