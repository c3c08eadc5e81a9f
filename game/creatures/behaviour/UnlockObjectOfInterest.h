/*
 * A story step that reads an object from its input, unlocks what that object offers and goes on
 * through `OnComplete` without waiting.
 */
#pragma once

#include "game/creatures/behaviour/ObjectOfInterest.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// Gives everything that an object offers back to the creatures.
class UnlockObjectOfInterest : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    ObjectInput = valueInput<Ref<SceneObject>>("Object");
  }
  static void describe(Type<UnlockObjectOfInterest>& type) {
    type.base<FlowUnit>().attribute("unit", {{"category", "Story Time/Object Of Interest"}, {"title", "Unlock Object Of Interest"}});
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    // With an empty input nothing is unlocked, but the story still goes on.
    if (const auto thing = ObjectInput(flow)) ObjectOfInterest::UnlockAllOf(*thing);
    return OnComplete;
  }
  ValueInput<Ref<SceneObject>> ObjectInput;
};

}  // namespace nibbets
