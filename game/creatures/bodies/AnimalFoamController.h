#pragma once

#include "game/creatures/bodies/SkinController.h"

namespace nibbets {

class Animal;

// Foam from the bath on a creature. An animation shows all amounts from none to covered, and the foam is a moment in it;
// it goes away slowly by itself.
class AnimalFoamController {
 public:
  explicit AnimalFoamController(Animal& animal) : animal(animal) {}

  void SetFoamAnimation(std::shared_ptr<const Animation> animation);
  void AddFoamTime(float time) { SetFoamTime(currentFoamTime + time); }
  void SetFoamTime(float time);
  float GetFoamTime() const { return currentFoamTime; }
  void Update();  // once a frame
  void ApplyFoamAmount();

 private:
  Animal& animal;
  std::shared_ptr<const Animation> foamAnimation;
  float currentFoamTime = 0;
  bool wasUpdated = false;
};

}  // namespace nibbets
