/*
 * Synthesizes tones by summing sine waves or drawing noise, then filtering the result and shaping
 * its loudness. The public `play` splits a melody into notes and gives each to the private one,
 * which works in blocks: at the start of a block it updates pitch, partials, filters and the slope
 * of the loudness, and the inner loop then only rotates, filters and adds. Since samples are added
 * to the buffer, tones and notes may overlap. Spinners, filters and the random generator are made
 * anew for each note, so none affects the next.
 */
#include "engine/audio/Tone.h"

#include <algorithm>
#include <cmath>
#include <complex>
#include <numbers>
#include <random>

#include "engine/audio/Vowels.h"

namespace engine {
namespace {

constexpr double kTurn = 2 * std::numbers::pi;
// About 0.7 milliseconds at 44100 samples a second.
constexpr int kBlock = 32;  // samples between two updates of pitch and volume

// One sine wave of a tone: its frequency as a multiple of the tone's, its volume, and how much faster than the tone
// it decays.
struct Partial {
  double ratio, volume, haste = 1;
};

std::vector<Partial> partialsOf(Wave wave) {
  std::vector<Partial> partials;
  switch (wave) {
    case Wave::Sine: return {{1, 1}};
    // The start of the Fourier series of a triangle: odd multiples, with a volume of 1/n² and
    // alternating signs.
    case Wave::Triangle: return {{1, 1}, {3, -1.0 / 9}, {5, 1.0 / 25}, {7, -1.0 / 49}, {9, 1.0 / 81}};
    case Wave::Flute: return {{1, 1}, {2, 0.3}, {3, 0.1}, {4, 0.03}};
    // Here and in the bell, ratios that are not whole numbers make the sound inharmonic, and the
    // third value lets the high partials die away first.
    case Wave::Wood: return {{1, 1}, {3.93, 0.3, 4}, {9.5, 0.1, 10}};
    case Wave::Bell: return {{1, 1}, {2.76, 0.35, 1.7}, {5.4, 0.2, 3}, {8.93, 0.08, 5}};
    case Wave::Square:
      for (int n = 1; n < 20; n += 2) partials.push_back({double(n), 1.0 / n});
      return partials;
    case Wave::Saw:
    case Wave::Voice:
      for (int n = 1; n < 30; ++n) partials.push_back({double(n), 1.0 / n});
      return partials;
    case Wave::String:
      for (int n = 1; n < 9; ++n) partials.push_back({double(n), std::pow(n, -1.4), 1 + 0.5 * (n - 1)});
      return partials;
    // Noise has no partials; `play` draws random samples for it.
    case Wave::Noise: break;
  }
  return partials;
}

// Produces the samples of one partial by rotating a complex number, which is faster than a sine for each sample.
struct Spinner {
  Partial partial;
  std::complex<double> place{1, 0};
  std::complex<double> step{1, 0};
  double volume = 0;

  // Leaves `place` alone, so that the wave goes on from its present phase when the frequency
  // changes; a jump there would click.
  void aim(double frequency, double decay, double time) {
    const auto own = frequency * partial.ratio;
    step = std::polar(1.0, kTurn * own / Tone::kRate);
    volume = own < Tone::kRate * 0.45 ? partial.volume : 0;  // a frequency this close to half the sample rate would be heard as a wrong, low tone
    // Only the decay beyond that of the whole tone, which `loudness` applies. With a haste of 3
    // and a decay of 1, one second divides the volume by 4 here and by 2 there, by 8 in all.
    if (decay > 0) volume *= std::exp2(-time * (partial.haste - 1) / decay);
  }
  double next() {
    place *= step;
    return place.imag() * volume;
  }
};

// A low-pass or high-pass filter, depending on its kind.
class Filter {
 public:
  enum class Kind { Low, High };
  explicit Filter(Kind kind) : kind_(kind) {}

  // The tangent grows without bound towards half the sample rate, so the frequency is kept below
  // that.
  void aim(double frequency) { g_ = std::tan(std::numbers::pi * std::clamp(frequency, 10.0, Tone::kRate * 0.45) / Tone::kRate); }
  // A state-variable filter: `band_` and `low_` carry its memory from one sample to the next, so
  // samples must pass in order and each just once. The damping of √2 gives a flat response without
  // a resonant peak.
  double pass(double sample) {
    constexpr double damping = std::numbers::sqrt2;
    const auto high = (sample - (damping + g_) * band_ - low_) / (1 + g_ * (g_ + damping));
    const auto band = g_ * high + band_;
    const auto low = g_ * band + low_;
    band_ = g_ * high + band;
    low_ = g_ * band + low;
    return kind_ == Kind::Low ? low : high;
  }

 private:
  Kind kind_;
  double g_ = 0, band_ = 0, low_ = 0;
};

}  // namespace

double Tone::end() const { return at + (notes.beats > 0 ? notes.beats * beat : length); }

void Tone::play(Samples& sound) const {
  if (notes.beats <= 0) return play(sound, at, length, pitch);
  // With a beat of 0.5 seconds, a note at beat 3 that lasts one beat starts 1.5 seconds after `at`
  // and is held for 0.5.
  for (auto& note : notes.notes) play(sound, at + note.beat * beat, note.beats * beat, Pitch(note.frequency));
}

void Tone::play(Samples& sound, double start, double held, const Pitch& pitch) const {
  std::vector<Spinner> spinners;
  for (auto& partial : partialsOf(wave)) spinners.push_back({partial});
  std::minstd_rand chance(1);  // fixed seed: the noise is the same each time
  std::uniform_real_distribution<double> hiss(-1, 1);
  Filter low(Filter::Kind::Low), high(Filter::Kind::High);

  const auto first = static_cast<std::size_t>(std::lround(start * kRate));
  // The release comes on top of the held time, so a tone reaches beyond `end`.
  const auto count = static_cast<std::size_t>(std::lround((held + release) * kRate));
  sound.resize(std::max(sound.size(), first + count));
  double loud = 0;
  for (std::size_t done = 0; done < count; done += kBlock) {
    const auto time = static_cast<double>(done) / kRate;
    const auto current = frequency(pitch, time);
    for (auto& spinner : spinners) {
      spinner.aim(current, decay, time);
      // `aim` has just set the volume afresh, so the gain does not pile up over the blocks. During
      // the release the share exceeds 1 and `passes` stays on the last vowel. The lower limit
      // avoids dividing by zero.
      if (wave == Wave::Voice) spinner.volume *= Vowels::passes(vowels, time / std::max(held, 0.001), current * spinner.partial.ratio);
    }
    if (lowpass.isGiven()) low.aim(lowpass.at(time));
    if (highpass.isGiven()) high.aim(highpass.at(time));
    // Heads for the loudness at the end of the block in 32 equal steps, which avoids audible
    // jumps. Since `loud` begins at 0, even a tone without attack rises over one block.
    const auto louder = (loudness(time + double(kBlock) / kRate, held) - loud) / kBlock;
    for (auto i = done; i < std::min(done + kBlock, count); ++i) {
      double sample = wave == Wave::Noise ? hiss(chance) : 0;
      for (auto& spinner : spinners) sample += spinner.next();
      if (lowpass.isGiven()) sample = low.pass(sample);
      if (highpass.isGiven()) sample = high.pass(sample);
      loud += louder;
      sound[first + i] += static_cast<float>(sample * loud);
    }
  }
}

// Multiplies the separate envelopes. With a decay of 0.5, a quarter is left after one second;
// halfway through the release, half of that level remains. The tremolo starts at full volume and
// dips by its share.
float Tone::loudness(double time, double held) const {
  auto loud = volume * (attack > 0 ? std::min(time / attack, 1.0) : 1);
  if (decay > 0) loud *= std::exp2(-time / decay);
  if (time > held) loud *= release > 0 ? std::max(1 - (time - held) / release, 0.0) : 0;
  return static_cast<float>(loud * (1 - tremolo.y * (0.5 - 0.5 * std::cos(kTurn * tremolo.x * time))));
}

// Twelve semitones double the frequency, so a vibrato of 1 semitone raises it by up to 6 percent.
float Tone::frequency(const Pitch& pitch, double time) const {
  const auto semitones = vibrato.y * std::sin(kTurn * vibrato.x * time);
  return pitch.at(time) * static_cast<float>(std::exp2(semitones / 12));
}

void Tone::describe(Type<Tone>& type) {
  type.field("wave", &Tone::wave)
      .field("vowels", &Tone::vowels)
      .field("pitch", &Tone::pitch)
      .field("notes", &Tone::notes)
      .field("beat", &Tone::beat)
      .field("at", &Tone::at)
      .field("length", &Tone::length)
      .field("volume", &Tone::volume)
      .field("attack", &Tone::attack)
      .field("decay", &Tone::decay)
      .field("release", &Tone::release)
      .field("vibrato", &Tone::vibrato)
      .field("tremolo", &Tone::tremolo)
      .field("lowpass", &Tone::lowpass)
      .field("highpass", &Tone::highpass);
}

void Tone::registerWaves() {
  using enum Wave;
  Types::enumeration<Wave>("Wave", {{"sine", Sine},
                                    {"triangle", Triangle},
                                    {"square", Square},
                                    {"saw", Saw},
                                    {"flute", Flute},
                                    {"voice", Voice},
                                    {"noise", Noise},
                                    {"wood", Wood},
                                    {"bell", Bell},
                                    {"string", String}});
}

}  // namespace engine
