/*
 * Builds clips from ready samples, from a function that makes them later, or from a recording
 * whose length decides between memory and streaming. Only a long recording keeps its file name,
 * and open() takes that name as the sign to create a new reader for each call. load() picks recipe
 * or recording by the extension and turns exceptions into a log line and null.
 */
#include "engine/audio/AudioClip.h"

#include <cmath>
#include <filesystem>

#include "engine/audio/SoundFile.h"
#include "engine/audio/SoundRecipe.h"
#include "engine/core/Log.h"

namespace engine {

AudioClip::AudioClip(std::string name, int rate, int channels, Samples samples)
    : name_(std::move(name)), rate_(rate), channels_(channels), samples_(std::move(samples)) {}

AudioClip::AudioClip(std::string name, int rate, int channels, std::function<Samples()> make, std::optional<double> length)
    : name_(std::move(name)), rate_(rate), channels_(channels), length_(length), samples_(std::move(make)) {
  samples_.soon();
}

AudioClip::AudioClip(std::string name, const std::string& file) : name_(std::move(name)) {
  SoundFile recording(file);
  rate_ = recording.rate();
  channels_ = recording.channels();
  length_ = recording.length();
  // A recording of exactly 12 seconds is still read whole. At a rate of 44100, one of 2 seconds
  // asks for 88200, whatever its number of channels.
  if (*length_ > kLongestInMemory)
    file_ = file;
  else
    samples_ = Prepared<Samples>(recording.read(static_cast<std::size_t>(std::llround(*length_ * rate_))));
}

float AudioClip::length() const {
  // The samples of all channels lie in one list: 88200 samples in 2 channels at 44100 last 1
  // second. The result is kept for later calls.
  if (!length_) length_ = static_cast<double>(samples().size()) / channels_ / rate_;
  return static_cast<float>(*length_);
}

std::unique_ptr<SoundFile> AudioClip::open() const {
  if (file_.empty()) return nullptr;
  try {
    return std::make_unique<SoundFile>(file_);
  } catch (const std::exception& error) {
    Log::error(file_ + ": " + error.what());
    return nullptr;
  }
}

std::shared_ptr<AudioClip> AudioClip::load(const std::string& file) {
  const auto name = std::filesystem::path(file).stem().string();
  try {
    if (file.ends_with(".sound")) return SoundRecipe::load(name, file);
    return std::shared_ptr<AudioClip>(new AudioClip(name, file));
  } catch (const std::exception& error) {
    Log::error(file + ": " + error.what());
    return nullptr;
  }
}

}  // namespace engine
