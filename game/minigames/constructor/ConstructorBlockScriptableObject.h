#pragma once

#include "engine/draw/Sprite.h"
#include "engine/scene/DataAsset.h"
#include "framework/Prelude.h"
#include "game/minigames/constructor/BlockType.h"

namespace nibbets::ConstructorMinigame {

// What all blocks of one shape have in common.
class ConstructorBlockScriptableObject : public DataAsset {
 public:
  BlockType Type = BlockType::Square;
  int ShapeRepetitionRotation = 360;  // degrees after which the shape looks the same again
  std::shared_ptr<Sprite> blockSprite;
  std::shared_ptr<Sprite> outlineSprite;

  static void describe(engine::Type<ConstructorBlockScriptableObject>& type) {
    using Self = ConstructorBlockScriptableObject;
    type.field("Type", &Self::Type).field("ShapeRepetitionRotation", &Self::ShapeRepetitionRotation);
    type.field("blockSprite", &Self::blockSprite).field("outlineSprite", &Self::outlineSprite);
  }
};

}  // namespace nibbets::ConstructorMinigame
