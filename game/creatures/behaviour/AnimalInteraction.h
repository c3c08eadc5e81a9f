#pragma once

#include "game/creatures/Adult.h"

namespace nibbets {

// One creature walks up to an adult, and the two do something together.
class AnimalInteraction : public AIAction {
 public:
  int baseScore = 0;
  float weight_distance = -1;
  float weight_fun = 1, weight_social = 2, weight_energy = 1;  // kept for content that has them
  Ref<Adult> target;

  int CalculateUtility(Ref<GrownAnimal>) override { return 0; }
  int CalculateUtility(Ref<GrownAnimal> animal1, Ref<GrownAnimal> animal2) const;
  bool CheckAvailability(Ref<GrownAnimal>, bool) override { return target->IsInterruptible(false); }
  glm::vec3 GetPathingPosition(Ref<GrownAnimal>) override { return target->transform->position(); }
  void InvokeAction(Ref<GrownAnimal> animal, Ending callback) override;

  static void describe(Type<AnimalInteraction>& type);
};

}  // namespace nibbets
