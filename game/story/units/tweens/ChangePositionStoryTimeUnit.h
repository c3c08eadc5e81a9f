#pragma once

#include "game/story/BaseProgressUnit.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

// Moves something from one place to another.
class ChangePositionStoryTimeUnit : public BaseProgressUnit {
 public:
  void define() override {
    BaseProgressUnit::define();
    Object = valueInput<Ref<Transform>>("Object");
    Seconds = valueInput<float>("Time", 1);
    StartPosition = valueInput<glm::vec3>("Start Position", glm::vec3(0));
    TargetPosition = valueInput<glm::vec3>("Target Position", glm::vec3(0));
    CurveInput = valueInput<Curve>("Curve", Curve::smooth(0, 0, 1, 1));
  }

 private:
  void Begin(Flow& flow) override {
    StoryTimeManager::Instance->ChangePosition(Object(flow), StartPosition(flow), TargetPosition(flow), CurveInput(flow), Seconds(flow), WhenComplete(),
                                               WhenProgressing());
  }
  ValueInput<Ref<Transform>> Object;
  ValueInput<float> Seconds;
  ValueInput<glm::vec3> StartPosition, TargetPosition;
  ValueInput<Curve> CurveInput;
};

}  // namespace nibbets
