#include "game/story/units/creatures/ClearStage.h"

#include <algorithm>

#include "engine/navigation/NavMesh.h"
#include "game/creatures/behaviour/ObjectOfInterest.h"
#include "game/house/HouseAreas.h"
#include "game/house/places/ItemBase.h"
#include "game/story/units/creatures/PutOnFloor.h"

namespace nibbets {
namespace {

using Behaviour = GrownAnimal::ANIMAL_BEHAVIOUR_STATE;

constexpr float kStage = 6;  // units to both sides of an actor
constexpr float kSecondsAside = 8;

bool IsNear(const GrownAnimal& animal, glm::vec3 place) { return std::abs(animal.transform->position().x - place.x) < kStage; }

// Whoever uses a thing that the story has not locked, such as a sleeper in a bed, belongs to the scenery.
bool IsInTheWay(const GrownAnimal& animal) {
  if (animal.behaviourState != Behaviour::AI) return false;
  if (!animal.interactingItem) return true;
  const auto uses = animal.interactingItem->object->getAllInChildren<ObjectOfInterest>();
  return std::ranges::any_of(uses, [](auto& use) { return use->manualDisable; });
}

bool IsFree(const Ref<GrownAnimal>& animal, glm::vec3 place) {
  const auto isActorThere = [&](auto& other) { return other->behaviourState == Behaviour::Manual && IsNear(*other, place); };
  return HouseAreas::Instance->CheckHouseAreaAccessibility(animal, place) && std::ranges::none_of(findAll<GrownAnimal>(), isActorThere);
}

// Prefers the nearer side. Returns the creature's own place if there is no room on either side.
glm::vec3 PlaceBeside(glm::vec3 stage, const Ref<GrownAnimal>& animal) {
  const auto here = animal->transform->position();
  const float side = std::copysign(1.f, here.x - stage.x);
  for (const float way : {1.3f, -1.3f, 2.f, -2.f, 3.f, -3.f}) {
    const auto spot = NavMesh::sample({stage.x + side * way * kStage, HouseFloor::GetFloorYFromZStatic(here.z), here.z}, 1);
    if (spot && IsFree(animal, spot->point)) return spot->point;
  }
  return here;
}

void StandAside(const Ref<GrownAnimal>& animal, glm::vec3 stage) {
  PutOnFloor(animal, PlaceBeside(stage, animal));           // a creature that was getting off a thing would else stay in the air
  if (animal->IsBubbleShowing()) animal->HideBubble(true);  // players would take its wish for the actor's
  animal->animalAI->SetCurrentAction({});
  animal->IdleInPlace(false, kSecondsAside, {}, false);
}

}  // namespace

void ClearStage(const Ref<Animal>& actor, glm::vec3 place) {
  if (!HouseAreas::Instance) return;
  for (const auto& animal : findAll<GrownAnimal>()) {
    if (Ref<Animal>(animal) == actor || !IsNear(*animal, place) || !IsInTheWay(*animal)) continue;
    animal->GetInterrupted(true, [animal, place] {
      if (animal) StandAside(animal, place);
    });
  }
}

}  // namespace nibbets
