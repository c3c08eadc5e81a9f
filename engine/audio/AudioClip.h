#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Preparations.h"
#include "engine/data/Resources.h"

namespace engine {

class SoundFile;

// A sound that can be played: a recording (WAV, OGG), or a recipe written as text (see content/README.md). Short
// recordings lie in memory, long ones are read while they play.
class AudioClip {
 public:
  using Samples = std::vector<std::int16_t>;

  AudioClip(std::string name, int rate, int channels, Samples samples);
  // `make` runs in the background, or at the latest when the clip is played or an unknown length is asked for.
  AudioClip(std::string name, int rate, int channels, std::function<Samples()> make, std::optional<double> length = {});

  const std::string& name() const { return name_; }
  float length() const;  // in seconds, at pitch 1
  int rate() const { return rate_; }
  int channels() const { return channels_; }

  const Samples& samples() const { return samples_.get(); }  // empty for a long recording: use `open`
  std::unique_ptr<SoundFile> open() const;                   // reads a long recording; null for short ones, and when the file cannot be read any more

  static std::vector<std::string> kinds() { return {".ogg", ".wav", ".sound"}; }
  static std::shared_ptr<AudioClip> load(const std::string& file);

 private:
  static constexpr double kLongestInMemory = 12;

  AudioClip(std::string name, const std::string& file);

  std::string name_;
  std::string file_;  // only for a long recording
  int rate_ = 0;
  int channels_ = 0;
  mutable std::optional<double> length_;
  Prepared<Samples> samples_{Samples()};
};

}  // namespace engine
