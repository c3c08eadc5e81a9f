#include "game/furniture/food/Fridge.h"

#include <algorithm>

#include "framework/SplitText.h"
#include "framework/saving/SavedData.h"
#include "game/backbone/TimerManager.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/furniture/food/FoodItemSlot.h"
#include "game/furniture/machines/QPMManager.h"
#include "game/house/things/FoodItemManagerData.h"

namespace nibbets {
namespace {

constexpr int kDoorTrack = 9;  // the skeleton's track for the door; those from 1 on belong to the places on the shelves

using Menu = std::vector<const FoodItemManagerData::Row*>;
Menu FoodForAdults() { return FoodItemManager::Instance->data->EatenBy(&FoodItemData::edibleByAdult); }

}  // namespace

void Fridge::describe(Type<Fridge>& type) {
  type.base<WheelMachine>().field("fridgeDoor", &Fridge::fridgeDoor).field("fridgeCollider", &Fridge::fridgeCollider);
  type.field("openSound", &Fridge::openSound).field("closeSound", &Fridge::closeSound).field("foodSlotSound", &Fridge::foodSlotSound);
}

void Fridge::onCreated() {
  WheelMachine::onCreated();
  foodItemSlots = object->getAllInChildren<FoodItemSlot>(Inactive::Include);
}

void Fridge::onStarted() { RestoreShelves(); }

void Fridge::onFrame() {
  WheelMachine::onFrame();
  if (!doorOpen) return;
  doorOpenTime -= Time::delta();
  if (doorOpenTime <= 0) OpenFridgeDoor();  // `OpenFridgeDoor` closes an open door
}

// ---- The door

bool Fridge::OpenFridgeDoor() {
  if (doorTrackEntry && !doorTrackEntry->isComplete()) return doorOpen;
  constexpr float kBack = 0.5f;  // the collider moves back while the door is open, so that it does not cover the food
  doorOpen = !doorOpen;
  doorOpenTime = DoorTimeLimit;
  doorTrackEntry = Movements()->set(kDoorTrack, doorOpen ? "track 9 door open" : "track 9 door close", false);
  SoundManager::Play(Ref<Transform>(transform), doorOpen ? &openSound : &closeSound);
  fridgeCollider->setCenter(fridgeCollider->center() + glm::vec3(0, 0, doorOpen ? kBack : -kBack));
  if (doorOpen)
    fridgeDoor->HandleDoorOpening();
  else
    fridgeDoor->HandleDoorClosing();
  return doorOpen;
}

// ---- The shelves

bool Fridge::IsFull() const { return std::ranges::all_of(foodItemSlots, &FoodItemSlot::spawnedItem); }

void Fridge::Fill(FoodItemSlot& place, const FoodItemData& food) {
  place.ChangeSprite(food.sprite);
  place.spawnedItem = true;
}

void Fridge::ShowArrival(std::size_t place) {
  const auto number = std::to_string(place + 1);
  Movements()->set(static_cast<int>(place) + 1, "track " + number + " food slot " + number, false);
}

std::string Fridge::ShelfText() const {
  std::vector<std::string> keys;
  for (auto& place : foodItemSlots) keys.push_back(place->foodKey);
  return Join(keys, ";");
}

void Fridge::UpdateSaveData() const { SavedData::SetString(KEY_SAVEDATA, ShelfText() + ";"); }

// Saved food that the game no longer has leaves its place empty.
void Fridge::RestoreShelves() {
  if (std::exchange(isRestored, true)) return;
  if (!SavedData::HasKey(KEY_SAVEDATA)) return;
  const auto keys = Split(SavedData::GetString(KEY_SAVEDATA), ';');
  const auto menu = FoodForAdults();
  for (std::size_t i = 0; i < std::min(keys.size(), foodItemSlots.size()); ++i) {
    if (keys[i].empty()) continue;
    Log::info("Spawning in saved fridge food: " + std::to_string(i) + " " + keys[i]);
    const auto food = std::ranges::find(menu, keys[i], &FoodItemManagerData::Row::Key);
    if (food == menu.end()) continue;
    ShowArrival(i);
    Fill(*foodItemSlots[i], (*food)->Value);
  }
}

// ---- A creature runs in the wheel

bool Fridge::Suits(const nibbets::Slot& slot, const Animal& animal, const std::string& target) {
  return WheelMachine::Suits(slot, animal, target) && !IsFull();
}

Fridge::Way Fridge::WayInto(const nibbets::Slot& slot) const {
  auto way = WheelMachine::WayInto(slot);
  way.stepAside = 4;  // creatures get out beside the fridge, not in front of its door
  return way;
}

void Fridge::InteractQPM(const Stay& stay) {
  StartWheel(stay.Grown());
  StartPeriod();
}

void Fridge::EndPeriod() {
  // The picture comes a little later than the movement that brings it, otherwise the food shows in its place too early.
  constexpr float kPictureDelay = 0.05f;
  StopTimer();
  const auto place = std::ranges::find(foodItemSlots, false, &FoodItemSlot::spawnedItem);
  const auto menu = FoodForAdults();
  if (place == foodItemSlots.end() || menu.empty()) return Leave(Runner());
  ShowArrival(static_cast<std::size_t>(place - foodItemSlots.begin()));
  SoundManager::Play(Ref<Transform>(transform), &foodSlotSound);
  after(kPictureDelay, [this, place = *place, food = Random::choice(menu)->Value] {
    Fill(*place, food);
    SavedData::SetString(KEY_SAVEDATA, ShelfText());
  });
  const bool hasRoom = std::any_of(place + 1, foodItemSlots.end(), [](auto& later) { return !later->spawnedItem; });
  if (hasRoom)
    StartPeriod();
  else
    Leave(Runner());
}

// ---- Food made while the game was closed

void Fridge::GiveOfflineCompletedReward(const std::string& animalKey) {
  const auto timer = TimerManager::Instance->GetTimer(_TIMER_KEY);
  const auto menu = FoodForAdults();
  if (!timer || menu.empty()) return;
  RestoreShelves();
  const int period = CalculateTimeForNextItem();
  auto left = Time::unixSeconds() - timer->GetTargetTime() + (timer->IsDone() ? period : 0);
  for (auto& place : foodItemSlots) {
    if (place->spawnedItem || period >= left) continue;
    Fill(*place, Random::choice(menu)->Value);
    left -= period;
  }
  SavedData::SetString(KEY_SAVEDATA, ShelfText());
  if (IsFull()) return QPMManager::Instance->ReleaseEntry(animalKey);
  SetTimer(period);  // begins a new round, since the time until now has been turned into food
  SetAnimalIntoMachine(animalKey);
}

}  // namespace nibbets
