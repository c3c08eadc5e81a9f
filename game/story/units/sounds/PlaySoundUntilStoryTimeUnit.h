/*
 * Starts a looping sound in `Begin` and ends it in `End`, in the way that was chosen at the start.
 * The playing sound is kept in a member and is also listed in `StoryTimeManager` while it runs. A
 * fade or a stop on the beat takes time, so there a callback continues the story; in the other
 * cases it goes on at once.
 */
#pragma once

#include "engine/draw/Camera.h"
#include "framework/Lists.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/story/BaseDoUntilUnit.h"
#include "game/story/SoundStopType.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

// Repeats a sound until the story ends it: at once, by fading it out, or on the next beat.
class PlaySoundUntilStoryTimeUnit : public BaseDoUntilUnit {
 public:
  void define() override {
    BaseDoUntilUnit::define();
    Sound = valueInput<SoundItem>("Sound");
    StopType = valueInput<SoundStopType>("Stop Type", SoundStopType::Instant);
    BPM = valueInput<int>("BPM", kNoBeat);
    CurveInput = valueInput<Curve>("Curve", Curve::smooth(0, 0, 1, 1));
    FadeTime = valueInput<float>("fade time", -1);
    Mono = valueInput<bool>("use mono", true);
  }

 private:
  static constexpr int kNoBeat = -1;

  void Begin(Flow& flow) override {
    auto sound = Sound(flow);
    // Read now and kept in members, because `End` gets no flow to read inputs from.
    type = StopType(flow);
    time = FadeTime(flow);
    curve = CurveInput(flow);
    const int beat = BPM(flow);
    if (type == SoundStopType::BPMStop && beat <= 0) type = SoundStopType::Instant;  // without a tempo no beat ever comes
    // `playedSound` is not set in this case, so a unit that holds no sound goes straight on in
    // `End`.
    if (!sound.Clip()) return Log::error(sound.name + " is missing the sound clip!");
    playedSound = SoundManager::Play(Camera::main()->transform, &sound, true, sound.group, static_cast<float>(beat), Mono(flow));
    StoryTimeManager::Instance->storyTimeSounds.push_back(playedSound);
  }

  const ControlOutput* End() override {
    if (!playedSound) return OnComplete;
    std::erase(StoryTimeManager::Instance->storyTimeSounds, playedSound);
    // Emptying the member first makes a second `End` find no sound and return at once.
    const auto ending = std::exchange(playedSound, {});
    switch (type) {
      case SoundStopType::FadeOut: ending->FadeStop(time, curve, WhenComplete()); return nullptr;
      case SoundStopType::BPMStop: ending->BPMStop(WhenComplete()); return nullptr;
      case SoundStopType::Instant: ending->Stop();
    }
    return OnComplete;
  }

  ValueInput<SoundItem> Sound;
  ValueInput<SoundStopType> StopType;
  ValueInput<int> BPM;
  ValueInput<Curve> CurveInput;
  ValueInput<float> FadeTime;
  ValueInput<bool> Mono;

  Ref<SoundObject> playedSound;
  SoundStopType type = SoundStopType::Instant;
  float time = 0;
  Curve curve;
};

}  // namespace nibbets
