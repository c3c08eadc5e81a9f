#pragma once

#include "game/creatures/Adult.h"
#include "game/story/BaseUnit.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

// Base of the units that change the looks of a skeleton. Adults keep track of what they wear themselves; for kids and all other
// skeletons `StoryTimeManager` does it.
class DressingUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    SkeletonObject = valueInput<Ref<SceneObject>>("Skeleton Object");
  }

 protected:
  virtual void Dress(Flow& flow, Adult& adult) = 0;
  virtual void Dress(Flow& flow, Ref<SkeletonRenderer> skeleton) = 0;

 private:
  const ControlOutput* Enter(Flow& flow) override {
    const auto object = SkeletonObject(flow);
    if (const auto adult = object->get<Adult>()) {
      Dress(flow, *adult);
    } else if (const auto skeleton = object->get<SkeletonRenderer>()) {
      Dress(flow, skeleton);
    }
    return OnComplete;
  }
  ValueInput<Ref<SceneObject>> SkeletonObject;
};

}  // namespace nibbets
