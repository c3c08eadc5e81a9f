#pragma once

#include "game/creatures/bodies/SkinController.h"

namespace nibbets {

class Animal;

// Foam from the bath on a creature. `foamAnimation` runs from no foam to a covered creature; its time is the amount of foam,
// which slowly goes back by itself.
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
