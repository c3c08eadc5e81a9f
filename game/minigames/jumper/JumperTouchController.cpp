/*
 * Sorts touches by where they begin: one that starts on a widget is marked `UI` and its end is
 * ignored, while the end of another goes to `GameManager::ClickScreen`. A finger that slides off a
 * button before lifting therefore causes no jump.
 */
#include "game/minigames/jumper/JumperTouchController.h"

#include "game/minigames/jumper/GameManager.h"
#include "game/minigames/jumper/JumperUI.h"

namespace nibbets::JumperV3 {

void JumperTouchController::TouchBegin(TouchInput& touch) {
  if (JumperUI::Instance && JumperUI::Instance->IsOverWidget(touch.touch.position)) touch.type = TouchInput::TOUCH_TYPE::UI;
}

void JumperTouchController::TouchEnd(TouchInput& touch) {
  const bool isTap = touch.type != TouchInput::TOUCH_TYPE::UI;
  if (isTap && GameManager::Instance) GameManager::Instance->ClickScreen(touch);
}

void JumperTouchController::AssignDragObjectToTouch(TouchInput&, Ref<Transform>) {
  Log::error("JumperTouchController - nothing can be dragged here");
}
void JumperTouchController::ChangeTouchToCameraScroll(TouchInput&) { Log::error("JumperTouchController - nothing can be scrolled here"); }

}  // namespace nibbets::JumperV3
