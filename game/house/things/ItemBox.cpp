/*
 * Fits a box to the thing it hides and records when that thing is unlocked. `SetUpBox` has to run
 * before `SetUnlocked`, which needs the stored `item`. Both report to `ItemManager`, which adds
 * the box to its lists or takes it out.
 */
#include "game/house/things/ItemBox.h"

#include "framework/saving/SavedData.h"
#include "game/house/things/ItemManager.h"
#include "game/house/windows/ItemPurchasePopUp.h"
#include "game/progression/eggs/HatchingUI.h"

namespace nibbets {

void ItemBox::SetUpBox(Ref<ItemBase> boxedItem, const ItemBoxData& data) {
  item = boxedItem;
  boxData = data;
  const auto type = static_cast<std::size_t>(data.boxType);
  // A box type beyond the end of either list keeps the position or picture that the box already
  // has.
  if (type < boxTypeStarPositions.size()) starPosition->setLocalPosition(boxTypeStarPositions[type]);
  if (const auto lock = lockGraphic->get<SpriteRenderer>(); lock && type < boxTypeLockSprites.size()) lock->sprite = boxTypeLockSprites[type];
  PutPictureOnGround();
  const auto scale = data.scaleOverride;
  // An override of (2, 3, 0) gives (2, 3, 1), so a flat override does not squash the depth.
  transform->setLocalScale(scale == glm::vec3(0) ? glm::vec3(1) : glm::vec3(scale.x, scale.y, scale.z == 0 ? 1 : scale.z));
  transform->setPosition(item->transform->position() + data.positionModifier);
  item->object->setActive(false);
  ItemManager::Instance->AddItemBoxReference(this, false);
}

void ItemBox::SetUnlocked() {
  // Saved before `ItemManager` announces the unlock, so that listeners already find the key
  // written.
  SavedData::SetString(item->savedataUnlockKey(), std::to_string(Time::unixSeconds()));
  ItemManager::Instance->AddItemBoxReference(this, true);
}

void ItemBox::OpenHatching() { HatchingUI::Instance->Open(Ref<ItemBox>(this)); }

void ItemBox::OpenPurchasePopUp() {
  if (ItemPurchasePopUp::Instance) ItemPurchasePopUp::Instance->Open(starPosition->position(), this, {}, "", {});
}

void ItemBox::describe(Type<ItemBox>& type) {
  type.base<HatchableBox>().field("boxTypeStarPositions", &ItemBox::boxTypeStarPositions).field("boxTypeLockSprites", &ItemBox::boxTypeLockSprites);
}

}  // namespace nibbets
