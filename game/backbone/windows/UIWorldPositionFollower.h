#pragma once

#include "framework/Prelude.h"
#include "game/backbone/touches/IDraggable.h"

namespace nibbets {

// An interface element that follows something in the scene. `SetFollow` makes the nearest finger drag the element, so
// that the finger does nothing else; only the followed thing moves it.
class UIWorldPositionFollower : public Component, public IDraggable {
 public:
  Ref<Transform> followTarget;

  void SetFollow(Ref<Transform> target);
  void StopFollow() { destroy(Ref<SceneObject>(object)); }

  void onFrame() override;
  bool IsInterruptible(bool) override { return false; }
  void OnDragStart(glm::vec3) override {}
  void OnDragContinue(glm::vec3, TouchPhase) override {}
  void OnDragEnd(glm::vec3) override {}
  void OnDragCanceled(glm::vec3) override {}
  Transform* GetTransform() override { return transform; }
  int GetPriority() override { return 50; }
};

}  // namespace nibbets
