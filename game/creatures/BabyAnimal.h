#pragma once

#include "game/creatures/Animal.h"
#include "game/creatures/AnimalNeeds.h"

namespace nibbets {

// A creature that lies in the nursery: an egg or a baby.
class BabyAnimal : public Animal {
 public:
  enum State { Idle = 0, Sleeping = 1, Eating = 2, AskingForFood = 3 };

  State state = Idle;
  AnimalParams animalParams;

  int GetNeedValue(ANIMAL_NEEDS need) const { return animalParams.GetNeedValue(need); }
  void SetNeedValue(ANIMAL_NEEDS need, int amount) { animalParams.SetNeedValue(need, amount); }
  void ChangeNeedValue(ANIMAL_NEEDS need, int amount) { animalParams.ChangeNeedValue(need, amount); }
  virtual void EnableBedSkin() {}  // it lies in a basket
};

}  // namespace nibbets
