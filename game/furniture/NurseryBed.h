#pragma once

#include "game/creatures/AnimalManager.h"
#include "game/creatures/GenericBabySlot.h"
#include "game/house/ItemBase.h"

namespace nibbets {

// Where all eggs and babies lie.
class NurseryBed : public ItemBase {
 public:
  static inline StaticEvent<std::string, AnimalManager::AnimalStage> OnAnimalLoaded;  // a saved one lies in its place

  std::vector<GenericBabySlot> bedSlots;

  // None, and a warning, when the creature lies in none of the fixed places.
  GenericBabySlot* GetBedSlotByAnimal(const std::string& animalKey);

  static void describe(Type<NurseryBed>& type) { type.base<ItemBase>().field("bedSlots", &NurseryBed::bedSlots); }
};

}  // namespace nibbets
