#include "game/story/units/creatures/ClearStage.h"

#include <algorithm>

#include "engine/input/Screen.h"
#include "engine/navigation/NavMesh.h"
#include "game/backbone/camera/CameraController.h"
#include "game/creatures/behaviour/ObjectOfInterest.h"
#include "game/furniture/machines/QPMManager.h"
#include "game/house/HouseAreas.h"
#include "game/house/places/ItemBase.h"
#include "game/story/StoryTimeManager.h"
#include "game/story/units/creatures/PutOnFloor.h"

namespace nibbets {
namespace {

using Behaviour = GrownAnimal::ANIMAL_BEHAVIOUR_STATE;

constexpr float kHalfCreature = 1.8f;  // with its tail or snout
constexpr float kApart = 1.6f;         // between two creatures that are put aside
constexpr int kMostAside = 30;         // places to try on each side
constexpr float kSecondsAside = 12;    // until the curtain is open, and ten seconds more

// How far from the middle of the picture a creature is out of sight, also in a wide window.
float OutOfSight() {
  const auto& camera = CameraController::Instance;
  return camera ? camera->maxZoomOut * Screen::aspect() + kHalfCreature : 10;
}

// What players see when the curtain opens, and the way from there to where the story ends.
class Stage {
 public:
  explicit Stage(float actor) : sight(OutOfSight()) {
    const float end = StoryTimeManager::IsPlaying() ? StoryTimeManager::Instance->GetCurrentStoryTimeRewardPos().x : actor;
    left = std::min(actor, end) - sight;
    right = std::max(actor, end) + sight;
    behind = end < actor ? 1.f : -1.f;
  }
  bool Contains(float x) const { return left < x && x < right; }

  // Prefers the side that the story leaves behind. Returns the creature's own place if there is no room on either side.
  glm::vec3 PlaceBeside(const Ref<GrownAnimal>& animal) const {
    const auto here = animal->transform->position();
    for (const float side : {behind, -behind})
      for (int i = 0; i < kMostAside; ++i) {
        const float x = (side < 0 ? left : right) + side * kApart * static_cast<float>(i);
        const auto spot = NavMesh::sample({x, HouseFloor::GetFloorYFromZStatic(here.z), here.z}, 1);
        if (spot && IsFree(animal, spot->point)) return spot->point;
      }
    return here;
  }

 private:
  bool IsFree(const Ref<GrownAnimal>& animal, glm::vec3 place) const {
    const auto isTooNear = [&](auto& other) {
      const float distance = std::abs(other->transform->position().x - place.x);
      return other != animal && distance < (other->behaviourState == Behaviour::Manual ? sight : kApart) - 0.1f;
    };
    return HouseAreas::Instance->CheckHouseAreaAccessibility(animal, place) && std::ranges::none_of(findAll<GrownAnimal>(), isTooNear);
  }

  float sight, left, right;
  float behind;  // -1: the story goes to the right
};

// Sleepers belong to the scenery, unless the story needs their bed. Whoever plays with a thing on the stage would soon get off it and
// walk past the actors.
bool IsBystander(const GrownAnimal& animal, const Stage& stage) {
  if (animal.behaviourState != Behaviour::AI && animal.behaviourState != Behaviour::Tutorial) return false;  // an actor
  const bool isAwake = animal.bodyState() != GrownAnimal::ANIMAL_BODY_STATE::Sleeping;
  if (!animal.interactingItem || (isAwake && stage.Contains(animal.transform->position().x))) return true;
  const auto uses = animal.interactingItem->object->getAllInChildren<ObjectOfInterest>();
  return std::ranges::any_of(uses, [](auto& use) { return use->manualDisable; });
}

void StandAside(const Ref<GrownAnimal>& animal, const Stage& stage) {
  const auto here = animal->transform->position();
  // Also a creature that keeps its place: if it was getting off a thing, it would else stay in the air.
  PutOnFloor(animal, stage.Contains(here.x) ? stage.PlaceBeside(animal) : here);
  if (animal->IsBubbleShowing()) animal->HideBubble(true);  // players would take its wish for the actor's
  animal->animalAI->SetCurrentAction({});
  animal->IdleInPlace(false, kSecondsAside, {}, false);
}

}  // namespace

void ClearStage(const Ref<Animal>& actor, glm::vec3 place) {
  if (!HouseAreas::Instance) return;
  const Stage stage(place.x);
  for (const auto& animal : findAll<GrownAnimal>()) {
    if (Ref<Animal>(animal) == actor || !IsBystander(*animal, stage)) continue;
    if (QPMManager::Instance) QPMManager::Instance->TryLockAnimal(animal->animalKey);  // puts the creature back into its machine after the story
    animal->GetInterrupted(true, [animal, stage] {
      if (animal) StandAside(animal, stage);
    });
  }
}

}  // namespace nibbets
