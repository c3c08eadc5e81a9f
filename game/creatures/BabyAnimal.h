#pragma once

#include "game/creatures/Animal.h"
#include "game/creatures/behaviour/AnimalParams.h"

namespace nibbets {

class Food;

// A creature that lies in the nursery: an egg or a baby.
class BabyAnimal : public Animal {
 public:
  enum class State { Idle = 0, Sleeping = 1, Eating = 2, AskingForFood = 3 };
  State state = State::Idle;
  AnimalParams animalParams;

  virtual void StartEating(Ref<Food> food) = 0;
  virtual void StartSleeping() = 0;
  // Shows the basket in which an egg or a baby lies on the extra places beside the bed.
  virtual void EnableBedSkin() { skinController->AddActiveSkin("egg basket"); }

  void SetNeedValue(ANIMAL_NEEDS need, int amount) { animalParams.SetNeedValue(need, amount); }
  int GetNeedValue(ANIMAL_NEEDS need) const { return animalParams.GetNeedValue(need); }
  void ChangeNeedValue(ANIMAL_NEEDS need, int amount) { animalParams.ChangeNeedValue(need, amount); }
  AnimalParams& GetAnimalParams() { return animalParams; }
};

}  // namespace nibbets
