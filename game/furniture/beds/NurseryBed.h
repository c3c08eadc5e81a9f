#pragma once

#include "engine/motion/Animator.h"
#include "game/backbone/sounds/SoundObject.h"
#include "game/backbone/touches/Tappable.h"
#include "game/creatures/behaviour/GenericBabySlot.h"
#include "game/creatures/behaviour/GenericSlot.h"
#include "game/creatures/growing/AnimalStage.h"
#include "game/furniture/SlotItem.h"

namespace nibbets {

// The bed in which all eggs and babies lie: in a row of places, and in baskets when the row is full. Who lies where is saved.
// Kids sleep in free places of the row, and adults stand beside the bed and make faces at the eggs and babies.
class NurseryBed : public SlotItem, public Tappable {
 public:
  static constexpr const char* KEY_SAVEDATA_SLOT_ANIMALS = "Nursery_Bed_Slots";
  static inline StaticEvent<int> OnBedSlotChange;
  static inline StaticEvent<std::string, AnimalStages::AnimalStage> OnAnimalLoaded;  // a saved egg or baby lies in its place

  // The ID of each place is its index.
  std::vector<GenericBabySlot> bedSlots;
  std::vector<GenericBabySlot> extraBedSlots;
  std::vector<GenericSlot> watchSlots;
  Ref<Animator> animator;                                    // a tap makes one of the pillows jump
  std::vector<engine::AnimationReference> facialAnimations;  // of watching adults
  std::vector<SoundItem> chattingSounds;
  SoundItem jumpSound, landingSound;  // of the pillows

  // ---- Placing creatures. `save` is off while the house is being set up.
  Ref<Animal> AddToSlotSpawn(int index, const std::string& animalKey, bool save);
  Ref<Animal> AddToExtraSlotSpawn(const std::string& animalKey, int index, bool save);  // `index` -1: the first free basket
  Ref<Animal> AddToSlotSpawnDebug(const std::string& animalKey, bool save);             // in the row or in a basket
  void AddToSlot(int index, const std::string& animalKey);                              // for a creature that is in the house already
  void AddToExtraSlot(const std::string& animalKey, int index);
  void NullSlot(GenericBabySlot& slot);
  void UpdateSlotInfo() { SaveData(); }

  // ---- Questions
  int GetAvailableBedSlotIndex() const;  // -1 if no place is free
  int GetAvailableExtraBedSlotIndex() const;
  GenericBabySlot* GetBedSlotByIndex(int index) { return &bedSlots.at(static_cast<std::size_t>(index)); }
  // Null, with a warning in the log, if the creature lies in none of these places.
  GenericBabySlot* GetBedSlotByAnimal(Ref<Animal> animal) { return animal ? GetBedSlotByAnimal(animal->GetAnimalKey()) : nullptr; }
  GenericBabySlot* GetBedSlotByAnimal(const std::string& animalKey);
  GenericBabySlot* GetExtraBedSlotByAnimal(Ref<Animal> animal);
  bool IsBabyAnimalInExtraSlot(Ref<Animal> animal) { return GetExtraBedSlotByAnimal(animal) != nullptr; }
  int GetBabyBedSlotCount() const;
  std::vector<GenericBabySlot>& GetExtraSlots() { return extraBedSlots; }

  // ---- Grown creatures; bound in content
  void ActivateSleep(Ref<GrownAnimal> kid, Slot::Completed onComplete);
  void ActivateWatch(Ref<GrownAnimal> adult, Slot::Completed onComplete);
  void ActivateInteraction(Ref<GrownAnimal> animal, Slot::Completed onComplete);  // kids sleep, adults watch
  void BounceStartEvent();
  void BounceLandingEvent();

  void Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) override;
  std::pair<float, float> GetSlotPositionOffset(Ref<GrownAnimal> animal, const std::string& target) override;
  Transform* GetTransform() override { return transform; }

  void onCreated() override;
  static void describe(Type<NurseryBed>& type);

 protected:
  bool Suits(const Slot& slot, const Animal& animal, const std::string& target) override;
  Way WayInto(const Slot& slot) const override;
  void Leave(const Stay& stay) override;
  void End(const Stay& stay, bool success) override;
  bool InvitesCarried() const override;
  bool Invites(const Slot& slot) const override { return slot.IsEmpty(); }
  void OnTap() override;

 private:
  void OfferPlaces();
  std::vector<const GenericBabySlot*> LittleOnes() const;  // the taken places of the row
  void Approach(const Stay& stay);
  void Watch(const Stay& stay, Direction facing, int round);

  Ref<Animal> SpawnBabyAnimalAtPosition(const std::string& animalKey, glm::vec3 position);
  void OnLoadAnimal(const std::string& animalKey, AnimalStages::AnimalStage stage);
  void OnUnlockAnimal(const std::string& animalKey);
  void SaveData();
  void Reserve(int index, const std::string& animalKey);

  std::vector<std::string> slotsArray;  // the saved creature keys: one for each place of the row, then those in baskets
  Ref<SoundObject> chattingSoundObject;
};

}  // namespace nibbets
