#pragma once

#include "game/minigames/constructor/ConstructorBlockScriptableObject.h"

namespace nibbets::ConstructorMinigame {

// What a block on the site and its picture in the column have in common: a shape and a rotation.
class BaseBlock : public Component {
 public:
  Ref<ConstructorBlockScriptableObject> BlockData;
  glm::quat savedRotation{1, 0, 0, 0};  // is kept when the block moves between the column and the site

  BlockType Type() const { return BlockData->Type; }
  std::shared_ptr<Sprite> GetOutlineSprite() const { return BlockData->outlineSprite; }
  int GetShapeRepetitionRotation() const { return BlockData->ShapeRepetitionRotation; }

  virtual void SetBlockData(Ref<ConstructorBlockScriptableObject> blockData) { BlockData = blockData; }
  void RefreshSavedRotation() { savedRotation = transform->localRotation(); }
  void CopyBlockData(const BaseBlock& other) {
    BlockData = other.BlockData;
    savedRotation = other.savedRotation;
    transform->setLocalRotation(savedRotation);
  }

  static void describe(engine::Type<BaseBlock>& type) { type.field("BlockData", &BaseBlock::BlockData); }
};

}  // namespace nibbets::ConstructorMinigame
