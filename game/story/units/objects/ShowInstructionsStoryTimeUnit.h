/*
 * Hands a picture and a time to `StoryTimeManager` and lets the story wait until the manager
 * reports back.
 */
#pragma once

#include "engine/draw/Sprite.h"
#include "game/story/BaseUnit.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

// A card shows what the player can do now.
class ShowInstructionsStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    Seconds = valueInput<float>("Time", 5);
    Image = valueInput<std::shared_ptr<Sprite>>("Image");
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    StoryTimeManager::Instance->ShowInstructions(Seconds(flow), Image(flow), WhenComplete());
    // The flow stops here and goes on through the callback; returning `OnComplete` would not wait
    // for the card.
    return nullptr;
  }
  ValueInput<float> Seconds;
  ValueInput<std::shared_ptr<Sprite>> Image;
};

}  // namespace nibbets
