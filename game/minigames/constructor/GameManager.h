#pragma once

#include <map>

#include "engine/draw/ParticleSystem.h"
#include "engine/physics/Collider2D.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/house/places/CurrencyItem.h"
#include "game/minigames/BaseMinigameController.h"
#include "game/minigames/constructor/Block.h"
#include "game/minigames/constructor/LevelData.h"
#include "game/minigames/constructor/TargetBlock.h"

namespace engine {
class EventSystem;
}

namespace nibbets::ConstructorMinigame {

class Bulldozer;
class ConstructorInventory;
class ConstructorTouchController;
class ConstructorWinUI;
class Dumpster;

enum class MinigameState { LevelSelect = 0, InProgress = 1, Completed = 2 };

// Leads the building site. A building is shown as outlines, which the player fills with blocks from the column. When a block
// of the right shape rests in each outline, the blocks turn into the finished building, the player gets the reward, and the
// building's place on the map is coloured. Levels change behind a cover.
class GameManager : public BaseMinigameController {
 public:
  using Callback = std::function<void()>;
  static inline Single<GameManager> Instance;

  // ---- Settings
  float targetPrecision = 0.4f;           // units that a block may lie beside its outline
  float targetRotationPrecision = 15;     // degrees that a block may be turned away from its outline
  float requiredBlockSpawnChance = 0.8f;  // that the next block is one that is still missing
  float blockScale = 1;                   // of the outlines
  CurrencyItem repeatCurrencyReward;      // for a level that was completed before
  int repeatRewardAmount = 1;
  std::vector<Ref<Block>> blockList;  // a template for each shape
  Ref<SpriteRenderer> targetFinalGraphicRenderer;
  Ref<Transform> targetBlockParent;
  Ref<TargetBlock> targetBlockPrefab;
  Ref<EventSystem> eventSystem;
  Ref<ConstructorInventory> inventory;
  Ref<Dumpster> dumpster;
  Ref<Bulldozer> bulldozer;
  Ref<ConstructorWinUI> winUI;
  Ref<SceneObject> mapUI, gameplayUI, levelCompleteButton;
  Ref<SceneObject> homeButton;  // the win window has its own
  Ref<ParticleSystem> celebration;
  Ref<Collider2D> leftWallCollider, rightWallCollider;
  SoundItem backgroundMusic, blockSpawnSFX, levelCompleteSFX, levelWinSFX, outlineFilledSFX, uiClick;

  MinigameState minigameState = MinigameState::LevelSelect;
  Ref<LevelData> currentLevelData;
  std::vector<Ref<Block>> activeBlocks;        // all blocks on the site, with the fixed ones
  std::vector<Ref<TargetBlock>> targetBlocks;  // the outlines; inactive ones are reused for the next level

  // ---- A level from its beginning to its end
  void LoadLevel(Ref<LevelData> levelData, std::function<void(bool success)> onLevelComplete);
  void ClearLevel();
  void ResetLevel();
  void CompleteLevel(const std::vector<Ref<Block>>& matched);
  void EndLevel(bool success);  // back to the map
  void ReturnToHouse(bool success);
  bool ExitMiniGame() override;
  void OnWinGame() override;  // completes the level at once, for testers
  // Covers the screen, runs `change` and opens the cover. Returns false, and does nothing, while another scene change runs.
  bool ChangeBehindCover(Callback change);
  bool IsCovering() const { return isCovering; }

  // ---- Blocks
  Ref<Block> SpawnNewBlock(BlockType type, bool playSound);
  Ref<Block> SpawnNewBlock() { return SpawnNewBlock(DrawBlockType(), true); }
  void SpawnNewInventoryBlock();
  void RemoveBlock(Ref<Block> block) { std::erase(activeBlocks, block); }
  void DestroyBlock(Ref<Block> block);
  BlockType SelectRequiredBlockType() const;
  BlockType SelectRandomBlockType() const;
  Ref<TargetBlock> GetAvailableTargetBlock();
  // Degrees between two angles of a shape that looks the same again after `repetition` degrees.
  static float TurnBetween(float a, float b, int repetition);
  bool CompareBlockRotationSimilarity(const Block& block, const TargetBlock& target) const;

  void onCreated() override;
  void onStarted() override;
  void onFrame() override;
  static void describe(engine::Type<GameManager>& type);

 private:
  void Build();
  void LayOutlines();
  void LayStaticBlocks();
  void Uncover();
  void TryShowAd(Callback callback);
  void PutWallsAtTheEdges();
  void CheckCompletion();
  bool Fits(const Block& block, const TargetBlock& target) const;
  Ref<Block> FindBlockFor(const TargetBlock& target) const;
  void RingOnce(TargetBlock& target);
  BlockType DrawBlockType() const;
  void ShowSite(bool show);
  void Pay();
  void TurnIntoSolidBlocks();
  void Celebrate();
  void ReportCompletion(bool success);

  std::shared_ptr<ConstructorTouchController> hand;
  std::map<BlockType, Ref<Block>> blockDictionary;
  std::vector<BlockType> currentLevelBlockTypes;
  std::function<void(bool)> onLevelComplete;
  glm::vec3 ground{0};      // local position of `targetBlockParent` when no animation moves it
  Rect view;                // the camera's view for which the walls were placed
  bool isCovering = false;  // from `ChangeBehindCover` until the cover begins to open
};

}  // namespace nibbets::ConstructorMinigame
