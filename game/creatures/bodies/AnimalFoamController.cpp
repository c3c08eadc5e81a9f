/*
 * Holds the amount of foam as a time in `foamAnimation` and poses the skeleton with it.
 * `SetFoamTime` changes that time and raises `wasUpdated`; `Update` lets the foam fade only in
 * frames without such a call.
 */
#include "game/creatures/bodies/AnimalFoamController.h"

#include <algorithm>
#include <cmath>

#include "game/creatures/Animal.h"

namespace nibbets {
namespace {
constexpr float kFading = 0.2f;  // seconds of `foamAnimation` by which the foam goes back in a second
}

void AnimalFoamController::SetFoamAnimation(std::shared_ptr<const Animation> animation) {
  foamAnimation = std::move(animation);
  ApplyFoamAmount();
}

void AnimalFoamController::SetFoamTime(float time) {
  currentFoamTime = foamAnimation ? std::clamp(time, 0.0f, foamAnimation->length) : time;
  wasUpdated = true;
}

void AnimalFoamController::Update() {
  const bool fades = !std::exchange(wasUpdated, false);
  // A foam time of 1 is gone after five seconds: 1 / 0.2.
  if (fades && currentFoamTime > 0) currentFoamTime -= kFading * Time::delta();
  currentFoamTime = std::max(currentFoamTime, 0.0f);
  ApplyFoamAmount();
}

void AnimalFoamController::ApplyFoamAmount() {
  if (foamAnimation && animal.skeletonAnimation && animal.skeletonAnimation->state())
    animal.skeletonAnimation->state()->apply(*foamAnimation, currentFoamTime);
}

}  // namespace nibbets
