#pragma once

#include "engine/navigation/NavObstacle.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// Decides whether an object is an obstacle for creatures, or can be walked through.
class EnableNavMeshObstacleStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    Object = valueInput<Ref<SceneObject>>("Object");
    Enable = valueInput<bool>("Enable", true);
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    for (auto& obstacle : Object(flow)->getAllInChildren<NavObstacle>()) obstacle->setEnabled(Enable(flow));
    return OnComplete;
  }
  ValueInput<Ref<SceneObject>> Object;
  ValueInput<bool> Enable;
};

}  // namespace nibbets
