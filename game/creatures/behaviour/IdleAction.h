#pragma once

#include <limits>

#include "game/creatures/behaviour/AIAction.h"

namespace nibbets {

// Names standing about as an action, for content that lists it. Creatures idle by themselves and never choose it.
class IdleAction : public AIAction {
 public:
  bool CheckAvailability(Ref<GrownAnimal>, bool) override { return true; }
  glm::vec3 GetPathingPosition(Ref<GrownAnimal>) override { return glm::vec3(-std::numeric_limits<float>::infinity()); }
  static void describe(Type<IdleAction>& type) { type.base<AIAction>(); }
};

}  // namespace nibbets
