#pragma once

#include "engine/physics/Collider3D.h"
#include "game/furniture/food/FridgeDoorClick.h"
#include "game/furniture/machines/WheelMachine.h"

namespace nibbets {

class FoodItemSlot;
struct FoodItemData;

// Where the grown-ups' food comes from. An adult that runs in its wheel fills the shelves, one food after the other; the
// player opens the door and takes them out. What is on the shelves stays there over restarts.
class Fridge : public WheelMachine {
 public:
  static constexpr const char* _TIMER_KEY = "FridgeTimerKey";
  static constexpr const char* KEY_SAVEDATA = "Kitchen_Fridge_Slots";
  static constexpr float DoorTimeLimit = 10;  // seconds after which it closes by itself

  std::vector<Ref<FoodItemSlot>> foodItemSlots;  // the places on its shelves
  Ref<FridgeDoorClick> fridgeDoor;
  Ref<BoxCollider3D> fridgeCollider;
  SoundItem openSound, closeSound, foodSlotSound;
  bool doorOpen = false;

  Fridge() : WheelMachine({8, "wheel", 7}) {}

  // Opens or closes it, unless it is still moving. Tells whether it is open now.
  bool OpenFridgeDoor();
  void UpdateSaveData() const;  // somebody has taken something out

  std::string TimerKey() const override { return _TIMER_KEY; }
  void GiveOfflineCompletedReward(const std::string& animalKey) override;

  void onCreated() override;
  void onStarted() override;
  void onFrame() override;
  static void describe(Type<Fridge>& type);

 private:
  bool Suits(const nibbets::Slot& slot, const Animal& animal, const std::string& target) override;
  Way WayInto(const nibbets::Slot& slot) const override;
  // One that came by itself has other plans by tomorrow.
  bool Remembers(bool wasDropped) const override { return wasDropped; }
  void InteractQPM(const Stay& stay) override;
  void EndPeriod() override;

  bool IsFull() const;
  void Fill(FoodItemSlot& place, const FoodItemData& food);
  void ShowArrival(std::size_t place);
  void RestoreShelves();
  std::string ShelfText() const;

  Ref<TrackEntry> doorTrackEntry;  // its last movement
  float doorOpenTime = 0;          // seconds left
  bool isRestored = false;
};

}  // namespace nibbets
