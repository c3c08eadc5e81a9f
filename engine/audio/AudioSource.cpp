/*
 * Runs one main sound and any number of one-shots for a component. Starting a sound registers the
 * source with Audio, which then calls advance() to move time and drop finished sounds, and hear()
 * to pass on the present volume, pan and pitch. Both use the same lower bound for the pitch, so
 * that the engine's clock and the output keep the same speed.
 */
#include "engine/audio/AudioSource.h"

#include <algorithm>
#include <glm/glm.hpp>

#include "engine/audio/Audio.h"
#include "engine/audio/Listener.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

// A pitch of zero or below is raised to this, so that time still moves forward.
constexpr float kLowestPitch = 0.01f;
constexpr float kWidestPan = 0.7f;  // less than 1: a sound from one side only is unpleasant in headphones

}  // namespace

AudioSource::~AudioSource() { Audio::forget(*this); }

void AudioSource::playDelayed(float seconds) {
  // Comes before the check, so that the old sound ends even if no new one can start.
  sound_.reset();
  if (!clip || !isActive()) return;
  sound_ = std::make_unique<Sound>(clip, seconds);
  Audio::follow(*this);
}

void AudioSource::playOneShot(std::shared_ptr<AudioClip> once) {
  if (!once || !isActive()) return;
  oneShots_.push_back(std::make_unique<Sound>(std::move(once), 0));
  Audio::follow(*this);
}

void AudioSource::stop() {
  sound_.reset();
  oneShots_.clear();
}

// After a change of clip the old sound no longer counts, even before hear() drops it.
bool AudioSource::isPlaying() const { return (sound_ && sound_->clip() == clip.get()) || !oneShots_.empty(); }

void AudioSource::onEnabled() {
  if (playOnWake) play();
}

void AudioSource::onDisabled() { stop(); }

void AudioSource::advance(double seconds) {
  const auto speed = std::max(pitch, kLowestPitch);
  if (sound_) sound_->advance(seconds, speed, loop);
  for (auto& sound : oneShots_) sound->advance(seconds, speed, false);
  if (sound_ && sound_->isOver()) sound_.reset();
  std::erase_if(oneShots_, [](auto& sound) { return sound->isOver(); });
}

void AudioSource::hear() {
  if (sound_ && sound_->clip() != clip.get()) sound_.reset();
  auto now = hearing();
  // The one-shots are served while now.loop still has its default, false; only the main sound may
  // loop.
  for (auto& sound : oneShots_) sound->hear(now);
  now.loop = loop;
  if (sound_) sound_->hear(now);
}

Hearing AudioSource::hearing() const {
  Hearing now;
  now.pitch = std::max(pitch, kLowestPitch);
  now.volume = std::max(volume, 0.0f) * Listener::volume() * (group ? group->gain() : 1);
  const auto blend = std::clamp(spatialBlend, 0.0f, 1.0f);
  // Without blend the place has no influence, and the pan stays 0.
  if (blend == 0) return now;
  const auto way = transform->position() - Listener::position();
  // Beyond maxDistance the volume stays as it is at that distance, and a curve below 0 counts as
  // silence.
  const auto near = rolloff.keys().empty() ? 1 : std::max(rolloff.at(std::min(glm::length(way), maxDistance)), 0.0f);
  // With a blend of 0.5 and a rolloff of 0.2 the factor is 0.6.
  now.volume *= glm::mix(1.0f, near, blend);
  // Only the x axis counts: 5 units to the right at a reach of 10 and full blend give 0.7 * 0.5 =
  // 0.35.
  now.pan = blend * kWidestPan * std::clamp(way.x / Listener::reach(), -1.0f, 1.0f);
  return now;
}

void AudioSource::describe(Type<AudioSource>& type) {
  type.field("clip", &AudioSource::clip)
      .field("group", &AudioSource::group)
      .field("loop", &AudioSource::loop)
      .field("playOnWake", &AudioSource::playOnWake)
      .field("pitch", &AudioSource::pitch)
      .field("volume", &AudioSource::volume)
      .field("spatialBlend", &AudioSource::spatialBlend)
      .field("maxDistance", &AudioSource::maxDistance)
      .field("rolloff", &AudioSource::rolloff)
      .method("play", &AudioSource::play)
      .method("stop", &AudioSource::stop);
}

}  // namespace engine
