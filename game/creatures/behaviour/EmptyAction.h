#pragma once

#include "game/creatures/behaviour/AIAction.h"

namespace nibbets {

// Keeps a creature from deciding for itself while a story or the tutorial leads it.
class EmptyAction : public AIAction {
 public:
  bool CheckAvailability(Ref<GrownAnimal>, bool) override { return true; }
  void DeclareIntent(Ref<GrownAnimal>) override {}
  void InvokeAction(Ref<GrownAnimal>, Ending) override {}  // lasts until another action replaces this one
  void EndAction(Ref<GrownAnimal>, bool) override {}
  static void describe(Type<EmptyAction>& type) { type.base<AIAction>(); }
};

}  // namespace nibbets
