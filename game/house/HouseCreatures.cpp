#include "game/house/HouseCreatures.h"

#include <algorithm>

#include "engine/navigation/NavAgent.h"
#include "framework/saving/SavedData.h"
#include "game/backbone/GlobalConstants.h"
#include "game/creatures/Adult.h"
#include "game/creatures/Baby.h"
#include "game/creatures/Kid.h"
#include "game/creatures/bodies/HoldObjectController.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/furniture/beds/NurseryBed.h"
#include "game/house/HouseAreas.h"
#include "game/house/HouseManager.h"
#include "game/house/places/HouseFloor.h"
#include "game/house/things/ItemManager.h"
#include "game/progression/eggs/Egg.h"

namespace nibbets {
namespace {

constexpr float kDistanceBetweenCreatures = 1.8f;

// A creature's saved place can be in a closed room: when a story is left early, the room that it was to open stays closed.
bool IsInClosedRoom(float x) {
  const auto& rooms = HouseAreas::Instance->rooms;
  return std::any_of(rooms.begin(), rooms.end(), [x](auto& room) { return !room->isActive && room->Contains(x); });
}

}  // namespace

// The value is first written after the first egg has hatched, so a damaged value also means that the player has played before.
bool HouseCreatures::IsFirstTimePlaying() { return SavedData::ReadInt(FIRST_TIME_PLAYING_STRING, 1, 0) == 1; }

// On the first run the first creature is left out, because `HouseController::PlayStartAnimation` hands out its egg. On later runs
// a first creature with a damaged record starts again as an egg, since the game cannot go on without it.
void HouseCreatures::LoadAnimals() {
  for (auto& row : AnimalManager::Instance->data->animalDict) {
    if (row.Key == FirstAnimalKey && IsFirstTimePlaying()) continue;
    const auto stage = AnimalManager::Instance->GetAnimalStage(row.Key);
    if (stage != AnimalManager::Locked) OnLoadAnimal(row.Key, stage);
  }
  const auto& first = FirstAnimalKey;
  if (!IsFirstTimePlaying() && SavedData::HasKey(std::string(AnimalManager::AnimalPrefix) + first) && AnimalManager::Instance->IsAnimalLocked(first))
    AnimalManager::Instance->UnlockAnimal(first, AnimalManager::Egg);
}

// Places kids and adults; `NurseryBed` places eggs and babies.
void HouseCreatures::OnLoadAnimalHouse(const std::string& animalKey, AnimalStage stage) {
  if (stage == AnimalManager::Kid || stage == AnimalManager::Adult) PlaceSaved(animalKey, stage);
  OnSpawnAnimal(animalKey, stage);
}

// Spawning a creature overwrites its saved needs, so they are copied first.
void HouseCreatures::PlaceSaved(const std::string& animalKey, AnimalStage stage) {
  const auto record = HouseManager::Instance->GetAnimalHouseData(animalKey);
  const auto needs = record && record->savedNeeds ? *record->savedNeeds : std::vector<AnimalNeedKVP>();
  const bool stays = record && !IsInClosedRoom(record->position.x);
  const auto place =
      stays ? glm::vec3(record->position.x, HouseFloor::GetFloorYFromZStatic(record->position.y), record->position.y) : FreeStartingPlace();
  const auto animal = stage == AnimalManager::Kid ? SpawnKid(animalKey, place) : SpawnAdult(animalKey, place);
  const auto grown = animal ? animal->object->get<GrownAnimal>() : Ref<GrownAnimal>();
  if (!grown) return;
  const auto kid = grown.as<Kid>();
  const bool isRested = kid && kid->HasSleptWhileAway();  // the saved energy is from before that sleep
  for (auto& need : needs)
    if (need.need != ENERGY || !isRested) grown->SetNeedValue(need.need, need.value);
}

// Creatures without a saved place stand in a row beside each other.
glm::vec3 HouseCreatures::FreeStartingPlace() const {
  auto place = *defaultAnimalSpawnPos;
  const auto isHere = [&](auto& animal) {
    return animal.second && glm::distance(animal.second->transform->position(), place) < kDistanceBetweenCreatures;
  };
  while (std::any_of(animalList.begin(), animalList.end(), isHere)) place.x += kDistanceBetweenCreatures;
  return place;
}

// ---- The creatures' objects

Ref<SceneObject> HouseCreatures::GetAnimalObject(const std::string& animalKey) const {
  const auto found = animalList.find(animalKey);
  return found == animalList.end() ? Ref<SceneObject>() : found->second;
}

void HouseCreatures::ChangeAnimalObject(const std::string& animalKey, Ref<SceneObject> animalObject, bool destroyExisting) {
  const auto existing = GetAnimalObject(animalKey);
  if (existing && destroyExisting) {
    if (existing->get<BabyAnimal>() && nurseryBed)
      if (auto* slot = nurseryBed->GetBedSlotByAnimal(animalKey)) nurseryBed->NullSlot(*slot);
    destroy(existing);
  }
  animalList[animalKey] = animalObject;
}

Ref<Animal> HouseCreatures::Place(Ref<SceneObject> animalTemplate, const std::string& animalKey, const char* suffix, glm::vec3 pos) {
  const auto made = instantiate(animalTemplate, glm::vec3(0), glm::quat(1, 0, 0, 0));
  if (!made) return {};
  ChangeAnimalObject(animalKey, made, true);
  made->name = animalKey + suffix;
  made->transform->setPosition(pos);
  return made->get<Animal>();
}

Ref<Animal> HouseCreatures::SpawnEgg(const std::string& animalKey, glm::vec3 pos) {
  const auto egg = Place(eggTemplate, animalKey, "_EGG", pos);
  if (egg) egg->Init(animalKey);
  return egg;
}

Ref<Animal> HouseCreatures::SpawnBaby(const std::string& animalKey, glm::vec3 pos) {
  const auto baby = Place(babyTemplate, animalKey, "_BABY", pos);
  if (baby) baby->Init(animalKey);
  return baby;
}

Ref<Animal> HouseCreatures::SpawnKid(const std::string& animalKey, glm::vec3 pos) {
  const auto kid = Place(kidTemplate, animalKey, "_KID", pos);
  if (!kid) return kid;
  if (const auto agent = kid->object->get<NavAgent>()) agent->setPriority((*priority)++);
  kid->Init(animalKey);
  return kid;
}

Ref<Animal> HouseCreatures::SpawnAdult(const std::string& animalKey, glm::vec3 pos) {
  const auto adult = Place(adultTemplate, animalKey, "_ADULT", pos);
  if (!adult) return adult;
  if (const auto agent = adult->object->get<NavAgent>()) {
    agent->setEnabled(false);
    agent->setPriority((*priority)++);
  }
  if (const auto paws = adult->object->get<HoldObjectController>()) paws->Init(animalKey);
  adult->Init(animalKey);
  HouseManager::Instance->AddAnimalHouseData(animalKey);
  return adult;
}

Ref<Animal> HouseCreatures::SpawnAnimal(const std::string& name, AnimalStage stage, glm::vec3 pos) {
  switch (stage) {
    case AnimalManager::Egg:
    case AnimalManager::Baby: return nurseryBed ? nurseryBed->AddToSlotSpawnDebug(name, true) : Ref<Animal>();
    case AnimalManager::Kid: return SpawnKid(name, pos);
    case AnimalManager::Adult: return SpawnAdult(name, pos);
    default: return {};
  }
}

bool HouseCreatures::IsMilkMachineUnlocked() const {
  const auto machine = ItemManager::Instance ? ItemManager::Instance->GetItem(GlobalConstants::MILK_MACHINE_TAG) : Ref<ItemBase>();
  return machine && machine->object->isActiveInHierarchy();
}

// ---- Carried creatures. `HouseTouchController::UpdateDragFlags` corrects the flags when a creature is let go.

void HouseCreatures::TrackAnimalDrag(Ref<GrownAnimal> animal) {
  draggedAnimals.push_back(animal);
  isNibbetBeingDragged = true;
  if (dynamic_cast<Adult*>(animal.get()))
    isAdultBeingDragged = true;
  else if (dynamic_cast<Kid*>(animal.get()))
    isKidBeingDragged = true;
  if (animal->animalType == AnimalData::Bird)
    isBirdBeingDragged = true;
  else
    isAnimalBeingDragged = true;
}

bool HouseCreatures::DraggedAnimalsWantToSleep() const {
  const auto isTired = [](auto& animal) { return animal && animal->GetNeedValue(ENERGY) < 90; };
  return std::any_of(draggedAnimals.begin(), draggedAnimals.end(), isTired);
}

void HouseCreatures::describe(Type<HouseCreatures>& type) {
  using H = HouseCreatures;
  type.field("eggTemplate", &H::eggTemplate).field("babyTemplate", &H::babyTemplate).field("kidTemplate", &H::kidTemplate);
  type.field("adultTemplate", &H::adultTemplate).field("sleepEmoticon", &H::sleepEmoticon);
  type.field("hungerEmoticonKid", &H::hungerEmoticonKid).field("hungerEmoticonAdult", &H::hungerEmoticonAdult);
}

}  // namespace nibbets
