#pragma once

#include "game/creatures/AnimalStates.h"
#include "game/creatures/growing/AnimalStage.h"
#include "tools/qa/cheats/CheatRow.h"

namespace nibbets {

class GrownAnimal;

// The row of a creature: shows what the creature is doing, and has a button for each stage of its life.
class PetsTestItem : public CheatRow {
 public:
  using AnimalStage = AnimalStages::AnimalStage;
  Ref<Button> lockedButton, eggButton, babyButton, kidButton, adultButton;

  void Init(const std::string& key);
  void ChangeAnimalStage(const std::string& key, AnimalStage stage);
  void UpdateState(AnimalStage stage, bool spawnCreature);
  void ClearSubscriptions();
  static void describe(Type<PetsTestItem>& type);

 private:
  using BodyState = AnimalStates::ANIMAL_BODY_STATE;
  std::vector<Button*> Buttons() const;  // by stage
  void OnAnimalStateChanged(std::string key, AnimalStage stage);
  void OnBodyStateChanged(BodyState old, BodyState next);
  void ForgetAnimal();
  void RemoveFromHouse();
  void CollectSticker() const;

  std::string animalKey;
  Ref<GrownAnimal> animal;  // set while the creature is in the house
};

}  // namespace nibbets
