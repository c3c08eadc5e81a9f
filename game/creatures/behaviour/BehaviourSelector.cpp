/*
 * Decides what a creature does next by narrowing the choice in steps. First one type of thing is
 * picked from the needs that have run out, then the things around the creature are filtered by
 * that type and by availability, and the best score wins if it is high enough. Nothing is stored
 * here: the count of vain decisions and the last action are read from the creature's `animalAI`.
 */
#include "game/creatures/behaviour/BehaviourSelector.h"

#include <algorithm>

#include "engine/physics/Physics2D.h"
#include "engine/physics/Physics3D.h"
#include "game/creatures/Adult.h"
#include "game/creatures/Kid.h"
#include "game/creatures/behaviour/AnimalInteraction.h"
#include "game/creatures/behaviour/CreatureTrace.h"
#include "game/house/HouseController.h"

namespace nibbets {
namespace {

constexpr glm::vec2 kSurroundings{320, 10};
constexpr int kRandomExtra = 5;  // each thing gets a random extra score of 0 to 4

std::string NameOf(OOI_TYPE type) {
  if (type == OOI_TYPE::SLEEP) return "SLEEP";
  if (type == OOI_TYPE::FOOD) return "FOOD";
  return "GENERIC";
}

}  // namespace

bool BehaviourSelector::IsFoodWithinReach(Ref<GrownAnimal> animal) {
  const auto& house = HouseController::Instance;
  if (!house) return false;
  // Kids depend on the machine for baby food alone; for adults an active kitchen is enough.
  if (!animal->IsAdult()) return static_cast<bool>(house->babyFoodMachine);
  return std::any_of(house->rooms.begin(), house->rooms.end(), [](auto& room) { return room && room->isActive && room->GetRoomKey() == "Kitchen"; });
}

// Returns the type of thing for the creature's most urgent need; after each decision that found nothing, the next type.
OOI_TYPE BehaviourSelector::WantedType(Ref<GrownAnimal> animal) {
  std::vector<OOI_TYPE> wants;
  if (animal->GetNeedValue(HUNGER) == 0 && IsFoodWithinReach(animal)) wants.push_back(OOI_TYPE::FOOD);
  if (animal->GetNeedValue(ENERGY) == 0) wants.push_back(OOI_TYPE::SLEEP);
  wants.push_back(OOI_TYPE::GENERIC);
  // With hunger and energy both at 0 and food within reach, counts 0, 1, 2 and 3 give FOOD, SLEEP,
  // GENERIC and FOOD again. GENERIC is in the list in every case, so the division by its size is
  // valid.
  return wants[static_cast<std::size_t>(animal->animalAI->decisionsInVain) % wants.size()];
}

std::vector<Ref<ObjectOfInterest>> BehaviourSelector::GetSurroundingActions(Ref<GrownAnimal> animal) {
  std::vector<Ref<ObjectOfInterest>> found;
  for (auto& collider : Physics2D::overlapBox(animal->transform->position(), kSurroundings))
    for (auto& thing : collider->object->getAll<ObjectOfInterest>()) found.push_back(thing);
  return found;
}

Ref<AIAction> BehaviourSelector::SelectNextAction(Ref<GrownAnimal> animal) {
  const auto wanted = WantedType(animal);
  TraceCreature(*animal, " Selected type " + NameOf(wanted) + ".");
  // A kid that is ready to grow up gets no action, whatever lies around it.
  if (const auto kid = animal.as<Kid>(); kid && kid->readyToGrowUp()) {
    TraceCreature(*animal, " Selected Action null (Kid ready to grow)");
    return {};
  }

  const auto last = animal->animalAI->lastNonNullAction;
  Ref<ObjectOfInterest> best;
  int highest = 0;
  for (auto& thing : GetSurroundingActions(animal)) {
    if (thing->objectType != wanted || !CheckActionAvailability(thing, animal)) continue;
    // The random extra varies the choice between things of similar worth. It also counts towards
    // the minimum: a utility of 11 can just reach 15, one of 10 cannot.
    const int score = CalculateUtility(thing, animal) + Random::range(0, kRandomExtra);
    // Compares objects, not actions, so another use of the same object is skipped as well. Food
    // and sleep may be chosen twice running.
    const bool isLastThing = wanted == OOI_TYPE::GENERIC && last && last->object == thing->object;
    if (isLastThing || score <= highest) continue;
    best = thing;
    highest = score;
  }
  // When nothing qualified, `highest` is still 0 and fails this test, so an empty `best` is never
  // reported as a selection.
  if (highest >= MIN_FALLBACK_UTILITY) {
    TraceCreature(*animal, " Selected Action");
    return best;
  }
  TraceCreature(*animal, " Selected Action null (fallback). Highest Utility was " + std::to_string(highest));
  return {};
}

int BehaviourSelector::CalculateInteractionUtility(Ref<AnimalInteraction> interaction, Ref<GrownAnimal> animal1, Ref<GrownAnimal> animal2) {
  return interaction->CalculateUtility(animal1, animal2);
}

std::vector<Ref<Adult>> BehaviourSelector::GetNearbyAnimals(Ref<Adult> adult) {
  constexpr glm::vec3 kAround{160, 5, 5};
  std::vector<Ref<Adult>> found;
  for (auto& collider : Physics3D::overlapBox(adult->transform->position(), kAround, {1, 0, 0, 0}, Layers::mask({"Animal"})))
    found.push_back(collider->object->get<Adult>());
  return found;
}

}  // namespace nibbets
