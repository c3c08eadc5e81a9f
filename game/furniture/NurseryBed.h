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
  std::vector<GenericBabySlot> extraBedSlots;  // beside the bed, for when it is full

  // None, and a warning, when the creature lies in none of the fixed places.
  GenericBabySlot* GetBedSlotByAnimal(const std::string& animalKey);
  GenericBabySlot* GetExtraBedSlotByAnimal(Ref<Animal> animal);
  // The creature that is in the house under this key lies there from now on.
  void AddToSlot(int index, const std::string& animalKey);
  void AddToExtraSlot(const std::string& animalKey, int index);
  void Leave(const std::string& animalKey);  // its fixed place
  void UpdateSlotInfo() {}                   // after a baby has left

  static void describe(Type<NurseryBed>& type) {
    type.base<ItemBase>().field("bedSlots", &NurseryBed::bedSlots).field("extraBedSlots", &NurseryBed::extraBedSlots);
  }
};

}  // namespace nibbets
