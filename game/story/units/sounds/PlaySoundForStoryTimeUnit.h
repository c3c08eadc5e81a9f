/*
 * Hands a sound and a time to `SoundManager`, whose callbacks report the progress and the end.
 */
#pragma once

#include "game/backbone/sounds/SoundManager.h"
#include "game/story/BaseProgressUnit.h"

namespace nibbets {

// Repeats a sound for some seconds.
class PlaySoundForStoryTimeUnit : public BaseProgressUnit {
 public:
  void define() override {
    BaseProgressUnit::define();
    Sound = valueInput<SoundItem>("Sound");
    Seconds = valueInput<float>("Time", 1);
    Mono = valueInput<bool>("use mono", true);
  }

 private:
  void Begin(Flow& flow) override {
    // A local copy, because the manager takes a pointer; it is gone when `Begin` returns.
    auto sound = Sound(flow);
    SoundManager::Instance->PlaySoundFor(&sound, Seconds(flow), WhenComplete(), WhenProgressing(), {}, Mono(flow));
  }
  ValueInput<SoundItem> Sound;
  ValueInput<float> Seconds;
  ValueInput<bool> Mono;
};

}  // namespace nibbets
