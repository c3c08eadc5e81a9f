#pragma once

#include "engine/motion/Animator.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// Starts an object's `Animator`, or stops it where it is.
class PlayAnimatorStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    AnimatorInput = valueInput<Ref<Animator>>("Door open amount");  // a misleading name, but existing graphs use it
    Active = valueInput<bool>("Animation active", true);
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    AnimatorInput(flow)->setEnabled(Active(flow));
    return OnComplete;
  }
  ValueInput<Ref<Animator>> AnimatorInput;
  ValueInput<bool> Active;
};

}  // namespace nibbets
