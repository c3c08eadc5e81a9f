#include "game/furniture/food/FoodItemSlot.h"

#include "engine/draw/Camera.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/furniture/food/Food.h"
#include "game/furniture/food/Fridge.h"
#include "game/house/HouseManager.h"
#include "game/house/things/FoodItemManagerData.h"

namespace nibbets {

void FoodItemSlot::describe(Type<FoodItemSlot>& type) {
  type.field("availableToPick", &FoodItemSlot::availableToPick).field("foodTemplate", &FoodItemSlot::foodTemplate);
  type.field("spriteRenderer", &FoodItemSlot::spriteRenderer);
}

void FoodItemSlot::onCreated() {
  collider = object->get<Collider2D>();
  fridge = object->getInParents<Fridge>();
  parentTransform = transform->parent();
}

void FoodItemSlot::ChangeSprite(std::shared_ptr<Sprite> newSprite) {
  foodKey = newSprite ? newSprite->name : "";
  spriteRenderer->sprite = std::move(newSprite);
}

void FoodItemSlot::OnDragStart(glm::vec3 touchPos) {
  const auto finger = TouchControls::Instance->GetClosestTouch(touchPos);
  if (!finger || !spawnedItem) return;
  spawnedItem = false;
  const auto food = instantiate(foodTemplate)->get<Food>();
  const auto place = Camera::main()->screenToWorld(touchPos);
  food->transform->setPosition({place.x, place.y, transform->position().z});
  const auto kind = FoodItemManager::Instance->data->GetValue(foodKey);
  food->spriteRenderer->sprite = kind.sprite;
  food->foodSlot.canEatKid = kind.edibleByKid;
  food->foodSlot.canEatAdult = kind.edibleByAdult;
  food->Init(food->transform->position(), foodKey);
  ChangeSprite({});
  // Saves fridge and food together, so that a game that ends now neither loses nor doubles the food.
  fridge->UpdateSaveData();
  HouseManager::Instance->SaveCollectableItems();
  TouchControls::Instance->AssignDragObjectToTouch(*finger, food->transform);
}

// `HouseTouchController` makes a dragged object a child of the camera, and leaves it without a parent afterwards.
void FoodItemSlot::PutBack() { transform->setParent(parentTransform); }

}  // namespace nibbets
