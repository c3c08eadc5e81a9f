#pragma once

#include "game/story/units/sounds/ChangeSoundUnit.h"

namespace nibbets {

// A sound glides from one pitch to another, both in semitones above its own.
class ChangePitchStoryTimeUnit : public ChangeSoundUnit {
 public:
  void define() override {
    ChangeSoundUnit::define();
    DefineChange("Start Position", "Target Position");
  }

 private:
  static float PitchOf(float semitones) { return std::pow(1.05946f, semitones); }

  void Begin(Flow& flow) override {
    SoundManager::Instance->ChangePitch(Sound(flow), PitchOf(Start(flow)), PitchOf(Target(flow)), CurveInput(flow), Seconds(flow), WhenComplete(),
                                        WhenProgressing());
  }
};

}  // namespace nibbets
