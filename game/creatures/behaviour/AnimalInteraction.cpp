/*
 * Scores a meeting of a creature with an adult, and carries it out as a walk to the adult followed
 * by a random interaction.
 */
#include "game/creatures/behaviour/AnimalInteraction.h"

#include <algorithm>
#include <cmath>

#include "game/creatures/behaviour/InteractionController.h"

namespace nibbets {

int AnimalInteraction::CalculateUtility(Ref<GrownAnimal> animal1, Ref<GrownAnimal> animal2) const {
  int utility = baseScore;
  // A gain counts only up to a need of 100: at 90, a change of 30 adds 10.
  for (auto& change : parameterChanges) utility += std::min(100 - animal1->GetNeedValue(change.need), change.value);
  const float distance = glm::distance(animal1->transform->position(), animal2->transform->position());
  // Rounds down, so with a weight of -1 a distance of 4.5 costs 5 points.
  return utility + static_cast<int>(std::floor(distance * weight_distance));
}

void AnimalInteraction::InvokeAction(Ref<GrownAnimal> animal, Ending callback) {
  // The creature may be gone when the walk ends, so it is tested then. A failed walk still reports
  // false, so that the action can end.
  const auto meet = [animal, other = target, callback = std::move(callback)](bool arrived) {
    if (arrived && animal && InteractionController::Instance) return InteractionController::Instance->PlayRandomInteraction(animal, other, callback);
    if (callback) callback(false);
  };
  // The `false` marks the goal as moving, since the adult may walk on meanwhile.
  animal->WalkTo(target->transform->position(), meet, true, false, -1);
}

void AnimalInteraction::describe(Type<AnimalInteraction>& type) {
  using A = AnimalInteraction;
  type.base<AIAction>().field("baseScore", &A::baseScore).field("weight_distance", &A::weight_distance).field("target", &A::target);
  type.field("weight_fun", &A::weight_fun).field("weight_social", &A::weight_social).field("weight_energy", &A::weight_energy);
}

}  // namespace nibbets
