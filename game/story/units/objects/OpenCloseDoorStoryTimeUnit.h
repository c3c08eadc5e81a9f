#pragma once

#include "game/furniture/machines/AnimatedDoor.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// Opens a door, closes it, or leaves it ajar. If something else moves the door meanwhile, the story does not go on from here.
class OpenCloseDoorStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    Amount = valueInput<float>("Door open amount", 0);
    Door = valueInput<Ref<SceneObject>>("Door");
    Seconds = valueInput<float>("Time", 1);
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    const auto door = Door(flow)->get<AnimatedDoor>();
    door->object->setActive(true);
    door->AnimateDoor(Amount(flow), Seconds(flow), WhenComplete());
    return nullptr;
  }
  ValueInput<float> Amount, Seconds;
  ValueInput<Ref<SceneObject>> Door;
};

}  // namespace nibbets
