/*
 * Gathers the transforms of the target objects and switches the camera to that group. The flow
 * goes on at once through OnComplete, without waiting for the camera.
 */
#pragma once

#include "game/backbone/camera/CameraController.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// The camera keeps several things in the picture.
class CameraFollowGroupStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    TargetGroup = valueInput<std::vector<Ref<SceneObject>>>("Target Group");
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    // The group is built on entry, so objects that join the input list later are not in it.
    CameraController::Transforms group;
    for (auto& object : TargetGroup(flow)) group.push_back(object->transform);
    CameraController::Instance->SwapToSTGroupCam(group, true);
    return OnComplete;
  }
  ValueInput<std::vector<Ref<SceneObject>>> TargetGroup;
};

}  // namespace nibbets
