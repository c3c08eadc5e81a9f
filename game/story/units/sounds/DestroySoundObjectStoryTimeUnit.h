#pragma once

#include "game/backbone/sounds/SoundObject.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// Ends a sound that the story has begun, if it is still playing.
class DestroySoundObjectStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    Sound = valueInput<Ref<SoundObject>>("Sound Object");
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    if (const auto sound = Sound(flow)) sound->Stop();
    return OnComplete;
  }
  ValueInput<Ref<SoundObject>> Sound;
};

}  // namespace nibbets
