#pragma once

#include "engine/draw/Sprite.h"
#include "engine/scene/DataAsset.h"
#include "game/house/places/CurrencyItem.h"
#include "game/minigames/constructor/BlockType.h"

namespace nibbets::ConstructorMinigame {

// How far the player is with a building. The numbers are saved; 2 is unused.
enum class LevelState { Locked = 0, Available = 1, Completed = 3 };

// One block of a building.
struct TargetBlockData {
  BlockType type = BlockType::Square;
  glm::vec3 position{0};
  glm::vec3 rotation{0};  // degrees, in the world

  bool operator==(const TargetBlockData&) const = default;
  static void describe(Type<TargetBlockData>& type) {
    type.field("type", &TargetBlockData::type).field("position", &TargetBlockData::position).field("rotation", &TargetBlockData::rotation);
  }
};

// A building that the player puts together: where its blocks have to lie, what it turns into, and what it brings.
class LevelData : public DataAsset {
 public:
  using Blocks = std::vector<TargetBlockData>;

  int id = 0;
  Blocks activeBlocks;    // the outlines that have to be filled
  Blocks disabledBlocks;  // laid aside in the editor
  Blocks staticBlocks;    // lie on the site from the beginning and cannot be moved
  std::shared_ptr<Sprite> finalTargetGraphic;
  glm::vec3 finalTargetGraphicPos{0}, finalTargetGraphicScale{1};
  CurrencyItem rewardCurrency;  // for the first completion
  int rewardAmount = 0;
  LevelState levelState = LevelState::Locked;  // set and saved by the map

  static void describe(Type<LevelData>& type);
};

}  // namespace nibbets::ConstructorMinigame
