#include "engine/audio/Sound.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "engine/audio/Audio.h"
#include "engine/core/Static.h"

namespace engine {
namespace {

constexpr double kTolerance = 1e-6;   // seconds by which a sum of frame times may be off
constexpr double kAlmostOver = 0.15;  // seconds: a sound this close to its end may play out, since the card is a little behind the engine

Static<std::map<AudioOutput::Voice, Sound*>> heard;  // the sounds that have a voice, the oldest first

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
    // A new sound starts at 0 even if some milliseconds have passed: without its first moment an attack clicks.
    const double from = begun_ ? position_ : 0;
    voice_ = Audio::output().start(clip_, from, hearing);
    if (voice_ == AudioOutput::kNone && silenceOldest()) voice_ = Audio::output().start(clip_, from, hearing);
    if (voice_ != AudioOutput::kNone) heard->emplace(voice_, this);
    begun_ = true;
  }
  hearing_ = hearing;
}

// Called when the output has no free voice. Takes the voice of the sound that plays only once and began longest ago,
// since that one is missed the least; the silenced sound still runs to its end in time.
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
