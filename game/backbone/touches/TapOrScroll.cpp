#include "game/backbone/touches/TapOrScroll.h"

#include "engine/input/Screen.h"
#include "game/backbone/touches/TouchControls.h"

namespace nibbets {

void TapOrScroll::Begin(glm::vec3 touchPos) {
  lastPos = touchPos;
  distanceMoved = 0;
}

void TapOrScroll::Continue(glm::vec3 touchPos, float mostPixels) {
  distanceMoved += Screen::fingerWay(glm::distance(touchPos, lastPos));
  lastPos = touchPos;
  if (distanceMoved <= mostPixels) return;
  if (const auto touch = TouchControls::Instance->GetClosestTouch(touchPos)) TouchControls::Instance->ChangeTouchToCameraScroll(*touch);
}

}  // namespace nibbets
