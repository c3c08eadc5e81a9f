#pragma once

#include "game/creatures/behaviour/AIAction.h"

namespace nibbets {

// Names a walk into another room as an action, for content that lists it. No creature chooses it.
class RoomMoveAction : public AIAction {
 public:
  static void describe(Type<RoomMoveAction>& type) { type.base<AIAction>(); }
};

}  // namespace nibbets
