/*
 * Decodes sound files through libsndfile into 16-bit samples, and writes such samples as WAV. The
 * constructor opens the file and refuses what the other methods cannot use. From then on the open
 * file has one position, shared by `seek` and `read`: each `read` goes on where the one before
 * ended.
 */
#include "engine/audio/SoundFile.h"

#include <sndfile.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace engine {

// Closes the file when destroyed. When the constructor of `SoundFile` throws after opening,
// `handle_` already exists and cleans up.
struct SoundFile::Handle {
  SF_INFO info{};
  SNDFILE* file = nullptr;
  ~Handle() { sf_close(file); }
};

SoundFile::SoundFile(const std::string& path) : handle_(std::make_unique<Handle>()) {
  auto& h = *handle_;
  h.file = sf_open(path.c_str(), SFM_READ, &h.info);
  // There is no handle to ask after a failed open; a null pointer gets the library's reason for
  // it.
  if (!h.file) throw std::runtime_error(sf_strerror(nullptr));
  if (h.info.channels > 2) throw std::runtime_error("a sound has one channel or two, not " + std::to_string(h.info.channels));
  if (h.info.frames <= 0) throw std::runtime_error("it holds no sound");
}

SoundFile::~SoundFile() = default;

int SoundFile::rate() const { return handle_->info.samplerate; }
int SoundFile::channels() const { return handle_->info.channels; }
double SoundFile::length() const { return static_cast<double>(handle_->info.frames) / rate(); }

void SoundFile::seek(double second) {
  // At a rate of 44100, second 1.5 is frame 66150.
  const auto frame = static_cast<sf_count_t>(second * rate());
  sf_seek(handle_->file, std::clamp<sf_count_t>(frame, 0, handle_->info.frames), SEEK_SET);
}

// Reads floating-point samples and converts them here: the library's own conversion lets loud peaks of an OGG
// overflow into noise.
std::vector<std::int16_t> SoundFile::read(std::size_t frames) {
  std::vector<float> fractions(frames * channels());
  const auto count = sf_readf_float(handle_->file, fractions.data(), static_cast<sf_count_t>(frames));
  // Near the end `count` is smaller than asked: with 300 stereo frames left of 1000, 600 samples
  // are returned.
  std::vector<std::int16_t> samples(static_cast<std::size_t>(std::max<sf_count_t>(count, 0)) * channels());
  std::transform(fractions.begin(), fractions.begin() + static_cast<std::ptrdiff_t>(samples.size()), samples.begin(),
                 [](float value) { return static_cast<std::int16_t>(std::lround(std::clamp(value, -1.0f, 1.0f) * 32767)); });
  return samples;
}

void SoundFile::write(const std::string& path, int rate, int channels, const std::vector<std::int16_t>& samples) {
  Handle handle;
  handle.info.samplerate = rate;
  handle.info.channels = channels;
  handle.info.format = SF_FORMAT_WAV | SF_FORMAT_PCM_16;
  handle.file = sf_open(path.c_str(), SFM_WRITE, &handle.info);
  // Counts single samples, not frames, as `sf_write_short` expects.
  const auto size = static_cast<sf_count_t>(samples.size());
  if (!handle.file || sf_write_short(handle.file, samples.data(), size) != size) throw std::runtime_error(path + ": " + sf_strerror(handle.file));
}

}  // namespace engine
