#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/data/Resources.h"

namespace engine {

class SoundFile;

// A sound that can be played: a recording (WAV, OGG), or a recipe written as text (see content/README.md). Short ones
// lie ready in memory, long recordings are read while they play.
class AudioClip {
 public:
  using Samples = std::vector<std::int16_t>;

  AudioClip(std::string name, int rate, int channels, Samples samples);

  const std::string& name() const { return name_; }
  float length() const { return static_cast<float>(length_); }  // in seconds, at pitch 1
  int rate() const { return rate_; }
  int channels() const { return channels_; }

  const Samples& samples() const { return samples_; }  // empty for a long recording,
  std::unique_ptr<SoundFile> open() const;             // which is read from here; none if that is no longer possible

  static std::vector<std::string> kinds() { return {".ogg", ".wav", ".sound"}; }
  static std::shared_ptr<AudioClip> load(const std::string& file);

 private:
  static constexpr double kLongestInMemory = 12;

  AudioClip(std::string name, const std::string& file);

  std::string name_;
  std::string file_;  // of a long recording
  int rate_ = 0;
  int channels_ = 0;
  double length_ = 0;
  Samples samples_;
};

}  // namespace engine
