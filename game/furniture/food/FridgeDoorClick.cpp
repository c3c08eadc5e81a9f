/*
 * Passes taps on to the fridge, which decides whether the door moves and reports back through
 * `SetOpen`.
 */
#include "game/furniture/food/FridgeDoorClick.h"

#include "game/furniture/food/FoodItemSlot.h"
#include "game/furniture/food/Fridge.h"

namespace nibbets {

void FridgeDoorClick::describe(Type<FridgeDoorClick>& type) {
  type.base<Tappable>().field("mainCollider", &FridgeDoorClick::mainCollider).field("openedDoorCollider", &FridgeDoorClick::openedDoorCollider);
}

void FridgeDoorClick::onCreated() { fridge = object->getInParents<Fridge>(); }

void FridgeDoorClick::OnTap() { fridge->OpenFridgeDoor(); }

void FridgeDoorClick::SetOpen(bool isOpen) {
  auto* const place = mainCollider->transform;
  // The shift is relative, so calls must alternate between open and closed, as
  // `Fridge::OpenFridgeDoor` makes them do; otherwise the collider would wander off.
  place->setLocalPosition(place->localPosition() + glm::vec3(0, 0, isOpen ? 1 : -1));
  openedDoorCollider->setEnabled(isOpen);
  for (auto& shelf : fridge->foodItemSlots) shelf->availableToPick = isOpen;
}

}  // namespace nibbets
