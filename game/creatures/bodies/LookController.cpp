/*
 * Shows a body direction by laying one turn over another with a weight of at most half. `Init`
 * loads the same assets into two lists on two tracks, so that a turn can serve as the body or as
 * the one mixed in. `RotateAt` replaces a turn when its number changes and sets the weight anew on
 * each call that has a controller. `End` forgets the numbers, so the next `RotateAt` shows both
 * turns again.
 */
#include "game/creatures/bodies/LookController.h"

#include <cmath>

namespace nibbets {
namespace {

struct Turn {
  int body, mixed;
  float away;  // degrees between the wanted direction and the one in which `body` and `mixed` show half and half
};

// At 90 degrees turns 0 and 1 weigh the same, and there they swap tracks, where a swap shows
// least. For 67.5 degrees the result is body 0, mixed 1 and `away` -22.5, from which `RotateAt`
// gets a weight of (1 - 22.5 / 45) * 0.5 = 0.25.
Turn turnTowards(float angle) {
  const float size = std::abs(angle);
  if (angle > 45 && angle < 90) return {0, 1, angle - 90};
  if (angle >= 90 && angle < 135) return {1, 0, angle - 90};
  if (angle > 135 && angle < 180) return {1, 2, size - 180};
  if (angle == 180 || angle < -135) return {2, 1, size - 180};
  if (angle > -135 && angle < -90) return {2, 3, size - 90};
  if (angle >= -90 && angle < -45) return {3, 2, size - 90};
  return angle < 0 ? Turn{3, 0, angle} : Turn{0, 3, angle};
}

float angleBetween(glm::vec2 from, glm::vec2 to) { return glm::degrees(std::atan2(from.x * to.y - from.y * to.x, glm::dot(from, to))); }

}  // namespace

void LookController::Init() {
  BaseAnimationController::Init();
  AddRefs(bodyTurns, bodyTurnRefs, TrackBody);
  AddRefs(mixedTurns, bodyTurnRefs, TrackMixing);
}

void LookController::RotateAt(glm::vec3 worldPos) {
  if (!controller) return;
  const auto turn = turnTowards(angleBetween(transform->position(), worldPos));
  const auto show = [this](WeightedAnimList& turns, int index) {
    const auto entry = controller->SetAnimation(turns.SpecificAnim(index), true);
    // The weight does the blending, so a crossfade on top would show the old turn for too long.
    if (entry) entry->mixDuration = 0;
    return entry;
  };
  if (turn.body != previousAnim1) show(bodyTurns, turn.body);
  if (turn.mixed != previousAnim2) animationForBlending = show(mixedTurns, turn.mixed);
  if (animationForBlending) animationForBlending->alpha = std::clamp(1 - std::abs(turn.away) / 45, 0.f, 1.f) * 0.5f;
  previousAnim1 = turn.body;
  previousAnim2 = turn.mixed;
}

void LookController::End(bool, Callback callback) {
  previousAnim1 = previousAnim2 = -1;
  if (callback) callback();
}

}  // namespace nibbets
