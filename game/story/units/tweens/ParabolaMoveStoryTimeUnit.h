/*
 * Passes a target, a height and a time to `StoryTimeManager`, which moves the object and reports
 * progress and end through callbacks.
 */
#pragma once

#include "game/story/BaseProgressUnit.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

// Lets an object hop from its present place to another one.
class ParabolaMoveStoryTimeUnit : public BaseProgressUnit {
 public:
  void define() override {
    BaseProgressUnit::define();
    Object = valueInput<Ref<Transform>>("Object");
    Seconds = valueInput<float>("Time", 1);
    // Unlike the units built on `FromToUnit`, this one has no start input and no curve.
    TargetPosition = valueInput<glm::vec3>("Target Position", glm::vec3(0));
    Height = valueInput<float>("Height", 1);
  }

 private:
  void Begin(Flow& flow) override {
    StoryTimeManager::Instance->ParabolaMove(Object(flow), TargetPosition(flow), Height(flow), Seconds(flow), WhenComplete(), WhenProgressing());
  }
  ValueInput<Ref<Transform>> Object;
  ValueInput<float> Seconds, Height;
  ValueInput<glm::vec3> TargetPosition;
};

}  // namespace nibbets
