#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace engine {

// Reads a recorded sound (WAV or OGG) piece by piece, so that long music need not lie in memory as a whole.
class SoundFile {
 public:
  explicit SoundFile(const std::string& path);  // throws when it is missing or broken
  ~SoundFile();

  int rate() const;
  int channels() const;  // 1, or 2, whose samples alternate
  double length() const;

  void seek(double second);
  // Reads up to `frames` samples of each channel; fewer, or none, at the end.
  std::vector<std::int16_t> read(std::size_t frames);

  // Writes a WAV file with one channel or two; throws when that fails.
  static void write(const std::string& path, int rate, int channels, const std::vector<std::int16_t>& samples);

 private:
  struct Handle;
  std::unique_ptr<Handle> handle_;
};

}  // namespace engine
