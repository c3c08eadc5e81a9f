#pragma once

#include "game/creatures/Animal.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// A creature says its line of a dialog, or listens to another creature's line.
class ShowDialogStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    AnimalInput = valueInput<Ref<Animal>>("Animal");
    Seconds = valueInput<float>("Time", 1);
    Towards = valueInput<Direction>("Direction", Direction::Left);
    Line = valueInput<DialogItem>("Dialog Item");
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    AnimalInput(flow)->PlayDialog(Line(flow), Towards(flow), Seconds(flow), WhenComplete());
    return nullptr;
  }
  ValueInput<Ref<Animal>> AnimalInput;
  ValueInput<float> Seconds;
  ValueInput<Direction> Towards;
  ValueInput<DialogItem> Line;
};

}  // namespace nibbets
