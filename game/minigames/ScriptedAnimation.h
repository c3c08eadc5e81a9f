#pragma once

#include "engine/ui/UiRect.h"
#include "framework/Prelude.h"

namespace nibbets {

// A hand that shows how to swipe: it slides up to one marker, then from the middle down to another, and disappears.
class ScriptedAnimation : public Component {
 public:
  enum class AnimationType { none = 0, slide_up = 1, dissapear = 2, appear = 3 };
  AnimationType animation_type = AnimationType::none, next_animation = AnimationType::none;
  Ref<SceneObject> hintHand, hintArrows;
  Ref<UiRect> hintTopPos, hintMidPos, hintBottomPos;
  float dissapear_speed = 1, appear_speed = 1;  // change of the scale in a second

  void SetAnimation(AnimationType animation, AnimationType next);
  void onStarted() override { scale = transform->localScale().x; }
  void onFrame() override;
  static void describe(Type<ScriptedAnimation>& type);

 private:
  void Slide();
  void Disappear();
  void Appear();
  void GoToMiddle() { UiRect::of(hintHand.get())->setAnchoredPosition(hintMidPos->anchoredPosition()); }

  float scale = 1;
  bool beenHere = false;  // the hand has reached the upper marker
  bool dissapear_expanded = false;
};

}  // namespace nibbets
