#pragma once

#include "game/story/BaseUnit.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

// Removes an object that the story has put into the house.
class DespawnObjectStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    Object = valueInput<Ref<SceneObject>>("Object");
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    StoryTimeManager::Instance->DespawnObject(Object(flow));
    return OnComplete;
  }
  ValueInput<Ref<SceneObject>> Object;
};

}  // namespace nibbets
