/*
 * Begin ties the creature's eyes to the object's transform, and End releases the eyes of the
 * creature that Begin has stored.
 */
#pragma once

#include "game/creatures/Animal.h"
#include "game/story/BaseDoUntilUnit.h"

namespace nibbets {

// A creature's eyes follow an object.
class FollowWithEyesUntilStoryTimeUnit : public BaseDoUntilUnit {
 public:
  void define() override {
    BaseDoUntilUnit::define();
    AnimalInput = valueInput<Ref<Animal>>("Animal");
    Object = valueInput<Ref<SceneObject>>("Object to Follow");
  }

 private:
  void Begin(Flow& flow) override {
    animal = AnimalInput(flow);
    animal->StartFollowWithEyes(Object(flow)->transform);
  }
  const ControlOutput* End() override {
    // Empty until Begin has run, in which case there is nothing to stop.
    if (animal) animal->StopFollowWithEyes();
    return OnComplete;
  }
  ValueInput<Ref<Animal>> AnimalInput;
  ValueInput<Ref<SceneObject>> Object;
  // Kept from Begin, because End gets no Flow to read the input with.
  Ref<Animal> animal;
};

}  // namespace nibbets
