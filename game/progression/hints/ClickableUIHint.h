#pragma once

#include "engine/motion/Tween.h"
#include "framework/Prelude.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/touches/IClickable.h"

namespace nibbets {

// The marker at the edge of the picture for a hint that is out of sight. A tap moves the camera to the hint.
class ClickableUIHint : public Component, public IClickable {
 public:
  Ref<Transform> activeTransform;  // shrinks while it is pressed; if not set, the marker itself
  float ScaleTime = 0.15f;
  float ScaleMin = 0.85f, ScaleMax = 1;
  bool separate = false;  // true: `ScaleMinVec` and `ScaleMaxVec` are used instead of `ScaleMin` and `ScaleMax`
  glm::vec3 ScaleMinVec{0.85f, 0.85f, 1}, ScaleMaxVec{1, 1, 1};
  glm::vec3 scrollToPos{0};
  Ref<Transform> scrollToTransform;
  SoundItem clickSound;

  void Init(Ref<Transform> place) { scrollToTransform = place; }
  void Init(glm::vec3 place) { scrollToPos = place; }

  void OnClickStart(glm::vec3 touchPos) override;
  void OnClickContinue(glm::vec3) override {}
  void OnClickEnd(glm::vec3 touchPos) override;
  void OnClickCanceled(glm::vec3) override { ScaleTo(Released()); }
  Transform* GetTransform() override { return transform; }
  int GetPriority() override { return 45; }

  void onCreated() override;
  static void describe(Type<ClickableUIHint>& type);

 private:
  glm::vec3 Released() const { return separate ? ScaleMaxVec : glm::vec3(ScaleMax); }
  glm::vec3 Pressed() const { return separate ? ScaleMinVec : glm::vec3(ScaleMin); }
  void ScaleTo(glm::vec3 scale);

  Tween activeTween;
};

}  // namespace nibbets
