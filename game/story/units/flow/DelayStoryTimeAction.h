/*
 * Leaves the waiting to the story manager and gives it the rest of the story as a callback.
 */
#pragma once

#include "game/story/BaseUnit.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

// Waits for some seconds.
class DelayStoryTimeAction : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    Seconds = valueInput<float>("Time", 1);
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    StoryTimeManager::Instance->DelayedInvoke(Seconds(flow), WhenComplete());
    // The flow stops here until the manager invokes the callback.
    return nullptr;
  }
  ValueInput<float> Seconds;
};

}  // namespace nibbets
