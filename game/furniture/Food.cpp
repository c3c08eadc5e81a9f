/*
 * Places a saved food item in the house: it restores position and sprite from the record and fills
 * foodSlot with the key and who may eat it.
 */
#include "game/furniture/Food.h"

#include "game/house/FoodItemManagerData.h"
#include "game/house/HouseController.h"

namespace nibbets {

void Food::Init(CollectibleRecord record) {
  data = std::move(record);
  const auto known = FoodItemManager::Instance->data->GetValue(data->key);
  const auto place = data->position;
  // The saved height is ignored; y is worked out anew from z.
  transform->setPosition({place.x, HouseController::Instance->GetFloorYFromZ(place.z), place.z});
  if (!spriteRenderer) spriteRenderer = object->getInChildren<SpriteRenderer>(Inactive::Include);
  if (spriteRenderer) spriteRenderer->sprite = known.sprite;
  foodSlot.foodKey = data->key;
  foodSlot.canEatKid = known.edibleByKid;
  foodSlot.canEatAdult = known.edibleByAdult;
}

}  // namespace nibbets
