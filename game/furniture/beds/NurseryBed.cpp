/*
 * Decides which egg or baby lies in which place of the row or in which basket, and keeps that in
 * the saved data. At the start the saved keys are read into `slotsArray`, and each loaded animal
 * is spawned at the index of its key; newly unlocked ones prefer the middle. While the house
 * loads, nothing is saved and `slotsArray` alone holds the places still promised to others. After
 * that `SaveData` rebuilds both the text and `slotsArray` from the places themselves.
 */
#include "game/furniture/beds/NurseryBed.h"

#include <algorithm>

#include "framework/SplitText.h"
#include "framework/saving/SavedData.h"
#include "game/creatures/Baby.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/house/HouseCreatures.h"
#include "game/house/HouseManager.h"

namespace nibbets {
namespace {

constexpr int kMiddlePlace = 1;  // the first egg lies in the middle of the bed

std::string KeyIn(const GenericBabySlot& slot) { return slot.activeBabyAnimal ? slot.activeBabyAnimal->GetAnimalKey() : ""; }

}  // namespace

// The nursery bed is never in a box: it unlocks itself when the game starts for the first time.
void NurseryBed::onCreated() {
  if (IsLocked()) SavedData::SetString(savedataUnlockKey(), std::to_string(Time::unixSeconds()));
  SlotItem::onCreated();
  OfferPlaces();
  // The index in this list is the index of the place, so the first animal comes to lie at index 1,
  // the same place as `kMiddlePlace`.
  slotsArray = HouseCreatures::IsFirstTimePlaying() ? std::vector<std::string>{"", HouseCreatures::FirstAnimalKey, ""}
                                                    : Split(SavedData::GetString(KEY_SAVEDATA_SLOT_ANIMALS), ';');
  // Subscribed only after `slotsArray` is filled, because `OnLoadAnimal` looks up its places
  // there.
  HouseCreatures::OnLoadAnimal.add(this, &NurseryBed::OnLoadAnimal);
  AnimalManager::OnUnlockAnimal.add(this, &NurseryBed::OnUnlockAnimal);
  HouseCreatures::Instance->nurseryBed = this;
}

// ---- Who lies where when the house is set up

void NurseryBed::OnLoadAnimal(const std::string& animalKey, AnimalManager::AnimalStage stage) {
  if (stage != AnimalManager::Egg && stage != AnimalManager::Baby) return;
  const int places = static_cast<int>(bedSlots.size());
  const auto saved = std::find(slotsArray.begin(), slotsArray.end(), animalKey);
  if (saved != slotsArray.end()) {
    // With three places, a key at index 1 goes to place 1, while one at index 3 or later belongs
    // in a basket. Empty baskets are not saved, so such an index doesn't tell which basket it was,
    // and -1 takes the first free one.
    const int index = static_cast<int>(saved - slotsArray.begin());
    if (index < places)
      AddToSlotSpawn(index, animalKey, false);
    else
      AddToExtraSlotSpawn(animalKey, -1, false);
    return OnAnimalLoaded(animalKey, stage);
  }
  // `slotsArray` can be shorter than `bedSlots`: the places after its end are free unless a creature lies there already.
  int empty = static_cast<int>(std::find(slotsArray.begin(), slotsArray.end(), "") - slotsArray.begin());
  while (empty < places && !bedSlots[static_cast<std::size_t>(empty)].IsEmpty()) ++empty;
  // For keys {"a", "b"} and three places the search for a gap ends at 2, the first place that the
  // list doesn't cover. Only when the count reaches the number of places is the row full.
  if (empty >= places) {
    AddToExtraSlotSpawn(animalKey, -1, false);
    return;
  }
  AddToSlotSpawn(empty, animalKey, false);
  OnAnimalLoaded(animalKey, stage);
}

void NurseryBed::OnUnlockAnimal(const std::string& animalKey) {
  // The size is checked first because `[]` on a vector has no bounds check, and a bed may have
  // fewer than two places.
  const bool middleIsFree = static_cast<int>(bedSlots.size()) > kMiddlePlace && bedSlots[kMiddlePlace].IsEmpty();
  const int index = middleIsFree ? kMiddlePlace : GetAvailableBedSlotIndex();
  if (index >= 0)
    AddToSlotSpawn(index, animalKey, true);
  else
    AddToExtraSlotSpawn(animalKey, -1, true);
}

// ---- Placing

Ref<Animal> NurseryBed::SpawnBabyAnimalAtPosition(const std::string& animalKey, glm::vec3 position) {
  auto& house = *HouseCreatures::Instance;
  const auto stage = AnimalManager::Instance->GetAnimalStage(animalKey);
  if (stage == AnimalManager::Egg) return house.SpawnEgg(animalKey, position);
  if (stage != AnimalManager::Baby) return {};
  // Read the saved needs first: `SpawnBaby` replaces them with those of a new baby.
  const auto record = HouseManager::Instance->GetAnimalHouseData(animalKey);
  const auto needs = record && record->savedNeeds ? *record->savedNeeds : std::vector<AnimalNeedKVP>();
  const auto animal = house.SpawnBaby(animalKey, position);
  // Needs are given back only to a spawned `BabyAnimal`; without a saved record the list is empty
  // and the new baby keeps its own values.
  if (const auto baby = animal ? animal->object->get<BabyAnimal>() : Ref<BabyAnimal>())
    for (auto& need : needs) baby->SetNeedValue(need.need, need.value);
  return animal;
}

// Marks the place as taken in `slotsArray`, where `OnLoadAnimal` looks for gaps; otherwise the
// next animal without a saved place could pick the same one. A short list is filled up with empty
// keys: index 2 in a list of one makes it three long, and index 1 stays a gap.
void NurseryBed::Reserve(int index, const std::string& animalKey) {
  const auto place = static_cast<std::size_t>(index);
  if (slotsArray.size() <= place) slotsArray.resize(place + 1);
  slotsArray[place] = animalKey;
}

Ref<Animal> NurseryBed::AddToSlotSpawn(int index, const std::string& animalKey, bool save) {
  // `GetBedSlotByIndex` uses `at`, so an index outside the row throws. The place is filled before
  // `OnBedSlotChange` is raised, so listeners find its new state.
  auto& slot = *GetBedSlotByIndex(index);
  const auto animal = SpawnBabyAnimalAtPosition(animalKey, transform->position() + slot.positionOffset);
  slot.activeBabyAnimal = animal ? animal->object->get<BabyAnimal>() : Ref<BabyAnimal>();
  Reserve(index, animalKey);
  OnBedSlotChange(index);
  if (save) SaveData();
  return animal;
}

Ref<Animal> NurseryBed::AddToExtraSlotSpawn(const std::string& animalKey, int index, bool save) {
  // `index` is only a wish: -1, a number past the last basket or a basket with a baby in it leads
  // to the first free basket instead.
  const bool isFree =
      index >= 0 && index < static_cast<int>(extraBedSlots.size()) && !extraBedSlots[static_cast<std::size_t>(index)].activeBabyAnimal;
  const int place = isFree ? index : GetAvailableExtraBedSlotIndex();
  if (place < 0) {
    Log::error("Couldn't find an extra bed slot to spawn " + animalKey + ".");
    return {};
  }
  auto& slot = extraBedSlots[static_cast<std::size_t>(place)];
  const auto animal = SpawnBabyAnimalAtPosition(animalKey, transform->position() + slot.positionOffset);
  slot.activeBabyAnimal = animal ? animal->object->get<BabyAnimal>() : Ref<BabyAnimal>();
  if (save) SaveData();
  if (slot.activeBabyAnimal) slot.activeBabyAnimal->EnableBedSkin();
  return animal;
}

Ref<Animal> NurseryBed::AddToSlotSpawnDebug(const std::string& animalKey, bool save) {
  if (const int index = GetAvailableBedSlotIndex(); index >= 0) return AddToSlotSpawn(index, animalKey, save);
  const int extra = GetAvailableExtraBedSlotIndex();
  if (extra < 0) return {};
  const auto animal = AddToExtraSlotSpawn(animalKey, extra, save);
  OnBedSlotChange(extra);
  return animal;
}

// Spawns nothing: it only points the place at the creature's living object, and the place becomes
// empty if the house has none for this key. The place where the creature lay before is not cleared
// here.
void NurseryBed::AddToSlot(int index, const std::string& animalKey) {
  Log::info("Add to Slot");
  const auto living = HouseCreatures::Instance->GetAnimalObject(animalKey);
  GetBedSlotByIndex(index)->activeBabyAnimal = living ? living->get<BabyAnimal>() : Ref<BabyAnimal>();
  OnBedSlotChange(index);
  SaveData();
}

void NurseryBed::AddToExtraSlot(const std::string& animalKey, int index) {
  // A basket that holds this same creature doesn't count as taken, so it can be put back where it
  // lies. The check for a negative index must come before this call, because the cast would turn
  // it into a huge number.
  const auto taken = [&](int place) {
    const auto key = KeyIn(extraBedSlots.at(static_cast<std::size_t>(place)));
    return !key.empty() && key != animalKey;
  };
  if (index < 0 || taken(index)) index = GetAvailableExtraBedSlotIndex();
  if (index < 0) {
    Log::error("Couldn't find an extra bed slot to spawn " + animalKey + ".");
    return;
  }
  Log::info("Add to Extra Slot");
  const auto living = HouseCreatures::Instance->GetAnimalObject(animalKey);
  extraBedSlots.at(static_cast<std::size_t>(index)).activeBabyAnimal = living ? living->get<BabyAnimal>() : Ref<BabyAnimal>();
  SaveData();
}

// Doesn't save. Until `UpdateSlotInfo` or another saving call runs, the stored text still names
// the creature in this place.
void NurseryBed::NullSlot(GenericBabySlot& slot) {
  slot.activeBabyAnimal = {};
  OnBedSlotChange(slot.ID);
}

// The row writes a key for each place, even an empty one, so that position and index agree;
// baskets add only the keys they hold. A row of a, nobody, b and baskets of nobody, c give
// "a;;b;c".
void NurseryBed::SaveData() {
  std::string text;
  for (std::size_t i = 0; i < bedSlots.size(); ++i) text += (i ? ";" : "") + KeyIn(bedSlots[i]);
  for (auto& slot : extraBedSlots)
    if (const auto key = KeyIn(slot); !key.empty()) text += (text.empty() ? "" : ";") + key;
  SavedData::SetString(KEY_SAVEDATA_SLOT_ANIMALS, text);
  // Keeps the list in memory equal to the stored text, dropping keys whose creatures no longer lie
  // here.
  slotsArray = Split(text, ';');
}

// ---- Questions

int NurseryBed::GetAvailableBedSlotIndex() const {
  const auto found = std::find_if(bedSlots.begin(), bedSlots.end(), [](auto& slot) { return slot.IsEmpty(); });
  return found == bedSlots.end() ? -1 : static_cast<int>(found - bedSlots.begin());
}

int NurseryBed::GetAvailableExtraBedSlotIndex() const {
  // It is enough to look for a baby, because `OfferPlaces` never offers baskets to grown
  // creatures.
  const auto found = std::find_if(extraBedSlots.begin(), extraBedSlots.end(), [](auto& slot) { return !slot.activeBabyAnimal; });
  return found == extraBedSlots.end() ? -1 : static_cast<int>(found - extraBedSlots.begin());
}

GenericBabySlot* NurseryBed::GetBedSlotByAnimal(const std::string& animalKey) {
  // A place of the row can hold a grown sleeper in `activeAnimal` or an egg or baby in
  // `activeBabyAnimal`, so both are compared.
  const auto holds = [&](auto& animal) { return animal && animal->animalKey == animalKey; };
  for (auto& slot : bedSlots)
    if (holds(slot.activeAnimal) || holds(slot.activeBabyAnimal)) return &slot;
  Log::warning(object->name + " - " + animalKey + " is not active inside a Slot.");
  return nullptr;
}

GenericBabySlot* NurseryBed::GetExtraBedSlotByAnimal(Ref<Animal> animal) {
  for (auto& slot : extraBedSlots)
    if (animal && slot.activeBabyAnimal && slot.activeBabyAnimal.get() == animal.get()) return &slot;
  Log::warning(object->name + " - The given Animal is not active inside a Slot.");
  return nullptr;
}

int NurseryBed::GetBabyBedSlotCount() const {
  // The cast gives null for an empty place and for a `BabyAnimal` that is not a `Baby`, so neither
  // is counted.
  return static_cast<int>(
      std::count_if(bedSlots.begin(), bedSlots.end(), [](auto& slot) { return dynamic_cast<const Baby*>(slot.activeBabyAnimal.get()) != nullptr; }));
}

}  // namespace nibbets
