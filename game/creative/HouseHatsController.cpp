/*
 * Collects the adults' hat controllers when the house has loaded, and uses that list while a hat
 * is dragged. Drag start and end are passed on to each controller that still exists, and a
 * position can be tested against the heads to find where the hat would land.
 */
#include "game/creative/HouseHatsController.h"

#include <algorithm>

#include "game/creatures/growing/AnimalManager.h"
#include "game/house/HouseController.h"
#include "game/house/windows/MovingUIInventoryItem.h"

namespace nibbets {
namespace {

// An item without data is no hat, so both drag handlers ignore it.
bool IsHat(const MovingUIInventoryItem& item) { return item.ItemData() && item.ItemData()->itemType == ItemType::Hat; }

}  // namespace

void HouseHatsController::onCreated() {
  // A duplicate leaves before it subscribes, so it does not answer the event.
  if (!Instance.claim(this, Duplicate::RemoveComponent)) return;
  HouseController::OnHouseControllerLoad.add(this, &HouseHatsController::HouseController_OnHouseControllerLoad);
}

void HouseHatsController::HouseController_OnHouseControllerLoad() {
  for (auto& [key, creature] : HouseController::Instance->animalList) TryAddHatToList(key, AnimalManager::Instance->GetAnimalStage(key));
}

bool HouseHatsController::TryAddHatToList(const std::string& animalKey, AnimalManager::AnimalStage stage) {
  if (stage != AnimalManager::Adult) return false;
  const auto creature = HouseController::Instance->GetAnimalObject(animalKey);
  const auto controller = creature ? creature->get<HatController>() : Ref<HatController>();
  // Refuses a head that is already listed, so the same creature can be offered repeatedly without
  // a second entry.
  if (!controller || std::count(hatControllers.begin(), hatControllers.end(), controller)) return false;
  hatControllers.push_back(controller);
  return true;
}

Ref<HatController> HouseHatsController::CheckIfOverAnimal(Ref<MovingUIInventoryItem>, glm::vec3 worldPosition, float distance) const {
  // Creatures that are gone are skipped, not removed. A head at exactly `distance` still counts,
  // and among several the earliest in the list wins, not the nearest.
  const auto isNear = [&](auto& controller) {
    return controller && glm::distance(glm::vec2(controller->GetPosition()), glm::vec2(worldPosition)) <= distance;
  };
  const auto found = std::find_if(hatControllers.begin(), hatControllers.end(), isNear);
  return found == hatControllers.end() ? Ref<HatController>() : *found;
}

void HouseHatsController::OnItemDragStart(const MovingUIInventoryItem& item) {
  if (!IsHat(item)) return;
  isDragged = true;
  for (auto& controller : hatControllers)
    if (controller) controller->OnDragStart();
}

void HouseHatsController::OnItemDragEnd(const MovingUIInventoryItem& item) {
  if (!IsHat(item)) return;
  isDragged = false;
  for (auto& controller : hatControllers)
    if (controller) controller->OnDragEnd();
}

}  // namespace nibbets
