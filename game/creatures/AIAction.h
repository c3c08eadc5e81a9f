#pragma once

#include "game/creatures/AnimalNeeds.h"

namespace nibbets {

class GrownAnimal;

// Something that a creature can decide to do.
class AIAction : public Component {
 public:
  std::vector<AnimalNeedKVP> parameterChanges;  // what it does to the creature's needs when it ends well

  virtual int CalculateUtility(Ref<GrownAnimal> animal) = 0;
  virtual bool CheckAvailability(Ref<GrownAnimal> animal, bool checkIntent) = 0;
  virtual void InvokeAction(Ref<GrownAnimal> animal, std::function<void(bool success)> callback) = 0;

  static void describe(Type<AIAction>& type) { type.field("parameterChanges", &AIAction::parameterChanges); }
};

}  // namespace nibbets
