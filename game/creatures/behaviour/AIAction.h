#pragma once

#include <stdexcept>

#include "game/creatures/behaviour/AnimalNeeds.h"

namespace nibbets {

class GrownAnimal;

// Something that a creature can decide to do. Some subclasses only keep a creature from deciding for itself; they do not
// support most of these methods, which then throw.
class AIAction : public Component {
 public:
  using Ending = std::function<void(bool success)>;
  std::vector<AnimalNeedKVP> parameterChanges;  // added to the creature's needs when the action ends with success

  // How much the creature wants to do this now.
  virtual int CalculateUtility(Ref<GrownAnimal>) { Refuse("CalculateUtility"); }
  // With `checkIntent`, places to which another creature is on its way count as taken.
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
