#pragma once

#include "game/creatures/Animal.h"
#include "game/story/BaseUnit.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

// Ends the story: releases its creatures, gives the house back to the player, and drops the story's rewards.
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
