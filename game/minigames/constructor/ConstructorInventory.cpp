/*
 * Keeps the waiting blocks as a list of pictures and works out their places from the index. A
 * press makes a real block from the nearest picture, hands it to the touch, removes the picture
 * and asks `GameManager` for a new one; a drop on the column comes back through
 * `TryInsertBlockAtPos`. While blocks are held, `MakeRoomFor` shifts the pictures without changing
 * the list, so gaps exist only on the screen. `onCreated` has to run first, since the places
 * depend on `segmentHeight`.
 */
#include "game/minigames/constructor/ConstructorInventory.h"

#include <limits>
#include <set>

#include "engine/draw/Camera.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/minigames/constructor/GameManager.h"

namespace nibbets::ConstructorMinigame {
namespace {

constexpr float kRefill = 0.25f, kGap = 0.15f, kTurn = 0.15f;  // seconds

}  // namespace

void ConstructorInventory::onCreated() {
  InventoryRectTransform = UiRect::of(object);
  segmentHeight = inventoryHeight / static_cast<float>(InventoryItemAmount);
}

glm::vec2 ConstructorInventory::PlaceOf(std::size_t slot) const {
  // Centered on the column: with a height of 800 and 5 items a segment is 160 high, slot 0 lies at
  // -320 and slot 4 at 320.
  return {0, segmentHeight * (static_cast<float>(slot) - static_cast<float>(InventoryItemAmount - 1) / 2)};
}

// ---- The blocks in the column

Ref<BlockUI> ConstructorInventory::AddNewBlockToEnd(Ref<ConstructorBlockScriptableObject> blockData) {
  return AddNewBlockAtIndex(blockData, static_cast<int>(inventoryBlocks.size()));
}

Ref<BlockUI> ConstructorInventory::AddNewBlockAtIndex(Ref<ConstructorBlockScriptableObject> blockData, int index) {
  const auto picture = instantiate(inventoryBlockPrefab, Ref<Transform>(transform));
  picture->SetBlockData(blockData);
  picture->FitBlockWithinDiameter(BlockSize);
  // An index past the end means the end; a negative one turns into a huge number and ends up
  // there, too.
  const auto slot = std::min(static_cast<std::size_t>(index), inventoryBlocks.size());
  inventoryBlocks.insert(inventoryBlocks.begin() + static_cast<std::ptrdiff_t>(slot), picture);
  picture->PutAt(PlaceOf(slot));
  return picture;
}

void ConstructorInventory::ClearInventory() {
  for (auto& picture : std::exchange(inventoryBlocks, {})) destroy(picture->object);
}

std::vector<BlockType> ConstructorInventory::GetInventoryBlockTypes() const {
  std::vector<BlockType> types;
  for (auto& picture : inventoryBlocks) types.push_back(picture->Type());
  return types;
}

void ConstructorInventory::RefreshBlockPositions() {
  for (std::size_t i = 0; i < inventoryBlocks.size(); ++i) inventoryBlocks[i]->SlideTo(PlaceOf(i), kRefill);
}

// ---- Taking a block out

void ConstructorInventory::onPointerDown(const PointerEvent& press) {
  auto& game = *GameManager::Instance;
  const auto touch = TouchControls::Instance->GetClosestTouch(press.position);
  if (!touch || inventoryBlocks.empty() || game.IsCovering()) return;
  const glm::vec2 point = Camera::main()->screenToWorld({press.position, 0});
  const auto distance = [point](const Ref<BlockUI>& picture) {
    const bool isShown = picture->object->isActiveItself();
    // A hidden picture has no place in the column at the moment and must not win the search while
    // another one is shown.
    return isShown ? glm::distance(point, glm::vec2(picture->transform->position())) : std::numeric_limits<float>::max();
  };
  const auto nearest = *std::min_element(inventoryBlocks.begin(), inventoryBlocks.end(), [&](auto& a, auto& b) { return distance(a) < distance(b); });
  // The turn ends before `CopyBlockData` gets the picture, so that no half-turned state is passed
  // on.
  nearest->FinishTurn();
  const auto block = game.SpawnNewBlock(nearest->Type(), true);
  block->CopyBlockData(*nearest);
  // `BlockInHand` measures its offset when the hold begins, so the block must lie under the finger
  // before it is assigned.
  block->transform->setPosition({point, 0});
  TouchControls::Instance->AssignDragObjectToTouch(*touch, Ref<Transform>(block->transform));
  TakeOut(nearest);
  game.SpawnNewInventoryBlock();
  RefreshBlockPositions();
}

void ConstructorInventory::TakeOut(const Ref<BlockUI>& picture) {
  std::erase(inventoryBlocks, picture);
  destroy(picture->object);
}

// ---- Putting a block back

// Only the lower left corner is compared, since the column reaches to the right and the upper edge of the screen.
bool ConstructorInventory::CheckPointInsideBounds(glm::vec2 worldPoint) const {
  const glm::vec2 corner = InventoryRectTransform->worldCorners().front();
  return worldPoint.x > corner.x && worldPoint.y > corner.y;
}

std::optional<int> ConstructorInventory::GetInventoryIndexAtPosition(glm::vec2 worldPoint) const {
  // The first slot whose upper edge is above the point wins, so a point below the column counts as
  // slot 0 and one above it has no slot. The sides are not checked here: `MakeRoomFor` and `Drop`
  // call `CheckPointInsideBounds` first.
  for (int i = 0; i < InventoryItemAmount; ++i) {
    const auto upperEdge = PlaceOf(static_cast<std::size_t>(i)) + glm::vec2(0, segmentHeight / 2);
    if (worldPoint.y < transform->toWorld({upperEdge, 0}).y) return i;
  }
  return std::nullopt;
}

// The blocks at the top that have no place meanwhile are hidden.
void ConstructorInventory::MakeRoomFor(const std::vector<glm::vec2>& heldBlocks) {
  // A set, since two fingers over one slot need only one gap. With a gap at 2, pictures 0 and 1
  // stay, 2 and 3 move to slots 3 and 4, and picture 4 is hidden.
  std::set<int> gaps;
  for (auto& place : heldBlocks)
    if (const auto slot = CheckPointInsideBounds(place) ? GetInventoryIndexAtPosition(place) : std::nullopt) gaps.insert(*slot);
  int slot = 0;
  for (auto& picture : inventoryBlocks) {
    while (gaps.contains(slot)) ++slot;
    picture->object->setActive(slot < InventoryItemAmount);
    if (slot < InventoryItemAmount) picture->SlideTo(PlaceOf(static_cast<std::size_t>(slot)), kGap);
    ++slot;
  }
}

bool ConstructorInventory::TryInsertBlockAtPos(const Block& block, glm::vec2 worldPoint) {
  const auto slot = GetInventoryIndexAtPosition(worldPoint);
  if (!slot || inventoryBlocks.empty()) return false;
  TakeOut(inventoryBlocks.back());
  AddNewBlockAtIndex(block.BlockData, *slot)->CopyBlockData(block);
  return true;
}

// ---- Turning

void ConstructorInventory::RotateInventoryBlocks() {
  // `TurnOn` starts from the current angle: at 20 degrees it would aim for 45 again, so a press
  // during a turn does nothing.
  const bool isRotating = std::any_of(inventoryBlocks.begin(), inventoryBlocks.end(), [](auto& picture) { return picture->IsTurning(); });
  if (isRotating) return;
  for (auto& picture : inventoryBlocks) picture->TurnOn(BlockRotationAmount, kTurn);
  SoundManager::Play(&rotateButtonSFX);
}

void ConstructorInventory::describe(engine::Type<ConstructorInventory>& type) {
  using Self = ConstructorInventory;
  type.field("inventoryHeight", &Self::inventoryHeight).field("InventoryItemAmount", &Self::InventoryItemAmount);
  type.field("inventoryBlockPrefab", &Self::inventoryBlockPrefab).field("rotateButtonSFX", &Self::rotateButtonSFX);
  type.method("RotateInventoryBlocks", &Self::RotateInventoryBlocks);
}

}  // namespace nibbets::ConstructorMinigame
