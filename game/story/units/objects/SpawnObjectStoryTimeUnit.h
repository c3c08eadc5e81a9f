/*
 * Lets `StoryTimeManager` create the object from the inputs, switches it on or off, and hands it
 * to later units, all in one step without waiting.
 */
#pragma once

#include "game/story/BaseUnit.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

// Puts an object into the house, which is removed when the story ends.
class SpawnObjectStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    Original = valueInput<Ref<SceneObject>>("Object");
    Position = valueInput<glm::vec3>("Position", glm::vec3(0));
    Rotation = valueInput<glm::vec3>("Rotation", glm::vec3(0));
    // The neutral scale is 1, not 0 as for the other two: with 0 the object would have no size.
    Scale = valueInput<glm::vec3>("Scale", glm::vec3(1));
    Active = valueInput<bool>("Is Active", true);
    Spawned = valueOutput<Ref<SceneObject>>("Spawned");
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    const auto spawned = StoryTimeManager::Instance->SpawnObject(Original(flow), Position(flow), Rotation(flow), Scale(flow));
    spawned->setActive(Active(flow));
    // Set before the flow goes on, so that the next unit can already read it.
    Spawned.set(flow, spawned);
    return OnComplete;
  }
  ValueInput<Ref<SceneObject>> Original;
  ValueInput<glm::vec3> Position, Rotation, Scale;
  ValueInput<bool> Active;
  ValueOutput<Ref<SceneObject>> Spawned;
};

}  // namespace nibbets
