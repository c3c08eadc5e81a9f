/*
 * Turns taps and drags into finger events of `Input` and steps the game after each event, so that
 * a press, a move and a release fall into different frames. An object is turned into a screen
 * point by `pointOf` once, before the finger goes down, so a drag doesn't follow an object that
 * moves meanwhile.
 */
#include "engine/testkit/Hand.h"

#include <cmath>

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider2D.h"
#include "engine/testkit/SteppedGame.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiRect.h"

namespace engine {
namespace {
constexpr std::int64_t kFinger = 77;
}

void Hand::tap(glm::vec2 point) {
  Input::fingerDown(kFinger, point);
  game_.run(0.05);
  Input::fingerUp(kFinger, point);
  game_.run(0.05);
}

void Hand::drag(glm::vec2 from, glm::vec2 to, double seconds) {
  constexpr double frameTime = 1.0 / 60;
  Input::fingerDown(kFinger, from);
  game_.frame(frameTime);
  // At least one step, so that a drag of zero seconds still reaches `to` and the division below
  // has no zero; 0.3 seconds give 18 steps.
  const auto steps = std::max(std::llround(seconds / frameTime), 1LL);
  for (long long step = 1; step <= steps; ++step) {
    Input::fingerMove(kFinger, glm::mix(from, to, static_cast<float>(step) / static_cast<float>(steps)));
    game_.frame(frameTime);
  }
  Input::fingerUp(kFinger, to);
  game_.run(0.05);
}

glm::vec2 Hand::pointOf(const SceneObject& object) {
  if (const auto rect = object.get<UiRect>(); rect && rect->canvas()) {
    const auto corners = rect->worldCorners();
    return rect->canvas()->toScreen((corners[0] + corners[2]) / 2.0f);
  }
  const auto camera = Camera::main();
  if (!camera) return glm::vec2(0);
  const auto touched = object.get<Collider2D>();  // a creature's position is between its feet, at the edge of its collider
  return glm::vec2(camera->worldToScreen(touched ? touched->bounds().center() : object.transform->position()));
}

}  // namespace engine
