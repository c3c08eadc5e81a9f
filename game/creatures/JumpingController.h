/*
 * Brings a creature to a point after a fixed wait of 0.8 seconds, in a single step, and then
 * reports the landing and the end.
 */
#pragma once

#include "game/creatures/Direction.h"
#include "game/house/HouseController.h"

namespace nibbets {

enum class JumpLandingType { Any = 0, Instant = 1, Slide = 2, None = 3 };

// Lets a creature jump somewhere.
class JumpingController : public Component {
 public:
  using Ending = std::function<void(bool)>;
  using Callback = std::function<void()>;

  void Init() {}
  void JumpToDynamic(glm::vec3 end, float, JumpLandingType, bool jumpInLocalSpace, Ending onJumpEnd, Callback onGroundHit, bool) {
    start(Jump(end, jumpInLocalSpace, std::move(onJumpEnd), std::move(onGroundHit)));
  }

 private:
  Routine Jump(glm::vec3 end, bool local, Ending onJumpEnd, Callback onGroundHit) {
    co_await seconds(0.8);
    local ? transform->setLocalPosition(end) : transform->setPosition(end);
    // The landing comes first: in `GrownAnimal::Jump` the end resets the body state, so the
    // landing callback still finds the body Jumping.
    if (onGroundHit) onGroundHit();
    if (onJumpEnd) onJumpEnd(true);
  }
};

}  // namespace nibbets
