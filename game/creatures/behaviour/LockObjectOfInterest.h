#pragma once

#include "game/creatures/behaviour/ObjectOfInterest.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// Keeps creatures off everything that an object offers while the story needs it. Completes at once, although creatures that
// are using the object may still take a moment to leave.
class LockObjectOfInterest : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    ObjectInput = valueInput<Ref<SceneObject>>("Object");
  }
  static void describe(Type<LockObjectOfInterest>& type) {
    type.base<FlowUnit>().attribute("unit", {{"category", "Story Time/Object Of Interest"}, {"title", "Lock Object Of Interest"}});
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    if (const auto thing = ObjectInput(flow)) ObjectOfInterest::LockAllOf(*thing);
    return OnComplete;
  }
  ValueInput<Ref<SceneObject>> ObjectInput;
};

}  // namespace nibbets
