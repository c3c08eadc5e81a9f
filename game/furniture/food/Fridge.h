#pragma once

#include "engine/physics/Collider3D.h"
#include "game/furniture/food/FridgeDoorClick.h"
#include "game/furniture/machines/WheelMachine.h"

namespace nibbets {

class FoodItemSlot;
struct FoodItemData;

// Where the grown-ups' food comes from. An adult that runs in its wheel fills the shelves, one food after the other; the
// player opens the door and takes the food out. What is on the shelves is saved.
class Fridge : public WheelMachine {
 public:
  static constexpr const char* _TIMER_KEY = "FridgeTimerKey";
  static constexpr const char* KEY_SAVEDATA = "Kitchen_Fridge_Slots";
  static constexpr float DoorTimeLimit = 10;  // seconds after which the door closes by itself

  std::vector<Ref<FoodItemSlot>> foodItemSlots;  // the places on its shelves
  Ref<FridgeDoorClick> fridgeDoor;
  Ref<BoxCollider3D> fridgeCollider;
  SoundItem openSound, closeSound, foodSlotSound;
  bool doorOpen = false;

  Fridge() : WheelMachine({8, "wheel", 7}) {}

  // Opens the door if it is closed and closes it if it is open, unless it is still moving. Returns whether it is open now.
  bool OpenFridgeDoor();
  void UpdateSaveData() const;  // call after taking food out

  std::string TimerKey() const override { return _TIMER_KEY; }
  void GiveOfflineCompletedReward(const std::string& animalKey) override;

  void onCreated() override;
  void onStarted() override;
  void onFrame() override;
  static void describe(Type<Fridge>& type);

 private:
  bool Suits(const nibbets::Slot& slot, const Animal& animal, const std::string& target) override;
  Way WayInto(const nibbets::Slot& slot) const override;
  // After a restart, only creatures that the player has put into the wheel go on running.
  bool Remembers(bool wasDropped) const override { return wasDropped; }
  void InteractQPM(const Stay& stay) override;
  void EndPeriod() override;

  bool IsFull() const;
  void Fill(FoodItemSlot& place, const FoodItemData& food);
  void ShowArrival(std::size_t place);
  void RestoreShelves();
  std::string ShelfText() const;

  Ref<TrackEntry> doorTrackEntry;  // the last movement of the door
  float doorOpenTime = 0;          // seconds until the door closes by itself
  bool isRestored = false;
};

}  // namespace nibbets
