#pragma once

#include "game/creatures/Animal.h"
#include "game/story/BaseDoUntilUnit.h"

namespace nibbets {

// Bodies follow nothing any more. It is still here for old graphs, which go on as if it had been done.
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
