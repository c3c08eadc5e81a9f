#pragma once

#include "engine/ui/PointerEvent.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/minigames/constructor/BlockUI.h"

namespace nibbets::ConstructorMinigame {

class Block;

// The column beside the site with the blocks that come next. A press on it puts the nearest block under the finger, and a new
// block comes in at the top, so that the column never runs out. A block that is dropped on the column goes back in. A button
// turns all blocks in the column.
class ConstructorInventory : public Component, public PointerDownHandler {
 public:
  static constexpr float BlockRotationAmount = 45;  // degrees
  static constexpr float BlockSize = 160;           // diagonal of each picture

  Ref<UiRect> InventoryRectTransform;
  float inventoryHeight = 800;
  int InventoryItemAmount = 5;
  Ref<BlockUI> inventoryBlockPrefab;
  SoundItem rotateButtonSFX;

  Ref<BlockUI> AddNewBlockToEnd(Ref<ConstructorBlockScriptableObject> blockData);
  Ref<BlockUI> AddNewBlockAtIndex(Ref<ConstructorBlockScriptableObject> blockData, int index);
  void ClearInventory();
  std::vector<BlockType> GetInventoryBlockTypes() const;
  const std::vector<Ref<BlockUI>>& Pictures() const { return inventoryBlocks; }  // the lowest one first

  bool CheckPointInsideBounds(glm::vec2 worldPoint) const;
  std::optional<int> GetInventoryIndexAtPosition(glm::vec2 worldPoint) const;
  void MakeRoomFor(const std::vector<glm::vec2>& heldBlocks);  // opens a gap below each that is over the column, and closes all others
  bool TryInsertBlockAtPos(const Block& block, glm::vec2 worldPoint);
  void RefreshBlockPositions();
  void RotateInventoryBlocks();

  void onPointerDown(const PointerEvent& press) override;
  void onCreated() override;
  static void describe(engine::Type<ConstructorInventory>& type);

 private:
  glm::vec2 PlaceOf(std::size_t slot) const;
  void TakeOut(const Ref<BlockUI>& picture);

  std::vector<Ref<BlockUI>> inventoryBlocks;
  float segmentHeight = 0;
};

}  // namespace nibbets::ConstructorMinigame
