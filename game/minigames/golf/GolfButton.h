#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/PointerEvent.h"
#include "framework/Prelude.h"
#include "game/minigames/golf/InteractableColor.h"

namespace nibbets::Golf {

// A large button at the edge of the screen. While it is held, all parts of its colour are at work.
class GolfButton : public Component, public PointerDownHandler, public PointerUpHandler, public AttentionHandler {
 public:
  InteractableColor color = InteractableColor::NONE;

  void onCreated() override;
  void onDisabled() override { LetGo(); }
  void onPointerDown(const PointerEvent&) override;
  void onPointerUp(const PointerEvent&) override { LetGo(); }
  void onPressLost() override { LetGo(); }  // a window has opened
  static void describe(Type<GolfButton>& type) { type.field("color", &GolfButton::color); }

 private:
  void LetGo();
  void ScaleFace(float scale);

  Ref<Transform> child;  // its face
  Tween activeTween;
  int fingers = 0;
};

}  // namespace nibbets::Golf
