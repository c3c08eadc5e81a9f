#pragma once

#include "game/creatures/Animal.h"
#include "game/creatures/AnimalNeeds.h"

namespace nibbets {

class ItemBase;

// A creature that walks about by itself.
class GrownAnimal : public Animal {
 public:
  // Who decides what it does.
  enum ANIMAL_BEHAVIOUR_STATE { None = 0, AI = 1, Manual = 2, Tutorial = 3 };
  // What its body is doing.
  enum class ANIMAL_BODY_STATE { None, Idle, Moving, Eating, Jumping, Falling, Sleeping, Dragging, Animating, Communicating };

  ANIMAL_BEHAVIOUR_STATE behaviourState = AI;
  ANIMAL_BODY_STATE bodyState = ANIMAL_BODY_STATE::None;
  AnimalParams animalParams;
  Ref<ItemBase> interactingItem;  // the thing that it is using

  void Init(const std::string& key) override {
    Animal::Init(key);
    animalParams.Init();
  }
  int GetNeedValue(ANIMAL_NEEDS need) const { return animalParams.GetNeedValue(need); }
  void SetNeedValue(ANIMAL_NEEDS need, int amount) { animalParams.SetNeedValue(need, amount); }
  void ChangeNeedValue(ANIMAL_NEEDS need, int amount) { animalParams.ChangeNeedValue(need, amount); }
};

}  // namespace nibbets
