#pragma once

#include "game/creatures/behaviour/ObjectOfInterest.h"

namespace nibbets {

class Adult;
class AnimalInteraction;

// Finds out what a creature wants most of all that the house offers around it.
class BehaviourSelector {
 public:
  static constexpr int MIN_FALLBACK_UTILITY = 15;  // creatures ignore actions with a lower score

  static Ref<AIAction> SelectNextAction(Ref<GrownAnimal> animal);  // none if nothing around is worth doing
  static std::vector<Ref<ObjectOfInterest>> GetSurroundingActions(Ref<GrownAnimal> animal);
  static bool CheckActionAvailability(Ref<AIAction> action, Ref<GrownAnimal> animal) { return action->CheckAvailability(animal, true); }
  static int CalculateUtility(Ref<AIAction> action, Ref<GrownAnimal> animal) { return action->CalculateUtility(animal); }
  static bool IsFoodWithinReach(Ref<GrownAnimal> animal);

  // For meetings of two creatures.
  static int CalculateInteractionUtility(Ref<AnimalInteraction> interaction, Ref<GrownAnimal> animal1, Ref<GrownAnimal> animal2);
  static std::vector<Ref<Adult>> GetNearbyAnimals(Ref<Adult> adult);  // with `adult` itself, and an empty entry for each kid

 private:
  static OOI_TYPE WantedType(Ref<GrownAnimal> animal);
};

}  // namespace nibbets
