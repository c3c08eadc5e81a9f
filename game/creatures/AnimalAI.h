#pragma once

#include "game/creatures/AIAction.h"

namespace nibbets {

// Decides what a grown creature does.
class AnimalAI {
 public:
  explicit AnimalAI(Ref<GrownAnimal> animal) : animal(animal) {}
  Ref<AIAction> currentAction;
  Ref<AIAction> lastAction;  // also when it is over

  // Starts what somebody else has chosen for it.
  void SelectAction(Ref<AIAction> action);
  void FinishActionSequence(bool success);

 private:
  Ref<GrownAnimal> animal;
};

}  // namespace nibbets
