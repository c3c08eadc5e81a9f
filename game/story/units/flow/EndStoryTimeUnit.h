#pragma once

#include "game/creatures/Animal.h"
#include "game/story/BaseUnit.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

// The end: the cast is let go, the house is the player's again, and the story leaves what it brings.
class EndStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    Animals = valueInput<std::vector<Ref<Animal>>>("Animals");
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    StoryTimeManager::Instance->EndStoryTime(Animals(flow));
    return OnComplete;
  }
  ValueInput<std::vector<Ref<Animal>>> Animals;
};

}  // namespace nibbets
