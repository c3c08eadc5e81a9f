#pragma once

#include "game/creatures/behaviour/AIAction.h"

namespace nibbets {

// Names strolling about as an action, for content that lists it. Creatures roam by themselves and never choose it.
class RoamAroundAction : public AIAction {
 public:
  bool CheckAvailability(Ref<GrownAnimal>, bool) override { return true; }
  void InvokeAction(Ref<GrownAnimal>, Ending) override {}
  static void describe(Type<RoamAroundAction>& type) { type.base<AIAction>(); }
};

}  // namespace nibbets
