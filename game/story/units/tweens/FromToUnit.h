#pragma once

#include "game/story/BaseProgressUnit.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

// Base of the units that change an object's position, angles or scale from one value to another.
class FromToUnit : public BaseProgressUnit {
 protected:
  void defineWay(const std::string& quantity) {
    BaseProgressUnit::define();
    Object = valueInput<Ref<Transform>>("Object");
    Seconds = valueInput<float>("Time", 1);
    Start = valueInput<glm::vec3>("Start " + quantity, glm::vec3(0));
    Target = valueInput<glm::vec3>("Target " + quantity, glm::vec3(0));
    CurveInput = valueInput<Curve>("Curve", Curve::smooth(0, 0, 1, 1));
  }

  ValueInput<Ref<Transform>> Object;
  ValueInput<float> Seconds;
  ValueInput<glm::vec3> Start, Target;
  ValueInput<Curve> CurveInput;
};

}  // namespace nibbets
