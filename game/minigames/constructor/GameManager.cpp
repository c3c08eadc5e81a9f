/*
 * Runs a building level from laying its outlines to paying for the finished building. `Build`
 * turns the level's data into outlines, fixed blocks and a filled column; then `onFrame` compares
 * blocks with outlines until `CompleteLevel` pays and starts the animations that end in the win
 * window. Loading and leaving a level go through `ChangeBehindCover`, which closes the cover, runs
 * the change, may show an ad and opens the cover. `minigameState` and `isCovering` together decide
 * whether outlines are checked. `onStarted` has to fill `blockDictionary` before a level is built.
 */
#include "game/minigames/constructor/GameManager.h"

#include "engine/draw/Camera.h"
#include "engine/motion/TweenMaker.h"
#include "engine/text/NumberText.h"
#include "engine/ui/EventSystem.h"
#include "framework/saving/SavedData.h"
#include "game/backbone/GlobalConstants.h"
#include "game/backbone/SceneTransitionManager.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/minigames/MinigameManager.h"
#include "game/minigames/constructor/Bulldozer.h"
#include "game/minigames/constructor/ConstructorInventory.h"
#include "game/minigames/constructor/ConstructorTouchController.h"
#include "game/minigames/constructor/ConstructorWinUI.h"
#include "game/minigames/constructor/Dumpster.h"
#include "services/ads_analytics/AdServices.h"

namespace nibbets::ConstructorMinigame {
namespace {

// The building grows to 1.25 times its scale and shrinks back, taking `kSwellTime` each way. The
// final picture fades in over the same time, so it is opaque when the blocks are exchanged.
constexpr float kSwelling = 1.25f, kSwellTime = 1;
constexpr float kBuildingHop = 0.22f, kBuildingHopTime = 0.38f;

}  // namespace

// ---- Lifecycle

void GameManager::onCreated() {
  if (!Instance.claim(this)) return;
  BaseMinigameController::onCreated();
}

void GameManager::onStarted() {
  BaseMinigameController::onStarted();
  hand = std::make_shared<ConstructorTouchController>(eventSystem, inventory, dumpster);
  TouchControls::Instance->SetInterface(hand);
  SoundManager::Play(&backgroundMusic, true);
  // Levels look shapes up with `at`, which throws for a missing key, so `blockList` needs a
  // template for each shape that a level uses. Of two templates with one shape, the later wins.
  for (auto& block : blockList) blockDictionary[block->Type()] = block;
  // Taken before any animation moves the parent; `ClearLevel` returns to this place and
  // `Celebrate` hops from it.
  ground = targetBlockParent->localPosition();
  winUI->SetSkin(PlayersSkin());
}

void GameManager::onFrame() {
  BaseMinigameController::onFrame();
  PutWallsAtTheEdges();
  hand->OnFrame();
  // While a cover closes or opens its change, the blocks may belong to a level that is being left,
  // so nothing is checked then.
  if (minigameState == MinigameState::InProgress && !isCovering) CheckCompletion();
}

// Two invisible walls at the edges of the screen keep pushed blocks in sight. When the window gets narrower, blocks that
// would be outside are moved in.
void GameManager::PutWallsAtTheEdges() {
  const auto camera = Camera::main();
  // The walls are placed again only when the view differs from the one they were placed for.
  if (!camera || camera->view() == view) return;
  view = camera->view();
  const auto put = [this](const Ref<Collider2D>& wall, float edge, float side) {
    // Half the width of the wall, if its collider is centred. With the left edge at -5 and a half
    // width of 0.5, the wall goes to -5.5, so that its inner face touches the edge; on the right,
    // 5 becomes 5.5.
    const auto half = wall->bounds().upper.x - wall->transform->position().x;
    wall->transform->setPosition({edge + side * half, view.center().y, 0});
  };
  put(leftWallCollider, view.lower().x, -1);
  put(rightWallCollider, view.upper().x, 1);
  for (auto& block : activeBlocks) {
    const auto place = block->transform->position();
    // The centre of the block is clamped, not its outline, so a block may still reach over the
    // edge by half its width. Its height stays as it was.
    if (const float inside = std::clamp(place.x, view.lower().x, view.upper().x); inside != place.x)
      block->transform->setPosition({inside, place.y, place.z});
  }
}

// ---- Changes behind the cover

bool GameManager::ChangeBehindCover(Callback change) {
  auto& transitions = *SceneTransitionManager::Instance;
  if (isCovering || transitions.IsTransitionActive()) return false;
  // Set before the transition starts, so that a second call is refused and `CheckCompletion` rests
  // until `Uncover`.
  isCovering = true;
  hand->LetGo();
  transitions.AnimateTransition(true, [self = Ref<GameManager>(this), change = std::move(change)] {
    // The manager may be gone when the cover has closed. The changes passed in by this class
    // capture a plain `this`, so they must not run then.
    if (!self) return;
    change();
    self->TryShowAd([self] {
      if (self) self->Uncover();
    });
  });
  return true;
}

void GameManager::Uncover() {
  isCovering = false;
  auto& transitions = *SceneTransitionManager::Instance;
  if (transitions.IsTransitionActive()) return;  // the player left meanwhile: the change to the house opens the cover itself
  transitions.AnimateTransition(false, [self = Ref<GameManager>(this)] {
    // `LevelSelect` with the map hidden means that `Build` has prepared a level, and play begins
    // now. After `EndLevel` the map is active and the state is `Completed`, so it is left alone.
    if (self && self->minigameState == MinigameState::LevelSelect && !self->mapUI->isActiveItself()) self->minigameState = MinigameState::InProgress;
  });
}

void GameManager::TryShowAd(Callback callback) {
  // Play time is counted in full minutes: 119 seconds are 1 minute.
  const bool isTime = std::floor(*SavedData::total_play_time / 60) >= GlobalConstants::MINUTES_UNTIL_ADS_SHOWN;
  // Runs when the ad is over, whatever its result. Touches come back before the callback opens the
  // cover.
  const auto goOn = [callback](bool) {
    TouchControls::Instance->EnableTouches(true);
    callback();
  };
  // The conditions are tested in this order, so no ad is asked for before enough time was played.
  // If none is shown, the callback runs at once; otherwise it waits for `goOn`.
  if (isTime && AdServices::CanShowAd(AdLocation::KEYWORD_BETWEEN_SCENES, true) && AdServices::ShowAd(AdLocation::KEYWORD_BETWEEN_SCENES, goOn))
    TouchControls::Instance->EnableTouches(false);
  else
    callback();
}

// ---- Beginning a level

void GameManager::LoadLevel(Ref<LevelData> levelData, std::function<void(bool)> onComplete) {
  const bool begins = ChangeBehindCover([this] { mapUI->setActive(false); });
  // A refused change leaves the current level and its callback untouched.
  if (!begins) return;
  currentLevelData = levelData;
  onLevelComplete = std::move(onComplete);
  // The site is built at once, while the cover is still closing; hiding the map waits until it has
  // closed.
  Build();
}

// The state stays `LevelSelect` until `Uncover` has opened the cover, so that no outline is filled before the player sees it.
void GameManager::Build() {
  minigameState = MinigameState::LevelSelect;
  ClearLevel();
  ShowSite(true);
  currentLevelBlockTypes.clear();
  // Each shape is listed once, so a random draw ignores how often it occurs: with four squares and
  // one triangle, both have a chance of one half.
  for (auto& block : currentLevelData->activeBlocks)
    if (std::find(currentLevelBlockTypes.begin(), currentLevelBlockTypes.end(), block.type) == currentLevelBlockTypes.end())
      currentLevelBlockTypes.push_back(block.type);
  LayOutlines();
  LayStaticBlocks();
  // Has to come after `LayOutlines`, because `SelectRequiredBlockType` chooses among the active
  // outlines.
  for (int i = 0; i < inventory->InventoryItemAmount; ++i) SpawnNewInventoryBlock();
}

void GameManager::LayOutlines() {
  for (auto& block : currentLevelData->activeBlocks) {
    const auto target = GetAvailableTargetBlock();
    target->transform->setParent(targetBlockParent);
    target->blockType = block.type;
    // The position is relative to `targetBlockParent`, so the outlines follow when the parent
    // swells and hops.
    target->transform->setLocalPosition(block.position);
    target->transform->setEuler(block.rotation);
    target->transform->setLocalScale({blockScale, blockScale, 1});
    target->renderer->sprite = blockDictionary.at(block.type)->GetOutlineSprite();
  }
}

void GameManager::LayStaticBlocks() {
  for (auto& data : currentLevelData->staticBlocks) {
    // Fixed blocks enter `activeBlocks` like the others. They can therefore fill an outline, and
    // `ClearLevel` destroys them. No sound is played for them.
    const auto block = SpawnNewBlock(data.type, false);
    block->transform->setParent(targetBlockParent);
    block->transform->setLocalPosition(data.position);
    block->transform->setEuler(data.rotation);
    block->SetStatic(true);
  }
}

Ref<TargetBlock> GameManager::GetAvailableTargetBlock() {
  auto free = std::find_if(targetBlocks.begin(), targetBlocks.end(), [](auto& target) { return !target->object->isActiveItself(); });
  // `insert` may move the vector's storage, so `free` takes the returned iterator, which points to
  // the new outline. The vector grows to the largest number of outlines needed so far.
  if (free == targetBlocks.end()) free = targetBlocks.insert(free, instantiate(targetBlockPrefab));
  (*free)->object->setActive(true);
  (*free)->SetCompleted(false);
  (*free)->hasRung = false;
  return *free;
}

void GameManager::ResetLevel() {
  // `Build` sets the state to `LevelSelect`, and in this class only `Uncover` leads from there to
  // `InProgress`. For play to go on, a reset has to run as the change of `ChangeBehindCover`.
  if (currentLevelData) Build();
}

void GameManager::ClearLevel() {
  // The list is emptied before the blocks are destroyed, so that it never holds one that is on its
  // way out.
  for (auto& block : std::exchange(activeBlocks, {})) destroy(block->object);
  // Has to come before scale and position are restored; a hop or swelling still running would
  // overwrite them, and its callback would go on with the old level.
  Tweens::cancelAll(targetBlockParent->object);
  targetBlockParent->setLocalScale(1);
  targetBlockParent->setLocalPosition(ground);
  targetBlockParent->object->setActive(true);
  // Outlines are kept and switched off, which marks them as free for `GetAvailableTargetBlock`.
  for (auto& target : targetBlocks) target->object->setActive(false);
  targetFinalGraphicRenderer->object->setActive(false);
  inventory->ClearInventory();
  if (levelCompleteButton) levelCompleteButton->setActive(false);
}

void GameManager::ShowSite(bool show) {
  gameplayUI->setActive(show);
  dumpster->object->setActive(show);
  bulldozer->Stop();
  bulldozer->object->setActive(show);
}

// ---- Blocks

Ref<Block> GameManager::SpawnNewBlock(BlockType type, bool playSound) {
  const auto block = instantiate(blockDictionary.at(type));
  // From here on the block takes part in the matching, until `RemoveBlock` or `ClearLevel` takes
  // it out.
  activeBlocks.push_back(block);
  if (playSound) SoundManager::Play(&blockSpawnSFX);
  return block;
}

// `destroy` takes effect at the end of the frame; `RemoveBlock` makes sure that the block fills no outline until then.
void GameManager::DestroyBlock(Ref<Block> block) {
  RemoveBlock(block);
  destroy(block->object);
}

// The column receives just the data of the shape; no block is added to `activeBlocks` here.
void GameManager::SpawnNewInventoryBlock() { inventory->AddNewBlockToEnd(blockDictionary.at(DrawBlockType())->BlockData); }

BlockType GameManager::DrawBlockType() const {
  // The random draw can hit a missing shape too, so missing shapes come more often than
  // `requiredBlockSpawnChance` says. With 0.8, two shapes and one of them missing, the chance is
  // 0.8 + 0.2 * 0.5 = 0.9.
  return Random::chance(requiredBlockSpawnChance) ? SelectRequiredBlockType() : SelectRandomBlockType();
}

BlockType GameManager::SelectRandomBlockType() const { return Random::choice(currentLevelBlockTypes); }

// The shape of the lowest empty outline for which no block waits in the inventory column; a random shape if there is none.
BlockType GameManager::SelectRequiredBlockType() const {
  const auto coming = inventory->GetInventoryBlockTypes();
  const TargetBlock* lowest = nullptr;
  for (auto& target : targetBlocks) {
    if (!target->object->isActiveItself() || target->Completed) continue;
    // One waiting block rules out all outlines of its shape. With a square outline at height 0, a
    // triangle at height 1 and a square in the column, the triangle is chosen.
    if (std::find(coming.begin(), coming.end(), target->blockType) != coming.end()) continue;
    // At equal heights the outline that comes first in the list stays chosen.
    if (!lowest || target->transform->position().y < lowest->transform->position().y) lowest = target.get();
  }
  return lowest ? lowest->blockType : SelectRandomBlockType();
}

// ---- Checking for completion

void GameManager::CheckCompletion() {
  if (activeBlocks.empty()) return;
  bool all = true;
  std::vector<Ref<Block>> matched;
  for (auto& target : targetBlocks) {
    if (!target->object->isActiveItself()) continue;
    // The loop does not stop at the first empty outline, because the others still need their
    // completed mark and their sound brought up to date.
    const auto block = FindBlockFor(*target);
    target->SetCompleted(static_cast<bool>(block));
    RingOnce(*target);
    if (block) matched.push_back(block);
    all = all && block;
  }
  if (all) CompleteLevel(matched);
}

bool GameManager::Fits(const Block& block, const TargetBlock& target) const {
  // The distance is measured in the plane, without depth, and must stay below the limit. With 0.4,
  // a block 0.3 beside and 0.2 above its outline fits (0.36), but one 0.3 beside and 0.3 above
  // does not (0.42).
  return block.Type() == target.blockType && CompareBlockRotationSimilarity(block, target) &&
         glm::distance(glm::vec2(block.transform->position()), glm::vec2(target.transform->position())) < targetPrecision;
}

Ref<Block> GameManager::FindBlockFor(const TargetBlock& target) const {
  // A block that fits but is not idle does not fill the outline yet.
  const auto found = std::find_if(activeBlocks.begin(), activeBlocks.end(), [&](auto& block) { return Fits(*block, target) && block->IsIdle(); });
  return found == activeBlocks.end() ? Ref<Block>() : *found;
}

void GameManager::RingOnce(TargetBlock& target) {
  if (target.Completed && !target.hasRung) SoundManager::Play(&outlineFilledSFX);
  // A fitting block that is merely disturbed keeps the mark, so it does not ring again when it
  // comes to rest. Once no block fits, the mark is cleared and the next filling rings.
  target.hasRung = target.Completed ||
                   (target.hasRung && std::any_of(activeBlocks.begin(), activeBlocks.end(), [&](auto& block) { return Fits(*block, target); }));
}

float GameManager::TurnBetween(float a, float b, int repetition) {
  const auto whole = static_cast<double>(repetition);
  const auto part = [whole](float angle) {
    // The part of a repetition that is left after whole ones. `floor` keeps it from being
    // negative: with 90, an angle of -10 gives the same as 80. `repetition` must be above zero.
    const double turns = NumberText::roundToEven(angle) / whole;
    return turns - std::floor(turns);
  };
  const double difference = std::abs(part(a) - part(b)) * whole;
  // Takes the shorter way round. For 350 and 10 with a repetition of 90, the rests are 80 and 10,
  // the difference is 70, and the result is 20. It is at most half of `repetition`, so a shape
  // that repeats after less than 30 degrees fits at any turn when the limit is 15.
  return static_cast<float>(std::min(difference, whole - difference));
}

bool GameManager::CompareBlockRotationSimilarity(const Block& block, const TargetBlock& target) const {
  return TurnBetween(block.transform->euler().z, target.transform->euler().z, block.GetShapeRepetitionRotation()) < targetRotationPrecision;
}

// ---- Completing a level

// The reward is paid and saved before the animation starts, so that a player who closes the game during it loses nothing.
void GameManager::CompleteLevel(const std::vector<Ref<Block>>& matched) {
  // Keeps a level from being paid twice.
  if (minigameState == MinigameState::Completed) return;
  minigameState = MinigameState::Completed;
  hand->LetGo();
  ShowSite(false);
  // Blocks that fill no outline are hidden but stay in `activeBlocks`, so that `ClearLevel` can
  // destroy them.
  for (auto& block : activeBlocks)
    if (std::find(matched.begin(), matched.end(), block) == matched.end()) block->object->setActive(false);
  for (auto& block : matched) {
    block->SetStatic(false);
    // Matched blocks move under the parent so that they swell together with the outlines.
    block->transform->setParent(targetBlockParent);
  }
  Pay();
  SoundManager::Play(&levelCompleteSFX);
  auto& picture = *targetFinalGraphicRenderer;
  picture.object->setActive(true);
  picture.sprite = currentLevelData->finalTargetGraphic;
  picture.transform->setLocalPosition(currentLevelData->finalTargetGraphicPos);
  picture.transform->setLocalScale(currentLevelData->finalTargetGraphicScale);
  picture.setOpacity(0);
  tween(picture.object).fadeTo(1, kSwellTime).ease(Ease::InQuart);
  const auto scale = targetBlockParent->localScale();
  tween(targetBlockParent->object).scaleTo(scale * kSwelling, kSwellTime).ease(Ease::InQuart).onComplete([this, scale] {
    // Happens at the peak of the swelling, when the picture has just become opaque.
    TurnIntoSolidBlocks();
    tween(targetBlockParent->object).scaleTo(scale, kSwellTime).ease(Ease::OutQuad).onComplete([this] { Celebrate(); });
  });
}

void GameManager::Pay() {
  // Read before `ReportCompletion`, since the map sets `levelState` and the first completion would
  // otherwise look like a repeated one.
  const bool again = currentLevelData->levelState == LevelState::Completed;
  auto& currency = again ? repeatCurrencyReward : currentLevelData->rewardCurrency;
  const int amount = again ? repeatRewardAmount : currentLevelData->rewardAmount;
  MinigameManager::Instance->AddReceivedAward(currency.name, amount);
  winUI->SetReward(currency.Icon(), amount);
  ReportCompletion(true);
  // Comes last, so that the award and whatever the report has changed in the saved data are stored
  // together.
  SavedData::Save();
}

void GameManager::ReportCompletion(bool success) {
  // The callback is taken out before it is called, so each loaded level reports at most once.
  // Later calls from `EndLevel` or `ReturnToHouse` then do nothing.
  if (const auto report = std::exchange(onLevelComplete, nullptr)) report(success);
}

void GameManager::TurnIntoSolidBlocks() {
  for (auto& block : activeBlocks) block->object->setActive(false);
  for (auto& target : targetBlocks) {
    if (!target->object->isActiveItself()) continue;
    // The outlines themselves become the solid building by taking the sprite of their shape; the
    // real blocks were hidden above.
    target->renderer->sprite = blockDictionary.at(target->blockType)->GetCurrentSprite();
    target->SetCompleted(false);
  }
  celebration->play();
}

// The finished building hops until the player goes on.
void GameManager::Celebrate() {
  tween(targetBlockParent->object).moveLocalYTo(ground.y + kBuildingHop, kBuildingHopTime).ease(Ease::OutQuad).thereAndBack();
  SoundManager::Play(&levelWinSFX);
  homeButton->setActive(false);
  winUI->Open();
}

void GameManager::OnWinGame() {
  // Every block on the site is passed as matched, so none is hidden and no outline has to be
  // filled.
  if (minigameState == MinigameState::InProgress && !isCovering) CompleteLevel(activeBlocks);
}

// ---- Leaving a level

void GameManager::EndLevel(bool success) {
  // Clearing the site and showing the map wait for the closed cover, so the player does not see
  // the level vanish. The steps below run at once.
  const bool leaves = ChangeBehindCover([this] {
    ClearLevel();
    mapUI->setActive(true);
    homeButton->setActive(true);
    winUI->Close();
  });
  if (!leaves) return;
  SoundManager::Play(&uiClick);
  // Stops the checking of outlines and keeps `Uncover` from starting play again.
  minigameState = MinigameState::Completed;
  ReportCompletion(success);
  bulldozer->Stop();
  bulldozer->object->setActive(false);
}

void GameManager::ReturnToHouse(bool success) {
  // After a win `Pay` has already reported, so this reaches the callback just when it is still
  // waiting.
  if (success && minigameState == MinigameState::Completed) ReportCompletion(true);
  ExitMiniGame();
}

bool GameManager::ExitMiniGame() {
  // The click is heard only if the base class agrees to leave.
  if (!BaseMinigameController::ExitMiniGame()) return false;
  SoundManager::Play(&uiClick);
  return true;
}

void GameManager::describe(engine::Type<GameManager>& type) {
  using Self = GameManager;
  // Settings, scene references and sounds are registered by name. Values that change during play,
  // such as `activeBlocks` and `minigameState`, are not.
  type.base<BaseMinigameController>()
      .field("targetPrecision", &Self::targetPrecision)
      .field("targetRotationPrecision", &Self::targetRotationPrecision);
  type.field("requiredBlockSpawnChance", &Self::requiredBlockSpawnChance).field("blockScale", &Self::blockScale);
  type.field("repeatCurrencyReward", &Self::repeatCurrencyReward).field("repeatRewardAmount", &Self::repeatRewardAmount);
  type.field("blockList", &Self::blockList).field("targetFinalGraphicRenderer", &Self::targetFinalGraphicRenderer);
  type.field("targetBlockParent", &Self::targetBlockParent).field("targetBlockPrefab", &Self::targetBlockPrefab);
  type.field("eventSystem", &Self::eventSystem).field("inventory", &Self::inventory).field("dumpster", &Self::dumpster);
  type.field("bulldozer", &Self::bulldozer).field("winUI", &Self::winUI).field("mapUI", &Self::mapUI).field("gameplayUI", &Self::gameplayUI);
  type.field("levelCompleteButton", &Self::levelCompleteButton).field("homeButton", &Self::homeButton).field("celebration", &Self::celebration);
  type.field("leftWallCollider", &Self::leftWallCollider).field("rightWallCollider", &Self::rightWallCollider);
  type.field("backgroundMusic", &Self::backgroundMusic)
      .field("blockSpawnSFX", &Self::blockSpawnSFX)
      .field("levelCompleteSFX", &Self::levelCompleteSFX);
  type.field("levelWinSFX", &Self::levelWinSFX).field("outlineFilledSFX", &Self::outlineFilledSFX).field("uiClick", &Self::uiClick);
  type.method("ExitMiniGame", &Self::ExitMiniGame).method("ReturnToHouse", &Self::ReturnToHouse);
}

}  // namespace nibbets::ConstructorMinigame
