#pragma once

#include "game/house/places/ItemBase.h"
#include "game/house/things/HouseItemManagerData.h"
#include "game/progression/boxes/HatchableBox.h"

namespace nibbets {

// The box of one locked thing of the house. The thing stays hidden until the player has opened it.
class ItemBox : public HatchableBox {
 public:
  std::vector<glm::vec3> boxTypeStarPositions;  // by BoxType
  std::vector<std::shared_ptr<Sprite>> boxTypeLockSprites;

  Ref<ItemBase> item;
  ItemBoxData boxData;

  void SetUpBox(Ref<ItemBase> boxedItem, const ItemBoxData& data);
  void SetUnlocked();
  void Destroy() { destroy(Ref<SceneObject>(object)); }
  BoxType GetBoxType() const { return boxData.boxType; }

  void OpenHatching() override;
  void OpenPurchasePopUp() override;
  static void describe(Type<ItemBox>& type);
};

}  // namespace nibbets
