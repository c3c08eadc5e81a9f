/*
 * Adds up a finger's way and notices its slips, leaving out trembling.
 */
#include "engine/input/Touch.h"

#include "engine/input/Screen.h"

namespace engine {

bool Touch::moveTo(glm::vec2 place) {
  position = place;
  const float step = Screen::fingerWay(glm::distance(stepEnd, place));
  // `stepEnd` stays behind, so slow movement still counts: after two moves of 3, the distance is
  // 6.
  if (step < kTremble) return false;
  way += step;
  stepEnd = place;
  if (Screen::fingerWay(glm::distance(slipEnd, place)) < kSlip) return false;
  slipEnd = place;
  sinceSlip = 0;
  hasMoved = true;
  return true;
}

void Touch::wait(float time) {
  seconds += time;
  sinceSlip += time;
}

}  // namespace engine
