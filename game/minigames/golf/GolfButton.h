#pragma once

#include <set>

#include "engine/motion/Tween.h"
#include "engine/ui/PointerEvent.h"
#include "framework/Prelude.h"
#include "game/minigames/golf/InteractableColor.h"

namespace nibbets::Golf {

// A large button at the edge of the screen, which moves all parts of the level in its colour.
class GolfButton : public Component, public PointerDownHandler, public PointerUpHandler, public AttentionHandler {
 public:
  InteractableColor color = InteractableColor::NONE;

  void onCreated() override;
  void onDisabled() override { LetGo(); }
  void onPointerDown(const PointerEvent&) override;
  void onPointerUp(const PointerEvent&) override;
  void onPressLost() override { LetGo(); }  // for example when a window opens over the button
  static void describe(Type<GolfButton>& type) { type.field("color", &GolfButton::color); }

 private:
  static bool HasHeldForLong(int finger);
  void LetGo();  // of all fingers
  void Release();
  void ScaleFace(float scale);

  Ref<Transform> child;  // the button's picture
  Tween activeTween;
  std::set<int> fingers;  // those that hold the button
};

}  // namespace nibbets::Golf
