/*
 * Keeps a shared count of presses inside the object's rectangle, and gives buttons a fixed size in
 * portrait.
 */
#include "tools/qa/ActionButton.h"

#include "engine/input/Input.h"
#include "engine/input/Screen.h"

namespace nibbets {

void ActionButton::onFrame() {
  if (!Input::isPointerPressed()) return;
  // Presses inside, inside, outside, inside give 1, 2, 0, 1.
  actions_couted = UiRect::of(object)->contains(Input::pointerPosition()) ? *actions_couted + 1 : 0;
}

void ButtonResize::onEnabled() {
  if (Screen::isPortrait()) UiRect::of(object)->setSize({125, 40});
}

}  // namespace nibbets
