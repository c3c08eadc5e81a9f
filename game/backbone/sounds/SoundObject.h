#pragma once

#include "engine/audio/AudioSource.h"
#include "game/backbone/sounds/DestroySelf.h"
#include "game/backbone/sounds/SoundItem.h"

namespace nibbets {

// One sound that is being played. The object destroys itself when the sound is over; a looping sound plays until it is
// stopped.
class SoundObject : public Component {
 public:
  using Callback = std::function<void()>;

  Ref<AudioSource> source;
  Ref<DestroySelf> destroy;

  float pitch() const { return source->pitch; }
  void setPitch(float pitch) { source->pitch = pitch; }
  float volume() const { return source->volume; }
  void setVolume(float volume) { source->volume = volume; }

  void Load(SoundItem* item, bool loop, bool mono, Callback onStop);
  void PlayLoaded(float bpm);
  void PlayLoadedDelayed(float delay, float bpm);
  void Play(SoundItem* item, bool loop, float bpm, bool mono, Callback onStop);
  void Stop();  // does not call `onStop`
  Ref<AudioSource> GetAudioSource() const { return source; }
  void FadeStop(float time, const Curve& curve, Callback onEnd);
  // Stops the sound at the next beat.
  void BPMStop(Callback onStop);

  static void describe(Type<SoundObject>& type) { type.field("source", &SoundObject::source).field("destroy", &SoundObject::destroy); }

 private:
  void TellStopped();
  Routine Beat(float bpm);
  Routine Fade(float time, Curve curve, Callback onEnd);

  Callback onStop;
  bool stopBpm = false;
};

}  // namespace nibbets
