#pragma once

#include "game/creatures/Animal.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// Bodies turn to nothing any more. It is still here for old graphs, which go on as if it had been done.
class LookAtWithBodyStoryTime : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    valueInput<Ref<Animal>>("Animal");
    valueInput<glm::vec3>("Position");
  }

 private:
  const ControlOutput* Enter(Flow&) override { return OnComplete; }
};

}  // namespace nibbets
