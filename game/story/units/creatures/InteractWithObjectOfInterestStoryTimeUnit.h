#pragma once

#include "game/creatures/Adult.h"
#include "game/creatures/behaviour/ObjectOfInterest.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// An adult uses a thing of the house. The story goes on afterwards, even if the adult could not use it.
class InteractWithObjectOfInterestStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    AnimalInput = valueInput<Ref<Adult>>("Animal");
    Object = valueInput<Ref<ObjectOfInterest>>("Object");
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    Object(flow)->StartStorytimeObjectInteraction(AnimalInput(flow), [next = WhenComplete()](bool) { next(); });
    return nullptr;
  }
  ValueInput<Ref<Adult>> AnimalInput;
  ValueInput<Ref<ObjectOfInterest>> Object;
};

}  // namespace nibbets
