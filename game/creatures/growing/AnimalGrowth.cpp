#include <cmath>

#include "engine/navigation/NavAgent.h"
#include "engine/physics/Physics3D.h"
#include "framework/saving/SavedData.h"
#include "game/creatures/Adult.h"
#include "game/creatures/Baby.h"
#include "game/creatures/Kid.h"
#include "game/creatures/bodies/JumpingController.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/creatures/growing/GrowthRounds.h"
#include "game/creatures/growing/HatchingStars.h"
#include "game/furniture/beds/NurseryBed.h"
#include "game/house/HouseCollectables.h"
#include "game/house/HouseCreatures.h"
#include "game/house/places/HouseFloor.h"
#include "game/house/purse/CollectibleReward.h"
#include "game/house/things/ItemManager.h"
#include "game/progression/boxes/StickerBox.h"
#include "services/ads_analytics/analytics/TraceLogging.h"
#include "services/ads_analytics/pulse/KivoPulse.h"

// How a creature grows from one stage of its life into the next, and what the player gets for it.
namespace nibbets {
namespace {

constexpr float kCeremony = 5;  // seconds in which the player watches an egg hatch
constexpr float kFloorBeforeBed = 4;

const char* GrowthName(AnimalManager::AnimalStage from) {
  switch (from) {
    case AnimalManager::Egg: return "Hatched";
    case AnimalManager::Baby: return "Grown To Kid";
    case AnimalManager::Kid: return "Grown To Adult";
    default: return "";
  }
}

// The stars for an adult fall further apart than those for a baby or a kid, so that its large body does not hide them.
glm::vec3 RewardOffset(AnimalManager::AnimalStage stage, int i) {
  static constexpr glm::vec3 aroundAdult[] = {{-3.27f, 1, 0}, {-1.98f, 1, 0}, {1.68f, 1, 0}};
  static constexpr glm::vec3 aroundSmall[] = {{0, 0, 0}, {-0.75f, 0, 0.001f}, {0.75f, 0, 0.002f}};
  return stage == AnimalManager::Adult ? aroundAdult[i] : aroundSmall[i];
}

}  // namespace

void AnimalManager::GrowAnimal(const std::string& animalKey) {
  const auto stage = GetAnimalStage(animalKey);
  if (!HouseCreatures::Instance || stage == Adult) return;
  const auto animal = HouseCreatures::Instance->GetAnimalObject(animalKey);
  if (!animal && stage != Locked) return;
  TrackGrowth(animalKey, stage);
  switch (stage) {
    case Kid: return GrowKid(animalKey, *animal);
    case Baby: return GrowBaby(animalKey, *animal);
    case Egg: return HatchEgg(animalKey, *animal);
    default: Log::warning("animal " + animalKey + " is not in a growable state");
  }
}

void AnimalManager::TrackGrowth(const std::string& animalKey, AnimalStage stage) const {
  const int minutes = static_cast<int>(SavedData::total_play_time / 60);
  KivoPulse::TrackEvent("Pets", std::string("Pets ") + GrowthName(stage), std::to_string(GetUnlockedAnimalCount()), std::to_string(minutes), minutes);
  TraceLogging::Log(TraceLogging::LogPrio::HIGH, typeid(AnimalManager), animalKey + " Growing Up From " + StageName(stage));
}

void AnimalManager::GrowKid(const std::string& animalKey, SceneObject& kid) {
  const auto position = kid.transform->position();
  destroy(Ref<SceneObject>(&kid));
  SetAnimalStage(animalKey, Adult);
  const auto adult = HouseCreatures::Instance->SpawnAdult(animalKey, position);
  if (!adult) return;
  if (const auto ground = Physics3D::sphereCast(position, 1, {0, -1, 0}, Physics3D::kUnlimited, Layers::mask({"Background"}), Triggers::Skip))
    adult->transform->setPosition(ground->point);
  const auto place = adult->transform->position();
  Log::info(animalKey + " Adult spawned at (" + std::to_string(place.x) + ", " + std::to_string(place.y) + ", " + std::to_string(place.z) + ")");
  if (const auto agent = adult->object->get<NavAgent>()) {  // switched on anew, the agent finds the floor at the new position
    agent->setEnabled(false);
    agent->setEnabled(true);
  }
  DropRewardsAt(*adult->object, animalKey);
}

// The new kid jumps out of the nursery bed onto the floor in front.
void AnimalManager::GrowBaby(const std::string& animalKey, SceneObject& baby) {
  auto& house = *HouseCreatures::Instance;
  const auto position = baby.transform->position();
  const float floorZ = (house.nurseryBed ? house.nurseryBed->transform->position().z : position.z) - kFloorBeforeBed;
  SetAnimalStage(animalKey, Kid);
  GrowthRounds::BeginAnew(animalKey);
  const auto kid = house.SpawnKid(animalKey, position).as<GrownAnimal>();
  if (!kid) return;
  kid->behaviourState = GrownAnimal::ANIMAL_BEHAVIOUR_STATE::Manual;
  kid->ChangeBodyState(GrownAnimal::ANIMAL_BODY_STATE::Jumping);
  const auto stand = [kid](bool) {
    if (!kid) return;
    if (kid->bodyState() == GrownAnimal::ANIMAL_BODY_STATE::Jumping) kid->ChangeBodyState(GrownAnimal::ANIMAL_BODY_STATE::None);
    kid->EnableDisableNavmeshAgent(true);
    kid->behaviourState = GrownAnimal::ANIMAL_BEHAVIOUR_STATE::AI;
  };
  const glm::vec3 floor(kid->transform->position().x, HouseFloor::GetFloorYFromZStatic(floorZ), floorZ);
  if (kid->jumpingController) {
    kid->jumpingController->JumpToDynamic(floor, 10, JumpLandingType::Any, false, stand, {}, false);
  } else {
    kid->transform->setPosition(floor);
    stand(false);
  }
  if (house.nurseryBed) house.nurseryBed->UpdateSlotInfo();
  DropRewardsAt(*kid->object, animalKey);
}

void AnimalManager::HatchEgg(const std::string& animalKey, SceneObject& egg) {
  auto& house = *HouseCreatures::Instance;
  const auto bed = house.nurseryBed;
  const auto position = egg.transform->position();
  SetAnimalStage(animalKey, Baby);
  // Looks up the egg's place in the bed before `SpawnBaby`, which removes the egg and empties the place.
  const auto* fixedPlace = bed ? bed->GetBedSlotByAnimal(animalKey) : nullptr;
  const auto* extraPlace = bed && !fixedPlace ? bed->GetExtraBedSlotByAnimal(egg.get<Animal>()) : nullptr;
  const auto* place = fixedPlace ? fixedPlace : extraPlace;

  const auto baby = house.SpawnBaby(animalKey, position).as<nibbets::Baby>();
  if (!baby) return;
  baby->GrowAnimation();
  if (extraPlace) {
    bed->AddToExtraSlot(animalKey, extraPlace->ID);
    baby->ActivateBasket();
  } else if (fixedPlace) {
    bed->AddToSlot(fixedPlace->ID, animalKey);
  }
  baby->SetNeedValue(HUNGER, 0);  // a new baby asks for its first milk at once

  HatchingStars::Owe(animalKey);
  start(
      WaitForEggDelay(eggRewardDelay, HatchingStars::FloorBefore(place ? bed->transform->position() + place->positionOffset : position), animalKey));
}

// `HatchingStars::Drop` drops nothing if the player left the house meanwhile, came back and got the stars then.
Routine AnimalManager::WaitForEggDelay(float time, glm::vec3 collectablePos, std::string animalKey) {
  co_await seconds(time + kCeremony);
  HatchingStars::Drop(animalKey, collectablePos);
}

void AnimalManager::DropRewardsAt(const SceneObject& animal, const std::string& animalKey) {
  SpawnCollectables(animal.transform->position() + glm::vec3(0, 0.5f, -0.1f), animalKey);
}

void AnimalManager::SpawnCollectables(glm::vec3 collectablePos, const std::string& animalKey) {
  if (!HouseCollectables::Instance) return;
  auto& house = *HouseCollectables::Instance;
  const auto stage = GetAnimalStage(animalKey);
  // A hand points out the stars of the player's first creature, when it hatches and when it becomes an adult.
  const bool showHint = animalKey == HouseCreatures::FirstAnimalKey && (stage == Baby || stage == Adult);
  for (int i = 0; i < 3; ++i) {
    const glm::vec3 force(0, 3.0f * static_cast<float>(Random::range(1, 3)), 0);
    const auto star = house.SpawnCollectableReward(collectablePos + RewardOffset(stage, i), house.rewardStarCurrency.name, 1, true, force, showHint,
                                                   "", true, true);
    if (star) star->StartDropAnimation();
  }
  if (stage != Adult || !ItemManager::Instance) return;
  if (const auto sticker = ItemManager::Instance->SpawnStickerBox(collectablePos + glm::vec3(0, 1, 0), UnlockRequirement::Animal, animalKey))
    sticker->StartDropAnimation();
}

}  // namespace nibbets
