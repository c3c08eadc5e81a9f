#include "engine/audio/Sound.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "engine/audio/Audio.h"
#include "engine/core/Static.h"

namespace engine {
namespace {

constexpr double kTolerance = 1e-6;   // frame times do not add up exactly
constexpr double kAlmostOver = 0.15;  // the card is a little behind the engine

Static<std::map<AudioOutput::Voice, Sound*>> heard;  // the oldest first

}  // namespace

Sound::Sound(std::shared_ptr<const AudioClip> clip, double delay) : clip_(std::move(clip)), delay_(std::max(delay, 0.0)) {}

Sound::~Sound() { letGo(); }

void Sound::advance(double seconds, float pitch, bool loop) {
  const auto waited = std::min(delay_, seconds);
  delay_ = delay_ - waited < kTolerance ? 0 : delay_ - waited;
  position_ += (seconds - waited) * pitch;
  if (position_ < clip_->length() - kTolerance) return;
  if (loop && clip_->length() > 0)
    position_ = std::fmod(position_, clip_->length());
  else
    over_ = true;
}

void Sound::hear(const Hearing& hearing) {
  if (delay_ > 0 || over_) return;
  if (voice_ != AudioOutput::kNone) {
    if (hearing != hearing_) Audio::output().change(voice_, hearing);
  } else if (!begun_ || hearing.loop) {
    // From its very beginning at first, since an attack without its first moment clicks.
    const double from = begun_ ? position_ : 0;
    voice_ = Audio::output().start(clip_, from, hearing);
    if (voice_ == AudioOutput::kNone && silenceOldest()) voice_ = Audio::output().start(clip_, from, hearing);
    if (voice_ != AudioOutput::kNone) heard->emplace(voice_, this);
    begun_ = true;
  }
  hearing_ = hearing;
}

// Out of voices, what plays only once and began longest ago is missed the least. Its state runs on.
bool Sound::silenceOldest() {
  const auto oldest = std::find_if(heard->begin(), heard->end(), [](auto& entry) { return !entry.second->hearing_.loop; });
  if (oldest == heard->end()) return false;
  auto* sound = oldest->second;
  Audio::output().stop(sound->voice_);
  sound->voice_ = AudioOutput::kNone;
  heard->erase(oldest);
  return true;
}

void Sound::loseVoices() {
  for (auto& [voice, sound] : *heard) sound->voice_ = AudioOutput::kNone;
  heard->clear();
}

void Sound::letGo() {
  if (voice_ == AudioOutput::kNone || !heard->erase(voice_)) return;
  const bool endsByItself = !hearing_.loop && (clip_->length() - position_) / hearing_.pitch < kAlmostOver;
  if (endsByItself)
    Audio::output().finish(voice_);
  else
    Audio::output().stop(voice_);
}

}  // namespace engine
