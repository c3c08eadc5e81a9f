#pragma once

#include "game/story/BaseUnit.h"

namespace nibbets {

// Shows something that waited for the story, or hides it again.
class ActivateObjectStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    GameObject = valueInput<Ref<SceneObject>>("Game Object");
    Active = valueInput<bool>("Set Active", true);
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    GameObject(flow)->setActive(Active(flow));
    return OnComplete;
  }
  ValueInput<Ref<SceneObject>> GameObject;
  ValueInput<bool> Active;
};

}  // namespace nibbets
