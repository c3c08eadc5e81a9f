#pragma once

#include "game/backbone/sounds/SoundManager.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// Plays a sound to its end. If the sound cannot be played now, the story goes on at once.
class PlaySoundOnce : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    Sound = valueInput<SoundItem>("Sound");
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    auto sound = Sound(flow);
    return SoundManager::Play(&sound, false, {}, SoundManager::kNoBeat, true, WhenComplete()) ? nullptr : OnComplete;
  }
  ValueInput<SoundItem> Sound;
};

}  // namespace nibbets
