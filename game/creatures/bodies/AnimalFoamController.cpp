#include "game/creatures/bodies/AnimalFoamController.h"

#include <algorithm>
#include <cmath>

#include "game/creatures/Animal.h"

namespace nibbets {
namespace {
constexpr float kFading = 0.2f;  // seconds of the animation in a second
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
  if (!std::exchange(wasUpdated, false) && currentFoamTime > 0) currentFoamTime -= kFading * Time::delta();
  currentFoamTime = std::max(currentFoamTime, 0.0f);
  ApplyFoamAmount();
}

void AnimalFoamController::ApplyFoamAmount() {
  if (foamAnimation && animal.skeletonAnimation && animal.skeletonAnimation->state())
    animal.skeletonAnimation->state()->apply(*foamAnimation, currentFoamTime);
}

}  // namespace nibbets
