/*
 * Turns mouse input into a layout of blocks and converts between the blocks in the scene and a
 * `Layout`. Each frame finds the block under the pointer and then handles pressing, dragging and
 * releasing in this order, with `dragBlock` as the link between them. `spawnedBlocks` holds what
 * was laid through `Lay`. The role of a block is stored in two places, the kind of its body and
 * `isActive`; `Paint` sets both and `SerializeTargetBlockData` reads them back.
 */
#include "game/minigames/constructor/LevelEditor.h"

#include "engine/draw/Camera.h"
#include "engine/physics/Physics2D.h"
#include "engine/text/NumberText.h"
#include "engine/ui/EventSystem.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/minigames/constructor/GameManager.h"

namespace nibbets::ConstructorMinigame {
namespace {

constexpr float kDegreesPerWheelClick = 5;
constexpr float kLift = 3;  // units by which a building that was saved below the ground is lifted
constexpr glm::vec4 kWhite{1};

bool isBelowGround(const LevelData::Blocks& blocks) {
  return std::any_of(blocks.begin(), blocks.end(), [](auto& block) { return block.position.y < 0; });
}

}  // namespace

// The map and the game's own touches are switched off while a level is edited.
void LevelEditor::onEnabled() {
  GameManager::Instance->mapUI->setActive(false);
  TouchControls::Instance->EnableTouches(false);
}

void LevelEditor::onDisabled() {
  // The touch controls may already be gone when the editor is switched off.
  if (TouchControls::Instance) TouchControls::Instance->EnableTouches(true);
}

// ---- The mouse

void LevelEditor::onFrame() {
  const auto events = find<EventSystem>();
  // A click on the user interface must not lay or remove a block behind it.
  if (events && !events->elementsUnder(Input::mousePosition()).empty()) return;
  const glm::vec2 point = Camera::main()->screenToWorld({Input::mousePosition(), 0});
  const auto hovered = BlockAt(point);
  mouseFollowSprite->object->setActive(!hovered && !dragBlock);
  mouseFollowSprite->transform->setPosition({point, 0});
  // Comes before the drag, so a block laid by this press follows the pointer in the same frame.
  if (Input::isPressed(MouseButton::Left)) Press(hovered, point);
  // The wheel turns a held block; without one it chooses the next shape.
  if (dragBlock)
    Drag(point);
  else if (Input::wheel() != 0)
    ChooseShape(Input::wheel() > 0 ? 1 : -1);
  if (Input::isReleased(MouseButton::Left)) Drop();
  if (hovered && Input::isPressed(MouseButton::Right))
    Remove(hovered);
  else if (hovered && Input::isPressed(MouseButton::Middle) && hovered != dragBlock)
    ChangeRole(hovered);
}

Ref<Block> LevelEditor::BlockAt(glm::vec2 point) const {
  Ref<Block> nearest;
  for (auto& hit : Physics2D::point(point)) {
    const auto block = hit.object->get<Block>();
    const auto distance = [point](const Ref<Block>& b) { return glm::distance(point, glm::vec2(b->transform->position())); };
    // Several blocks can lie under one point; the one whose centre is nearest wins. Without a
    // block the result is empty.
    if (block && (!nearest || distance(block) < distance(nearest))) nearest = block;
  }
  return nearest;
}

void LevelEditor::Press(Ref<Block> hovered, glm::vec2 point) {
  dragBlock = hovered ? hovered : Lay({spawnBlockType, {point, 0}, {}});
  // Picking up a fixed or disabled block makes it an active part of the building again.
  Paint(PlacedOf(dragBlock), BodyKind::Dynamic, true, kWhite);
  // Keeps the grip where the block was taken. With the block at x = 2 and the pointer at 2.3, the
  // offset is -0.3, so moving the pointer to 5 puts the block at 4.7.
  touchPositionOffset = glm::vec2(dragBlock->transform->position()) - point;
  dragBlock->Hold();
}

void LevelEditor::Drag(glm::vec2 point) {
  // A held block lies at depth -1; `Drop` puts it back to 0.
  dragBlock->transform->setPosition({point + touchPositionOffset, -1});
  dragBlock->transform->turn(kDegreesPerWheelClick * Input::wheel());
}

void LevelEditor::Drop() {
  const auto block = std::exchange(dragBlock, nullptr);
  if (!block) return;
  const auto place = block->transform->position();
  block->transform->setPosition({place.x, place.y, 0});
  block->RefreshSavedRotation();
  block->Release();
}

void LevelEditor::Remove(const Ref<Block>& block) {
  // Otherwise the next `Drag` or `Drop` would use a block that was destroyed.
  if (dragBlock == block) dragBlock = nullptr;
  std::erase_if(spawnedBlocks, [&](auto& placed) { return placed.block == block; });
  destroy(block->object);
}

void LevelEditor::ChooseShape(int step) {
  // Adding `kBlockTypes` keeps the remainder from being negative when stepping back from the first
  // shape: with five shapes, 0 - 1 + 5 gives 4, the last one. The values of `BlockType` have to
  // run from 0 without gaps.
  spawnBlockType = static_cast<BlockType>((static_cast<int>(spawnBlockType) + step + kBlockTypes) % kBlockTypes);
  for (auto& prefab : blockPrefabs)
    if (prefab->Type() == spawnBlockType) mouseFollowSprite->sprite = prefab->GetCurrentSprite();
}

// ---- Active, fixed and disabled blocks

LevelEditor::Placed& LevelEditor::PlacedOf(const Ref<Block>& block) {
  // The block must be in `spawnedBlocks`, as the result of the search is used unchecked. The
  // reference holds until the vector changes.
  return *std::find_if(spawnedBlocks.begin(), spawnedBlocks.end(), [&](auto& placed) { return placed.block == block; });
}

void LevelEditor::Paint(Placed& placed, BodyKind kind, bool active, glm::vec4 colour) {
  const auto body = placed.block->GetRigidBody();
  body->setKind(kind);
  // A kinematic body keeps its velocity, so a block fixed while falling would drift on without
  // this.
  body->velocity = {0, 0};
  body->angularVelocity = 0;
  placed.isActive = active;
  placed.block->renderer->setColour(colour);
}

void LevelEditor::ChangeRole(const Ref<Block>& block) {
  auto& placed = PlacedOf(block);
  if (block->GetRigidBody()->kind() == BodyKind::Dynamic) return Paint(placed, BodyKind::Kinematic, true, lockedBlockColor);
  if (placed.isActive)
    Paint(placed, BodyKind::Kinematic, false, disabledBlockColor);
  else
    Paint(placed, BodyKind::Dynamic, true, kWhite);
}

// ---- Saving and loading levels

float LevelEditor::GetFormationCenterPoint() const {
  // `lowest` is needed for the right side, because `min` of a float is the smallest positive
  // number, not the most negative one.
  float left = std::numeric_limits<float>::max(), right = std::numeric_limits<float>::lowest();
  for (auto& placed : spawnedBlocks) {
    const auto bounds = placed.block->GetBounds();
    left = std::min(left, bounds.lower.x);
    right = std::max(right, bounds.upper.x);
  }
  // The middle between the outer edges, not the mean of the blocks: edges at -1 and 5 give 2.
  // Without blocks the starting limits are ignored.
  return spawnedBlocks.empty() ? 0 : (left + right) / 2;
}

LevelEditor::Layout LevelEditor::SerializeTargetBlockData() const {
  Layout layout;
  // Only x is centred, so the heights above the ground are kept.
  const glm::vec3 centre(GetFormationCenterPoint(), 0, 0);
  for (auto& [block, isActive] : spawnedBlocks) {
    const auto angles = block->transform->euler();
    // Rounding removes the small tilt that a settled block may have, such as 89.97 instead of 90.
    const auto turn = static_cast<float>(NumberText::roundToEven(angles.z));
    const TargetBlockData data{block->Type(), block->transform->position() - centre, {angles.x, angles.y, turn}};
    // Tested before the body, because disabled and fixed blocks are both kinematic.
    if (!isActive)
      layout.disabled.push_back(data);
    else if (block->GetRigidBody()->kind() == BodyKind::Dynamic)
      layout.active.push_back(data);
    else
      layout.fixed.push_back(data);
  }
  return layout;
}

Ref<Block> LevelEditor::Lay(const TargetBlockData& data) {
  for (auto& prefab : blockPrefabs) {
    if (prefab->Type() != data.type) continue;
    const auto block = instantiate(prefab);
    block->transform->setPosition(data.position);
    block->transform->setEuler(data.rotation);
    spawnedBlocks.push_back({block, true});
    return block;
  }
  // Reached when no template matches; nothing has been added to `spawnedBlocks` by then.
  throw std::runtime_error("the level editor has no template for this shape");
}

void LevelEditor::SpawnLoadedBlocks(const Layout& layout) {
  // The held block is among those destroyed next, so it is let go first.
  dragBlock = nullptr;
  for (auto& placed : std::exchange(spawnedBlocks, {})) destroy(placed.block->object);
  const float lift = isBelowGround(layout.active) || isBelowGround(layout.disabled) ? kLift : 0;
  // Works on copies, so that lifting leaves `layout` as it was. A block at height -0.5 is laid at
  // 2.5.
  for (auto block : layout.active) {
    block.position.y += lift;
    Lay(block);
  }
  for (auto& block : layout.disabled) Paint(PlacedOf(Lay(block)), BodyKind::Kinematic, false, disabledBlockColor);
  for (auto& block : layout.fixed) Paint(PlacedOf(Lay(block)), BodyKind::Kinematic, true, lockedBlockColor);
}

void LevelEditor::describe(Type<LevelEditor>& type) {
  using Self = LevelEditor;
  // Templates, preview and colours are registered; the chosen shape and the laid blocks are not.
  type.field("blockPrefabs", &Self::blockPrefabs).field("mouseFollowSprite", &Self::mouseFollowSprite);
  type.field("lockedBlockColor", &Self::lockedBlockColor).field("disabledBlockColor", &Self::disabledBlockColor);
}

}  // namespace nibbets::ConstructorMinigame
