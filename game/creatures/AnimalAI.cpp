/*
 * Runs a chosen action for a grown creature: `SelectAction` records and invokes it, and its
 * callback leads to `FinishActionSequence`, which clears the action and the item.
 */
#include "game/creatures/AnimalAI.h"

#include "game/creatures/GrownAnimal.h"

namespace nibbets {

void AnimalAI::SelectAction(Ref<AIAction> action) {
  if (!action) return Log::error("AnimalAI(" + animal->object->name + ") - SelectAction given a null AIAction");
  currentAction = lastAction = action;
  const auto creature = animal;
  // The creature may be gone when the action ends, hence the check.
  action->InvokeAction(creature, [creature](bool success) {
    if (creature) creature->animalAI->FinishActionSequence(success);
  });
}

void AnimalAI::FinishActionSequence(bool) {
  currentAction = nullptr;
  animal->interactingItem = nullptr;
}

}  // namespace nibbets
