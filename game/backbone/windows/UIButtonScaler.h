#pragma once

#include "engine/motion/Tween.h"
#include "engine/types/BoundEvent.h"
#include "engine/ui/PointerEvent.h"
#include "framework/Prelude.h"

namespace nibbets {

// Shrinks a button while it is pressed and lets it spring back. Some buttons also pulse while they are not touched.
class UIButtonScaler : public Component, public PointerDownHandler, public PointerUpHandler, public AttentionHandler {
 public:
  BoundEvent<int> OnAnimateIn;   // when pressed
  BoundEvent<int> OnAnimateOut;  // after it has sprung back
  Ref<Transform> activeTransform;
  float ScaleTime = 0.15f;
  float ScaleMin = 0.8f;
  float ScaleMax = 1;
  bool separate = false;  // uses `ScaleMinVec` and `ScaleMaxVec`, with a scale for each axis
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
