#pragma once

#include <cmath>

#include <glm/gtc/constants.hpp>

#include "engine/core/Random.h"
#include "engine/input/Input.h"
#include "engine/testkit/SteppedGame.h"
#include "engine/ui/UiRect.h"

namespace nibbets {

// A tap as small children do it: anywhere on a round button, and the finger slides by 15 pixels in any direction.
inline void slidingTap(SteppedGame& game, SceneObject& button) {
  constexpr float kSlip = 15, kShareOfButton = 0.45f;
  const auto anyWay = [] {
    const float angle = Random::range(0.f, glm::two_pi<float>());
    return glm::vec2(std::cos(angle), std::sin(angle));
  };
  const auto& rect = *UiRect::of(&button);
  const auto from = rect.screenPoint(rect.rect().center() + rect.width() * kShareOfButton * anyWay()), to = from + kSlip * anyWay();
  Input::fingerDown(1, from);
  game.run(0.05);
  Input::fingerMove(1, to);
  game.run(0.05);
  Input::fingerUp(1, to);
  game.run(0.05);
}

}  // namespace nibbets
