#pragma once

#include "game/backbone/touches/TouchControls.h"
#include "game/creatures/Animal.h"
#include "game/story/BaseUnit.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

// Calls the story's creatures: they end what they are doing, and from then on only do what the story says. Also locks all
// touches in the house until the story has ended.
class SetupAnimalUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    Animals = valueInput<std::vector<Ref<Animal>>>("Animals");
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    TouchControls::Instance->ToggleCameraDrag(false);
    TouchControls::Instance->EnableTouches(false);
    StoryTimeManager::Instance->SetupAnimals(Animals(flow), WhenComplete());
    return nullptr;
  }
  ValueInput<std::vector<Ref<Animal>>> Animals;
};

}  // namespace nibbets
