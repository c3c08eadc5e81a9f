#pragma once

#include "game/minigames/constructor/Block.h"
#include "game/minigames/constructor/LevelData.h"

namespace nibbets::ConstructorMinigame {

// The tool with which level makers lay out buildings. A click lays a block; the left button drags it, the wheel turns it, the
// right button removes it, and the middle button makes it fixed, then disabled, then part of the building again. Blocks fall
// as they do in the game, so that only buildings that stand are saved.
class LevelEditor : public Component {
 public:
  struct Layout {
    LevelData::Blocks active, disabled, fixed;
    bool operator==(const Layout&) const = default;
  };

  std::vector<Ref<Block>> blockPrefabs;  // one for each shape
  Ref<SpriteRenderer> mouseFollowSprite;
  glm::vec4 lockedBlockColor{0.5f, 0.5f, 0.5f, 1}, disabledBlockColor{1, 0.5f, 0.5f, 0.5f};
  BlockType spawnBlockType = BlockType::Square;  // shape of the block that the next click lays

  Layout SerializeTargetBlockData() const;  // with the middle of the building at x = 0
  void SpawnLoadedBlocks(const Layout& layout);
  float GetFormationCenterPoint() const;
  std::size_t BlockCount() const { return spawnedBlocks.size(); }

  void onEnabled() override;
  void onDisabled() override;
  void onFrame() override;
  static void describe(Type<LevelEditor>& type);

 private:
  struct Placed {
    Ref<Block> block;
    bool isActive;  // false for a disabled block, which the game leaves out
  };
  Ref<Block> BlockAt(glm::vec2 point) const;
  Placed& PlacedOf(const Ref<Block>& block);
  Ref<Block> Lay(const TargetBlockData& data);
  void Paint(Placed& placed, BodyKind kind, bool active, glm::vec4 colour);
  void Press(Ref<Block> hovered, glm::vec2 point);
  void Drag(glm::vec2 point);
  void Drop();
  void Remove(const Ref<Block>& block);
  void ChangeRole(const Ref<Block>& block);
  void ChooseShape(int step);

  std::vector<Placed> spawnedBlocks;
  Ref<Block> dragBlock;
  glm::vec2 touchPositionOffset{0};  // from the pointer to the dragged block
};

}  // namespace nibbets::ConstructorMinigame
