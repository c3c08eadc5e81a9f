/*
 * Reads the emoticon and the seconds from the graph and hands them to the creature, along with the
 * callback that continues the story.
 */
#pragma once

#include "game/creatures/Animal.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// A creature thinks of something, and shows it in a bubble.
class ShowDialogBubbleStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    AnimalInput = valueInput<Ref<Animal>>("Animal");
    Seconds = valueInput<float>("Time", 1);
    Emoticon = valueInput<EmoticonItem>("Emoticon Item");
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    AnimalInput(flow)->ShowBubble(Emoticon(flow), Seconds(flow), WhenComplete());
    // Returning OnComplete here would let the story go on at once, without waiting for the
    // callback.
    return nullptr;
  }
  ValueInput<Ref<Animal>> AnimalInput;
  ValueInput<float> Seconds;
  ValueInput<EmoticonItem> Emoticon;
};

}  // namespace nibbets
