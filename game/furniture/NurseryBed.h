#pragma once

#include "game/creatures/AnimalManager.h"
#include "game/creatures/GenericBabySlot.h"
#include "game/house/ItemBase.h"

namespace nibbets {

// Where all eggs and babies lie: in a row of places, and in baskets when these are full. It remembers who lies where.
class NurseryBed : public ItemBase {
 public:
  static constexpr const char* KEY_SAVEDATA_SLOT_ANIMALS = "Nursery_Bed_Slots";
  static inline StaticEvent<int> OnBedSlotChange;
  static inline StaticEvent<std::string, AnimalManager::AnimalStage> OnAnimalLoaded;  // a saved one lies in its place

  // The ID of each place is its index.
  std::vector<GenericBabySlot> bedSlots;
  std::vector<GenericBabySlot> extraBedSlots;

  // ---- Placing creatures. `save` is off while the house is being set up.
  Ref<Animal> AddToSlotSpawn(int index, const std::string& animalKey, bool save);
  Ref<Animal> AddToExtraSlotSpawn(const std::string& animalKey, int index, bool save);  // -1: the first that is free
  Ref<Animal> AddToSlotSpawnDebug(const std::string& animalKey, bool save);             // wherever there is a place
  void AddToSlot(int index, const std::string& animalKey);  // the object that is there already
  void AddToExtraSlot(const std::string& animalKey, int index);
  void NullSlot(GenericBabySlot& slot);
  void UpdateSlotInfo() { SaveData(); }

  // ---- Questions
  int GetAvailableBedSlotIndex() const;  // -1 when there is none
  int GetAvailableExtraBedSlotIndex() const;
  GenericBabySlot* GetBedSlotByIndex(int index) { return &bedSlots.at(static_cast<std::size_t>(index)); }
  // None, and a warning, when the creature lies in none of these places.
  GenericBabySlot* GetBedSlotByAnimal(Ref<Animal> animal) { return animal ? GetBedSlotByAnimal(animal->GetAnimalKey()) : nullptr; }
  GenericBabySlot* GetBedSlotByAnimal(const std::string& animalKey);
  GenericBabySlot* GetExtraBedSlotByAnimal(Ref<Animal> animal);
  bool IsBabyAnimalInExtraSlot(Ref<Animal> animal) { return GetExtraBedSlotByAnimal(animal) != nullptr; }
  int GetBabyBedSlotCount() const;
  std::vector<GenericBabySlot>& GetExtraSlots() { return extraBedSlots; }

  void onCreated() override;
  void onDestroyed() override;
  static void describe(Type<NurseryBed>& type);

 private:
  Ref<Animal> SpawnBabyAnimalAtPosition(const std::string& animalKey, glm::vec3 position);
  void OnLoadAnimal(const std::string& animalKey, AnimalManager::AnimalStage stage);
  void OnUnlockAnimal(const std::string& animalKey);
  void SaveData();
  void Reserve(int index, const std::string& animalKey);

  std::vector<std::string> slotsArray;  // the saved keys: one for each place of the row, then those in baskets
};

}  // namespace nibbets
