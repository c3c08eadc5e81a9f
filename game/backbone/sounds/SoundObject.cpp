#include "game/backbone/sounds/SoundObject.h"

#include "game/backbone/sounds/SoundsOfFrame.h"

namespace nibbets {
namespace {
constexpr float kNoBeat = -1;
}

void SoundObject::Load(SoundItem* item, bool loop, bool mono, Callback stopped) {
  source->spatialBlend = mono ? 1 : 0;
  source->clip = item->Clip();
  onStop = std::move(stopped);
  if (loop) source->loop = true;
}

void SoundObject::PlayLoaded(float bpm) { PlayLoadedDelayed(0, bpm); }

// If an equal sound has begun in this frame, only that one is heard. This object still lives as long as its sound
// would, because its owner may wait for `onStop`.
void SoundObject::PlayLoadedDelayed(float delay, float bpm) {
  if (bpm != kNoBeat) start(Beat(bpm));
  const bool canBeDoubled = source->clip && !source->loop && delay <= 0;
  if (!canBeDoubled || SoundsOfFrame::Begin(*source, *source->clip)) source->playDelayed(delay);
  if (!source->loop) destroy->Init(delay + (source->clip ? source->clip->length() : 0), [this] { TellStopped(); });
}

void SoundObject::Play(SoundItem* item, bool loop, float bpm, bool mono, Callback stopped) {
  Load(item, loop, mono, std::move(stopped));
  PlayLoaded(bpm);
}

void SoundObject::Stop() { engine::destroy(Ref<SceneObject>(object)); }

void SoundObject::TellStopped() {
  if (const auto stopped = onStop) stopped();
}

void SoundObject::BPMStop(Callback stopped) {
  onStop = std::move(stopped);
  stopBpm = true;
}

// The authors of the music state the seconds between two beats as `bpm / 60`, not as `60 / bpm`.
Routine SoundObject::Beat(float bpm) {
  do co_await seconds(bpm / 60);
  while (!stopBpm);
  TellStopped();
  Stop();
}

void SoundObject::FadeStop(float time, const Curve& curve, Callback onEnd) {
  if (time > 0) {
    start(Fade(time, curve, std::move(onEnd)));
    return;
  }
  if (onEnd) onEnd();
  Stop();
}

Routine SoundObject::Fade(float time, Curve curve, Callback onEnd) {
  const float from = volume();
  for (float elapsed = 0; elapsed < time; elapsed += Time::delta()) {
    setVolume(glm::mix(from, 0.0f, curve.at(elapsed / time)));
    co_await nextFrame();
  }
  setVolume(0);
  if (onEnd) onEnd();
  Stop();
}

}  // namespace nibbets
