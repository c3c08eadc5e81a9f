#pragma once

#include "game/backbone/sounds/SoundManager.h"
#include "game/story/BaseProgressUnit.h"

namespace nibbets {

// Base of the units that change a sound while it plays. If the sound ends earlier, the story still goes on.
class ChangeSoundUnit : public BaseProgressUnit {
 public:
  void define() override {
    BaseProgressUnit::define();
    Sound = valueInput<Ref<SoundObject>>("Sound Object");
    Seconds = valueInput<float>("Time", 1);
  }

 protected:
  void DefineChange(const std::string& start, const std::string& target) {
    Start = valueInput<float>(start, 0);
    Target = valueInput<float>(target, 1);
    CurveInput = valueInput<Curve>("Curve", Curve::smooth(0, 0, 1, 1));
  }

  ValueInput<Ref<SoundObject>> Sound;
  ValueInput<float> Seconds, Start, Target;
  ValueInput<Curve> CurveInput;
};

}  // namespace nibbets
