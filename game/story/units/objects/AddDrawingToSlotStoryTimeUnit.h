#pragma once

#include "game/story/BaseUnit.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

// Hangs a drawing that the player has given for the story into a frame of the house.
class AddDrawingToSlotStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    PictureIndex = valueInput<int>("Picture Index", 0);
    SlotIndex = valueInput<int>("Slot Index", 0);
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    StoryTimeManager::Instance->AddDrawingToSlot(PictureIndex(flow), SlotIndex(flow));
    return OnComplete;
  }
  ValueInput<int> PictureIndex, SlotIndex;
};

}  // namespace nibbets
