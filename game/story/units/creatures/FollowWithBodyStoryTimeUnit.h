#pragma once

#include "game/creatures/Animal.h"
#include "game/story/BaseDoUntilUnit.h"

namespace nibbets {

// Does nothing: creatures no longer turn their bodies after objects. Kept so that old graphs still run.
class FollowWithBodyStoryTimeUnit : public BaseDoUntilUnit {
 public:
  void define() override {
    BaseDoUntilUnit::define();
    valueInput<Ref<Animal>>("Animal");
    valueInput<Ref<SceneObject>>("Object to Follow");
  }

 private:
  void Begin(Flow&) override {}
};

}  // namespace nibbets
