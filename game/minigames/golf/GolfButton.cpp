#include "game/minigames/golf/GolfButton.h"

#include "engine/motion/TweenMaker.h"
#include "game/minigames/golf/InteractablesHandler.h"

namespace nibbets::Golf {
namespace {

constexpr float kPressed = 0.85f, kScaleTime = 0.15f;

}  // namespace

void GolfButton::onCreated() { child = transform->child(0); }

// True for a thumb that holds the tablet at a lower corner, where it lies on a button.
bool GolfButton::HasHeldForLong(int finger) {
  return std::ranges::any_of(Input::touches(), [finger](auto& touch) { return touch.finger == finger && touch.seconds >= Touch::kPause; });
}

// The button is held until the last finger on it is lifted. Further fingers press it again only if all others have held it for long.
void GolfButton::onPointerDown(const PointerEvent& event) {
  if (std::ranges::all_of(fingers, HasHeldForLong)) LetGo();
  const bool wasHeld = !fingers.empty();
  fingers.insert(event.pointer);
  if (wasHeld) return;
  InteractablesHandler::Instance->CallEventDown(color);
  ScaleFace(kPressed);
}

void GolfButton::onPointerUp(const PointerEvent& event) {
  const bool wasHeld = fingers.erase(event.pointer) > 0;
  if (wasHeld && fingers.empty()) Release();
}

void GolfButton::LetGo() {
  if (!std::exchange(fingers, {}).empty()) Release();
}

void GolfButton::Release() {
  if (InteractablesHandler::Instance) InteractablesHandler::Instance->CallEventUp(color);
  if (child) ScaleFace(1);
}

void GolfButton::ScaleFace(float scale) {
  activeTween.cancel();
  activeTween = tween(child->object).scaleTo(scale, kScaleTime).ease(Ease::OutBack);
}

}  // namespace nibbets::Golf
