#pragma once

#include "engine/motion/Tween.h"
#include "engine/types/BoundEvent.h"
#include "engine/ui/PointerEvent.h"
#include "framework/Prelude.h"

namespace nibbets {

// Lets a button give way under the finger and spring back; some also pulse while nobody touches them.
class UIButtonScaler : public Component, public PointerDownHandler, public PointerUpHandler, public AttentionHandler {
 public:
  BoundEvent<int> OnAnimateIn;   // pressed
  BoundEvent<int> OnAnimateOut;  // sprung back
  Ref<Transform> activeTransform;
  float ScaleTime = 0.15f;
  float ScaleMin = 0.8f;
  float ScaleMax = 1;
  bool separate = false;  // the axes have their own scales
  glm::vec3 ScaleMinVec{0.85f, 0.85f, 1};
  glm::vec3 ScaleMaxVec{1, 1, 1};
  bool idleAnimationEnabled = false;
  float idleAnimationTime = 0.7f;
  float idleScaleMin = 0.9f;
  int indexForEvent = -1;
  bool clickAnimationEnabled = true;

  void onPointerDown(const PointerEvent& event) override;
  void onPointerUp(const PointerEvent& event) override;
  void onPressLost() override;
  void onDisabled() override;
  void EnableScaling(bool enable);
  void StartIdleAnimation();
  void DisableIdleAnimation();
  void CancelActiveTween(bool resetScale);
  void SetIndex(int index) { indexForEvent = index; }

  void onCreated() override;
  static void describe(Type<UIButtonScaler>& type);

 private:
  glm::vec3 Minimum() const { return separate ? ScaleMinVec : glm::vec3(ScaleMin); }
  glm::vec3 Maximum() const { return separate ? ScaleMaxVec : glm::vec3(ScaleMax); }
  Tween activeTween;
  bool isPressed = false;
};

}  // namespace nibbets
