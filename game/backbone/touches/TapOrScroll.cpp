#include "game/backbone/touches/TapOrScroll.h"

#include "game/backbone/touches/TouchControls.h"

namespace nibbets {

void TapOrScroll::Begin(glm::vec3 touchPos) { last = {TouchControls::Instance->GetClosestFingerId(touchPos), touchPos}; }

// Leaves out an earlier finger, such as a thumb that rests on the same thing.
void TapOrScroll::Continue(glm::vec3 touchPos, float mostPixels) {
  const auto touch = TouchControls::Instance->GetClosestTouch(touchPos);
  if (touch && touch->touch.finger != last.finger) return;
  last.moveTo(touchPos);
  if (touch && !IsTap(mostPixels)) TouchControls::Instance->ChangeTouchToCameraScroll(*touch);
}

}  // namespace nibbets
