/*
 * Works out how far the house reaches along x, as a whole and in the part that is in use, and
 * rebuilds the camera confiners from that. Each calculation gathers extents in a `Range`, which
 * `AreaOf` turns into a box whose height follows the camera and the total confiner. The active
 * confiner then also limits where creatures may walk by themselves.
 */
#include "game/house/HouseAreas.h"

#include <algorithm>
#include <cfloat>

#include "engine/draw/Camera.h"
#include "engine/physics/Physics3D.h"
#include "game/backbone/camera/CameraController.h"
#include "game/creatures/Kid.h"
#include "game/furniture/beds/NurseryBed.h"
#include "game/house/HouseCreatures.h"
#include "game/house/rooms/DoorLoadMinigame.h"
#include "game/house/things/ItemManager.h"
#include "game/minigames/MinigameManager.h"
#include "game/progression/boxes/HatchableBox.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

// Starts inside out, with min above max, so the first `include` sets both ends. A range that
// nothing was added to can still be told by min > max.
struct HouseAreas::Range {
  float min = FLT_MAX, max = -FLT_MAX;

  void include(float from, float to) {
    min = std::min(min, from);
    max = std::max(max, to);
  }
  void include(const Bounds& bounds) { include(bounds.lower.x, bounds.upper.x); }
};

namespace {

using Behaviour = GrownAnimal::ANIMAL_BEHAVIOUR_STATE;

// Empty while the story data does not exist, so callers test the result and not the manager.
Ref<StoryTimeScriptableObject> StoryOf(const std::string& key) {
  return StoryTimeManagerData::Instance ? StoryTimeManagerData::Instance->GetStoryTime(key) : Ref<StoryTimeScriptableObject>();
}

}  // namespace

// The area over the given range of x. It is as high as the picture, but never lower than the house.
Bounds HouseAreas::AreaOf(const Range& range, const ConfinerController& area) const {
  constexpr float kShareOfHeight = 0.2525f;
  const auto old = area.Bounds();
  const auto total = totalAreaConfinerController->Bounds();
  const auto& camera = *Camera::main();
  // From -1 to 1 the viewport spans two pictures, so the share gives slightly more than half of
  // one. A picture 10 high yields 0.2525 * 20 = 5.05. If the house is 12 high, 5.05 is less than
  // 6, and both the half height and the middle of the house are used instead.
  float half = kShareOfHeight * (camera.viewportToWorld({0, 1, 0}).y - camera.viewportToWorld({0, -1, 0}).y);
  float middle = old.center().y;
  if (half < total.size().y / 2) {
    half = total.size().y / 2;
    middle = total.center().y;
  }
  return {{range.min, middle - half, old.lower.z}, {range.max, middle + half, old.upper.z}};
}

// The order of steps matters: things in use widen the range, a room still to be opened cuts it,
// and the picture around the bed comes last so that the cut cannot take it away. While a story
// plays nothing is changed, which keeps the bounds from `CalculateSTBounds`.
void HouseAreas::RecalculateActiveArea() {
  const auto nurseryBed = HouseCreatures::Instance->nurseryBed;
  if (!nurseryBed || !activeAreaConfinerController || !totalAreaConfinerController || !Camera::main() || !StoryTimeManager::Instance ||
      StoryTimeManager::Instance->isStoryTimePlaying)
    return;
  Range range;
  IncludeReachable(range);
  StopBeforeNextRoom(range);
  // The player can always see one whole picture around the nursery.
  const auto& camera = *Camera::main();
  const float halfPicture = camera.viewportToWorld({0.5f, 0.5f, camera.nearPlane}).x - camera.viewportToWorld({0, 0.5f, camera.nearPlane}).x;
  const float bed = nurseryBed->transform->position().x;
  range.include(bed - halfPicture, bed + halfPicture);
  // With the bed at 0 and half a picture of 9, the range is at least -9 to 9 before this and -11
  // to 11 after it.
  range.min -= CAMERA_CONFINER_BUFFER_X;
  range.max += CAMERA_CONFINER_BUFFER_X;
  activeAreaConfinerController->RebuildConfiner(AreaOf(range, *activeAreaConfinerController));
}

// Widens the range to everything that the player can use: things, the nearest boxes, babies, doors of mini-games and stories.
void HouseAreas::IncludeReachable(Range& range) {
  const auto& nurseryBed = HouseCreatures::Instance->nurseryBed;
  for (auto& [tag, item] : ItemManager::Instance->activeItemDict) {
    if (!item || !item->object->isActiveInHierarchy() || tag.empty() || !item->renderer) continue;
    // A thing that belongs to no known room counts as well; only a room that is not active rules
    // it out.
    const auto room = GetRoomDataOfItem(item);
    if (!room || room->isActive) range.include(item->renderer->bounds());
  }

  // Boxes are taken in list order until two in active rooms have been counted, so which ones widen
  // the range depends on the order of that list.
  int counted = 0;
  for (auto& box : ItemManager::Instance->activeHatchableBoxList) {
    if (!box || !box->spriteRenderer) continue;
    const float x = box->transform->position().x;
    for (auto& room : rooms) {
      if (!room->isActive || !room->Contains(x)) continue;
      ++counted;
      range.include(box->spriteRenderer->bounds());
    }
    if (counted >= BOX_COUNT_AFFECTING_CONFINER) break;
  }

  for (auto& place : nurseryBed->extraBedSlots)
    if (place.activeBabyAnimal) {
      const float x = nurseryBed->transform->position().x + place.positionOffset.x;
      // A single point without width; the buffer that the caller adds later gives it 2 units on
      // either side.
      range.include(x, x);
    }

  for (auto& door : minigameDoors)
    if (door && door->renderer && MinigameManager::Instance && MinigameManager::Instance->GetMinigameState(door->minigame) == MinigameState::Unlocked)
      range.include(door->renderer->bounds());

  for (auto& key : StoryTimeManager::Instance->ActiveStoryTimes)
    if (const auto story = StoryOf(key))
      range.include(story->hintPos.x - CAMERA_CONFINER_ST_HINT_BUFFER_X, story->hintPos.x + CAMERA_CONFINER_ST_HINT_BUFFER_X);
}

// A room that a playable story opens stays out of view until the story has been told, even if open rooms lie behind it.
void HouseAreas::StopBeforeNextRoom(Range& range) {
  auto& stories = *StoryTimeManager::Instance;
  for (auto& room : rooms) {
    const auto key = room->GetRequiredSTKey();
    const auto story = StoryOf(key);
    if (!story || !room->HouseBounds() || stories.IsStoryTimeFinished(key) || !stories.EvaluateStoryTime(story->requirements, key, {}, {}, {}))
      continue;
    // The hint lies on the side from which the player comes. With the hint at 7 and a room from 10
    // to 20, 7 is left of the center 15, so max becomes 10 - 2 = 8. The caller adds the buffer of
    // 2 again, and the view ends at the room's edge, 10.
    const auto bounds = room->HouseBounds()->bounds();
    if (story->hintPos.x < bounds.center().x)
      range.max = bounds.lower.x - CAMERA_CONFINER_BUFFER_X;
    else
      range.min = bounds.upper.x + CAMERA_CONFINER_BUFFER_X;
  }
}

// Hidden rooms count too. If no room has bounds, the range stays inside out and the confiner is
// left as it was.
void HouseAreas::RecalculateTotalArea() {
  Range range;
  for (auto& room : rooms)
    if (room->HouseBounds()) range.include(room->HouseBounds()->bounds());
  if (range.min > range.max || !totalAreaConfinerController || !Camera::main()) return;
  totalAreaConfinerController->RebuildConfiner(AreaOf(range, *totalAreaConfinerController));
  if (CameraController::Instance) CameraController::Instance->InvalidateConfinerCaches();
}

// While a story plays, the camera may show all open rooms, the room in which the story begins and the room that it opens.
void HouseAreas::CalculateSTBounds(const std::string& storyKey) {
  // For an unknown key the story is empty and only the active rooms are included.
  const auto story = StoryOf(storyKey);
  Range range;
  for (auto& room : rooms)
    if (room->HouseBounds() && (room->isActive || (story && (room->Contains(story->hintPos.x) || room->GetRequiredSTKey() == storyKey))))
      range.include(room->HouseBounds()->bounds());
  if (range.min > range.max || !activeAreaConfinerController || !Camera::main()) return;
  activeAreaConfinerController->RebuildConfiner(AreaOf(range, *activeAreaConfinerController));
  if (CameraController::Instance) CameraController::Instance->InvalidateConfinerCaches();
}

// Changes only the height and keeps x. The next `RecalculateActiveArea` that gets through replaces
// this height with the one from `AreaOf`.
void HouseAreas::AddVerticalPadding() {
  constexpr float kPadding = 0.1f;
  if (paddingTemplate) instantiate(paddingTemplate);
  auto area = activeAreaConfinerController->Bounds();
  area.lower.y = CameraExtentions::BoundsMin(Camera::main()).y - kPadding;
  area.upper.y = CameraExtentions::BoundsMax(Camera::main()).y + kPadding;
  activeAreaConfinerController->RebuildConfiner(area);
}

// ---- Where a creature may go

namespace {

// A creature that the player sets down interrupts the idle creatures at that place.
void InterruptIdleNeighbours(GrownAnimal& animal, glm::vec3 target) {
  constexpr int kMost = 5;
  const auto box = animal.object->get<BoxCollider3D>();
  if (!box) return;
  // The box as it will lie once the creature stands at the target: its present center in the
  // world, moved by the way still to go. A center at (0, 1, 0) of a creature at the origin becomes
  // (5, 1, 0) for the target (5, 0, 0).
  const auto center = animal.transform->toWorld(box->center()) + target - animal.transform->position();
  // A mirrored creature has a negative scale, and half sizes must not be negative.
  const auto halfSize = glm::abs(box->size() * animal.transform->worldScale()) * 0.5f;
  const auto touched = Physics3D::overlapBox(center, halfSize, {1, 0, 0, 0}, Layers::mask({"Animal"}), Triggers::Include, kMost);
  for (auto& collider : touched) {
    const auto other = collider->object->get<GrownAnimal>();
    // The creature's own collider can be among the hits, hence the comparison with `animal`.
    if (other && other.get() != &animal && other->behaviourState == Behaviour::AI && other->bodyState() == GrownAnimal::ANIMAL_BODY_STATE::Idle)
      other->GetInterrupted(false, {});
  }
}

// Looks straight down from y = 50 through the target's x and z, so the height of the target plays
// no part.
bool IsCreatureCarriedAbove(glm::vec3 target) {
  constexpr float kAbove = 50;
  constexpr int kMost = 3;
  const auto hits =
      Physics3D::rayAll({target.x, kAbove, target.z}, {0, -1, 0}, Physics3D::kUnlimited, Layers::mask({"Animal"}), Triggers::Include, kMost);
  return std::any_of(hits.begin(), hits.end(), [](auto& hit) {
    const auto other = hit.object->template get<GrownAnimal>();
    return other && other->behaviourState == Behaviour::Manual;
  });
}

bool IsForKids(const std::string& roomKey) { return roomKey == "Nursery" || roomKey.find("LivingRoom") != std::string::npos; }

}  // namespace

// Not a mere question: for a creature in the Manual state it also interrupts the idle ones at the
// target. Creatures in the Tutorial or Manual state may go anywhere; the limits below hold for the
// others.
bool HouseAreas::CheckHouseAreaAccessibility(Ref<GrownAnimal> animal, glm::vec3 target) {
  if (animal->behaviourState == Behaviour::Tutorial) return true;
  if (animal->behaviourState == Behaviour::Manual) {
    InterruptIdleNeighbours(*animal, target);
    return true;
  }
  constexpr float kMargin = 1;
  const auto area = activeAreaConfinerController->Bounds();
  // An area from -20 to 20 allows x strictly between -19 and 19.
  if (target.x <= area.lower.x + kMargin || target.x >= area.upper.x - kMargin) return false;
  const auto room = std::find_if(rooms.begin(), rooms.end(), [&](auto& candidate) { return candidate->isActive && candidate->Contains(target.x); });
  if (room == rooms.end()) return false;
  if (dynamic_cast<Kid*>(animal.get()) && !IsForKids((*room)->GetRoomKey())) return false;
  return !IsCreatureCarriedAbove(target);
}

}  // namespace nibbets
