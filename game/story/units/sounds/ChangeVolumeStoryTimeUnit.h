/*
 * Passes the inputs of `ChangeSoundUnit` on to `SoundManager`, which reports progress and end
 * through callbacks.
 */
#pragma once

#include "game/story/units/sounds/ChangeSoundUnit.h"

namespace nibbets {

// A sound becomes louder or softer.
class ChangeVolumeStoryTimeUnit : public ChangeSoundUnit {
 public:
  void define() override {
    ChangeSoundUnit::define();
    // With untouched inputs the volume goes from 0 to 1.
    DefineChange("Start Volume", "Target Volume");
  }

 private:
  void Begin(Flow& flow) override {
    SoundManager::Instance->ChangeVolume(Sound(flow), Start(flow), Target(flow), CurveInput(flow), Seconds(flow), WhenComplete(), WhenProgressing());
  }
};

}  // namespace nibbets
