#include "game/minigames/golf/GolfButton.h"

#include "engine/motion/TweenMaker.h"
#include "game/minigames/golf/InteractablesHandler.h"

namespace nibbets::Golf {
namespace {

constexpr float kPressed = 0.85f, kScaleTime = 0.15f;

}  // namespace

void GolfButton::onCreated() { child = transform->child(0); }

// The button is held until the last finger on it is lifted; further fingers do not press it again.
void GolfButton::onPointerDown(const PointerEvent&) {
  ++fingers;
  if (fingers > 1) return;
  InteractablesHandler::Instance->CallEventDown(color);
  ScaleFace(kPressed);
}

void GolfButton::LetGo() {
  if (fingers == 0) return;
  --fingers;
  if (fingers > 0) return;
  if (InteractablesHandler::Instance) InteractablesHandler::Instance->CallEventUp(color);
  if (child) ScaleFace(1);
}

void GolfButton::ScaleFace(float scale) {
  activeTween.cancel();
  activeTween = tween(child->object).scaleTo(scale, kScaleTime).ease(Ease::OutBack);
}

}  // namespace nibbets::Golf
