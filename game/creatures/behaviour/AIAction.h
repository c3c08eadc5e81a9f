#pragma once

#include <stdexcept>

#include "game/creatures/behaviour/AnimalNeeds.h"

namespace nibbets {

class GrownAnimal;

// Something that a creature can decide to do. Some kinds only ever hold a creature in its place, and have no answer to
// most of these questions.
class AIAction : public Component {
 public:
  using Ending = std::function<void(bool success)>;
  std::vector<AnimalNeedKVP> parameterChanges;  // what it does to the creature's needs when it ends well

  // How much the creature wants it now.
  virtual int CalculateUtility(Ref<GrownAnimal>) { Refuse("CalculateUtility"); }
  // With `checkIntent` also what somebody else is on the way to counts as taken.
  virtual bool CheckAvailability(Ref<GrownAnimal>, bool /*checkIntent*/) { Refuse("CheckAvailability"); }
  virtual glm::vec3 GetPathingPosition(Ref<GrownAnimal>) { Refuse("GetPathingPosition"); }  // where it walks to
  virtual void DeclareIntent(Ref<GrownAnimal>) { Refuse("DeclareIntent"); }
  virtual void InvokeAction(Ref<GrownAnimal>, Ending) { Refuse("InvokeAction"); }
  virtual void EndAction(Ref<GrownAnimal>, bool /*success*/) { Refuse("EndAction"); }

  static void describe(Type<AIAction>& type) { type.field("parameterChanges", &AIAction::parameterChanges); }

 private:
  [[noreturn]] void Refuse(const char* operation) const { throw std::logic_error(type().name + " has no " + operation); }
};

}  // namespace nibbets
