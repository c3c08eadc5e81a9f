#include "game/backbone/touches/TapOrScroll.h"

#include "engine/input/Screen.h"
#include "game/backbone/touches/TouchControls.h"

namespace nibbets {

void TapOrScroll::Begin(glm::vec3 touchPos) {
  finger = TouchControls::Instance->GetClosestFingerId(touchPos);
  lastPos = touchPos;
  distanceMoved = 0;
}

// Leaves out an earlier finger, such as a thumb that rests on the same thing.
void TapOrScroll::Continue(glm::vec3 touchPos, float mostPixels) {
  const auto touch = TouchControls::Instance->GetClosestTouch(touchPos);
  if (touch && touch->touch.finger != finger) return;
  distanceMoved += Screen::fingerWay(glm::distance(touchPos, lastPos));
  lastPos = touchPos;
  if (distanceMoved <= mostPixels) return;
  if (touch) TouchControls::Instance->ChangeTouchToCameraScroll(*touch);
}

}  // namespace nibbets
