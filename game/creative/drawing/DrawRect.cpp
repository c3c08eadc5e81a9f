/*
 * Counts down the time of a laid dab and hands it back to the controller once it runs out.
 */
#include "game/creative/drawing/DrawRect.h"

#include "game/creative/drawing/ColoringController.h"

namespace nibbets {

void DrawRect::ReleaseFromPoolAfter(float seconds) {
  check = true;
  time = seconds;
}

void DrawRect::onFrame() {
  if (!check) return;
  time -= Time::delta();
  if (time > 0) return;
  check = false;
  ColoringController::Instance->ReleaseFromPool(this);
}

}  // namespace nibbets
