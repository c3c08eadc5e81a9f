/*
 * Turns a recipe of tones into 16-bit samples. `cook` mixes the tones and adds the echoes, then
 * folds the sound into a loop or trims it, and scales last, when the loudest sample is settled.
 * `load` parses and checks the file but hands the clip a function that does the cooking, with its
 * own copy of the recipe. The length it announces comes from `knownLength`, which the cooking
 * obeys too, so that the two agree.
 */
#include "engine/audio/SoundRecipe.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/data/Content.h"

namespace engine {
namespace {

constexpr double kLongest = 120;      // seconds
constexpr float kInaudible = 0.001f;  // share of the loudest sample below which nobody hears anything
// 220 samples, about 5 milliseconds.
constexpr std::size_t kLastMoment = Tone::kRate / 200;

float peakOf(const Tone::Samples& sound) {
  float peak = 0;
  for (auto sample : sound) peak = std::max(peak, std::abs(sample));
  return peak;
}

}  // namespace

AudioClip::Samples SoundRecipe::cook() const {
  Tone::Samples sound;
  for (auto& tone : tones) tone.play(sound);
  addEchoes(sound);
  if (loop)
    closeLoop(sound);
  else
    shorten(sound);
  // The lower limit of 1e-6 prevents a division by zero for a silent sound. With a volume of 0.6
  // and a peak of 2, the loudest sample becomes 19660.
  const auto scale = 32767 * std::clamp(volume, 0.0f, 1.0f) / std::max(peakOf(sound), 1e-6f);
  AudioClip::Samples samples(sound.size());
  std::transform(sound.begin(), sound.end(), samples.begin(),
                 [scale](float sample) { return static_cast<std::int16_t>(std::lround(sample * scale)); });
  return samples;
}

void SoundRecipe::addEchoes(Tone::Samples& sound) const {
  const auto delay = static_cast<std::size_t>(std::max(echo.x, 0.0f) * Tone::kRate);
  const auto kept = std::clamp(echo.y, 0.0f, 0.9f);
  if (delay == 0 || kept == 0) return;
  // Counts the echoes until they are inaudible: with half the volume kept, the tenth is the first
  // below 0.001. The sound grows by at most 10 seconds for them.
  const auto times = static_cast<std::size_t>(std::log(kInaudible) / std::log(kept)) + 1;
  sound.resize(sound.size() + std::min(times * delay, std::size_t(10 * Tone::kRate)));
  // Must run forward, since each sample takes up earlier ones that already contain echoes: a click
  // of 1 with half kept returns as 0.5, 0.25, 0.125.
  for (auto i = delay; i < sound.size(); ++i) sound[i] += sound[i - delay] * kept;
}

// Cuts off the end that nobody can hear, and fades out the last milliseconds so that the sound does not click.
void SoundRecipe::shorten(Tone::Samples& sound) const {
  const auto limit = peakOf(sound) * kInaudible;
  while (!sound.empty() && std::abs(sound.back()) <= limit) sound.pop_back();
  // A given length wins over the trimming, and pads with silence where the sound is shorter. The
  // fade comes afterwards, so that it lies at the final end.
  if (const auto known = knownLength()) sound.resize(*known);
  const auto fading = std::min(kLastMoment, sound.size());
  for (std::size_t i = 0; i < fading; ++i) sound[sound.size() - 1 - i] *= static_cast<float>(i) / static_cast<float>(fading);
}

std::optional<std::size_t> SoundRecipe::knownLength() const {
  if (!loop) return length > 0 ? std::optional(static_cast<std::size_t>(length * Tone::kRate)) : std::nullopt;
  double end = length;
  if (length <= 0)
    for (auto& tone : tones) end = std::max(end, tone.end());
  // At least one sample, because `closeLoop` takes remainders by this length.
  return std::max(static_cast<std::size_t>(std::lround(end * Tone::kRate)), std::size_t(1));
}

void SoundRecipe::closeLoop(Tone::Samples& sound) const {
  Tone::Samples round(*knownLength());
  // Adds what rings beyond the loop to its beginning: in a loop of 44100 samples, sample 44150
  // lands on 50.
  for (std::size_t i = 0; i < sound.size(); ++i) round[i % round.size()] += sound[i];
  // Rotates the loop so that it starts where the wave crosses zero: a loop already rings at its start and would
  // click.
  const auto quiet = std::adjacent_find(round.begin(), round.end(), [](float a, float b) { return a <= 0 && b >= 0; });
  if (quiet != round.end()) std::rotate(round.begin(), quiet, round.end());
  sound = std::move(round);
}

std::shared_ptr<AudioClip> SoundRecipe::load(const std::string& name, const std::string& file) {
  const auto json = Json::parse(Content::readText(file), true);
  ValueReader reader(file);
  SoundRecipe recipe;
  if (!Value<SoundRecipe>::read(recipe, json, reader) || recipe.tones.empty()) throw std::runtime_error("it has no tones");
  // The condition is negated as a whole so that NaN, for which the comparisons are false, is
  // refused too.
  for (auto& tone : recipe.tones)
    if (!(tone.at >= 0 && tone.length >= 0 && tone.release >= 0 && tone.end() + tone.release + recipe.length < kLongest))
      throw std::runtime_error("a sound takes from 0 to 120 seconds");
  const auto samples = recipe.knownLength();
  return std::make_shared<AudioClip>(
      name, Tone::kRate, 1, [recipe] { return recipe.cook(); }, samples ? std::optional(static_cast<double>(*samples) / Tone::kRate) : std::nullopt);
}

void SoundRecipe::describe(Type<SoundRecipe>& type) {
  type.field("tones", &SoundRecipe::tones)
      .field("volume", &SoundRecipe::volume)
      .field("length", &SoundRecipe::length)
      .field("loop", &SoundRecipe::loop)
      .field("echo", &SoundRecipe::echo);
}

}  // namespace engine
