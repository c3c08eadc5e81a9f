/*
 * Adds to a grown creature the limits and abilities of an adult: walks bounded by the areas of the
 * house, food shown as an attachment, and the way into mini-games. When the adult is let go,
 * `Drop` tries things first, then a door, and leaves the floor as the last resort.
 */
#include "game/creatures/Adult.h"

#include "engine/motion/TweenMaker.h"
#include "engine/physics/Physics3D.h"
#include "game/creatures/bodies/DepthScaler.h"
#include "game/house/HouseAreas.h"
#include "game/house/places/HouseFloor.h"
#include "game/house/rooms/DoorLoadMinigame.h"

namespace nibbets {
namespace {
constexpr float kTravelDuration = 1.5;  // seconds in which an adult shrinks into the door of a mini-game
}  // namespace

void Adult::Init(const std::string& key) {
  GrownAnimal::Init(key);
  SetNeedValue(ENERGY, 100);
  SetNeedValue(HUNGER, 100);
  CalculateChangeValue();
}

// The height comes from the floor at the target's depth before the area is checked, so the
// caller's `y` has no effect. A refused target starts no walk and answers false at once.
void Adult::WalkTo(glm::vec3 target, Ending callback, bool animate, bool staticPosition, float movementSpeed) {
  target.y = HouseFloor::GetFloorYFromZStatic(target.z);
  const bool isAllowed = !HouseAreas::Instance || HouseAreas::Instance->CheckHouseAreaAccessibility(Ref<GrownAnimal>(this), target);
  if (isAllowed) return GrownAnimal::WalkTo(target, std::move(callback), animate, staticPosition, movementSpeed);
  if (callback) callback(false);
}

void Adult::EatFood(const std::string& foodKey, Callback callback) {
  ActivateAttachment({"food", "food", foodKey});
  GrownAnimal::EatFood(foodKey, std::move(callback));
}

// Tries the thing behind the adult, or the thing below if nothing is behind; then the door of a mini-game.
void Adult::Drop() {
  if (MayEnterThings()) {
    const auto behind = ThingBehind();
    if (DropOnto(behind ? BestOf(*behind) : ThingBelow())) return;
  }
  const auto door = DoorBehind();
  if (!door || !DropIntoDoor(*door)) FallToFloor();
}

// Empty if the ray hits nothing, or something that has no door.
Ref<DoorLoadMinigame> Adult::DoorBehind() const {
  const auto ahead = Physics3D::ray(transform->position(), transform->forward(), Physics3D::kUnlimited, Layers::mask({"BackgroundRaycastable"}));
  return ahead ? ahead->object->get<DoorLoadMinigame>() : Ref<DoorLoadMinigame>();
}

// The door is told of the drop last, after the other tests have passed. A refusal leaves scaler
// and size as they were.
bool Adult::DropIntoDoor(DoorLoadMinigame& door) {
  if (!MayEnterDoors() || !door.minigameUnlocked || !door.CanDragNibbetOnSlot() || !door.OnDragNibbetOnSlot(animalKey)) return false;
  if (const auto scaler = object->get<DepthScaler>()) scaler->setEnabled(false);
  tween(Ref<Component>(this)).scaleTo(0.0f, kTravelDuration);
  return true;
}

}  // namespace nibbets
