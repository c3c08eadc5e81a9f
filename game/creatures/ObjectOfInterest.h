#pragma once

#include "game/creatures/AIAction.h"

namespace nibbets {

enum class OOI_TYPE { GENERIC = 0, SLEEP = 1, FOOD = 2 };

// One thing that a creature can do with a thing of the house.
class ObjectOfInterest : public AIAction {
 public:
  int baseScore = 0;
  OOI_TYPE objectType = OOI_TYPE::GENERIC;
  bool canDropIn = true;  // the player may drop a creature here
  bool manualDisable = false;

  int CalculateUtility(Ref<GrownAnimal>) override { return baseScore; }
  bool CheckAvailability(Ref<GrownAnimal>, bool) override { return !manualDisable; }
  void InvokeAction(Ref<GrownAnimal>, std::function<void(bool)> callback) override { callback(false); }  // nothing serves it yet

  static void describe(Type<ObjectOfInterest>& type) {
    using O = ObjectOfInterest;
    type.base<AIAction>().field("baseScore", &O::baseScore).field("objectType", &O::objectType).field("canDropIn", &O::canDropIn);
  }
};

}  // namespace nibbets
