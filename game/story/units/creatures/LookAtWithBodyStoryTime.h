#pragma once

#include "game/creatures/Animal.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// Does nothing: creatures no longer turn their bodies towards places. Kept so that old graphs still run.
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
