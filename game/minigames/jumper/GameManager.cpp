/*
 * Runs one tower from loading to the win window, and holds the booster amounts and the currency of
 * the run. `onStarted` reads the number of completed levels, derives the tower's height from it
 * and starts play. Screen taps count only while `isGameRunning` is true. `OnWinGame` stops play
 * and saves the next level, and `onFrame` opens the win window once other windows and flying icons
 * are done. Changes to boosters and tokens are saved as they happen, whereas collected currency is
 * only counted in `receivedCurrency`.
 */
#include "game/minigames/jumper/GameManager.h"

#include <cmath>

#include "engine/input/Screen.h"
#include "game/backbone/JumperDropTracker.h"
#include "game/backbone/saving/SavedDataHelper.h"
#include "game/backbone/sounds/Hush.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/creative/HatController.h"
#include "game/minigames/MinigameManager.h"
#include "game/minigames/jumper/BasePlatform.h"
#include "game/minigames/jumper/CurrencyItem.h"
#include "game/minigames/jumper/JumperTouchController.h"
#include "game/minigames/jumper/JumperUI.h"
#include "game/minigames/jumper/LevelGenerator.h"
#include "game/progression/TutorialManager.h"

namespace nibbets::JumperV3 {
namespace {

constexpr int kCoinRowsAhead = 10;
constexpr int kMostBoosters = 999;    // a larger saved amount of a booster is damaged
constexpr int kMostTokens = 2500;     // in hundredths of a full bar; a larger saved number is damaged
constexpr int kMostLevels = 1 << 24;  // a larger saved number of completed levels is damaged

}  // namespace

// ---- Lifecycle

void GameManager::onCreated() {
  // An object that cannot claim `Instance` stops here, so it gets neither the base class's setup
  // nor `boostersSavedData`.
  if (!Instance.claim(this)) return;
  BaseMinigameController::onCreated();
  boostersSavedData.emplace(BOOSTERS_KEY, 0, '|', true, true);
}

void GameManager::onStarted() {
  BaseMinigameController::onStarted();
  TouchControls::Instance->SetInterface(std::make_shared<JumperTouchController>());
  // The stage is only written while the saved one is at or before `FirstStoryCompleted`, so a
  // player who is further on is not set back.
  if (TutorialManager::SavedStage() <= TutorialManager::FirstStoryCompleted)
    TutorialManager::SetCompletedTutorialStage(TutorialManager::PlayFirstMinigame);
  currencyCollectSound.minDelay = boosterTokenCollectSound.minDelay = MIN_PICKUP_SOUND_INTERVAL;
  SoundManager::Play(&backgroundMusic, true);
  SoundManager::Play(&backgroundAmbienceMusic, true);

  // `OnWinGame` counts on from this value, so it has to stay the number that the tower was built
  // for.
  loadedLevel = LoadSavedData();
  currentLevelHeight = LevelHeight(loadedLevel);
  JumperUI::Instance->SetProgressRange(0, currentLevelHeight);
  levelGenerator->Init();
  isGameRunning = true;
  JumperDropTracker::TrackJumperDropEventOnce(startedJumperEventSO);
  JumperDropTracker::TrackJumperDropEventOnce(startedJumperAgainEventSO);
  DressPlayer();
}

void GameManager::DressPlayer() {
  const auto skin = PlayersSkin();
  player->SetSkin(skin);
  player->object->get<HatController>()->LoadHatOf(PlayersAnimal());
  JumperUI::Instance->SetPetSkin(skin);
}

void GameManager::onFrame() {
  BaseMinigameController::onFrame();
  // A win is noted in `gameWon` first and shown in a later step, so that a prize wheel, an ad
  // offer or icons still in flight can finish. `winShown` keeps the window from opening again on
  // the next frame.
  if (!gameWon || winShown || AreAnimationsPlaying()) return;
  winShown = true;
  JumperUI::Instance->OpenWin();
  SoundManager::Play(&winSound);
}

bool GameManager::AreAnimationsPlaying() const {
  const auto& screen = *JumperUI::Instance;
  return screen.IsBoosterUIOpen() || screen.IsWatchAdUIOpen() || screen.AreItemsMoving();
}

// ---- Levels

int GameManager::LevelHeight(int completedLevels) {
  // The height grows quickly at first and stays below 200 before rounding. With 0 completed levels
  // it is 200 - 570 / 3 = 10 rows; with 7 it is 200 - 570 / 4 = 57.5, so 57 rows.
  const int rows = static_cast<int>(std::floor(200 - 570 / std::sqrt(static_cast<float>(completedLevels) + 9)));
  // Rounds up to a multiple of `platformsPerLevel`: 57 rows become 60, and 10 stay 10.
  return (rows + platformsPerLevel - 1) / platformsPerLevel * platformsPerLevel;
}

int GameManager::LoadSavedData() { return SavedDataHelper::ReadStep(COMPLETED_LEVELS_KEY, kMostLevels, 0); }
void GameManager::SaveData(int currentLevel) { SavedData::SetInt(COMPLETED_LEVELS_KEY, currentLevel); }

// `levelNumber` counts from 1, while the saved value counts completed levels: level 5 saves 4.
// This replaces the player's real progress.
void GameManager::DebugLevelPlay(int levelNumber) {
  SaveData(levelNumber - 1);
  MinigameManager::Instance->LoadMinigame(Minigame::Jumper, "", false);
}

void GameManager::OnWinGame() {
  SetRunning(false);
  gameWon = true;
  // The flags are cleared directly rather than through `UseMagnet` and `UseCoinGenerator`, so no
  // reaction sound plays and `OnUseMagnet` is not raised.
  isMagnetActive = isCoinGeneratorActive = false;
  OnWon();
  Log::info("WIN!");
  if (loadedLevel == 0) JumperDropTracker::TrackJumperDropEventOnce(finishedJumperEventSO);
  // Saved at once, not when the win window closes, so leaving early keeps the win. The sum starts
  // from `loadedLevel`, so a repeated call would save the same number.
  SaveData(loadedLevel + 1);
  levelGenerator->SetGeneration(false);
}

void GameManager::NextLevel() {
  if (leaving) return;
  SoundManager::Play(&uiClick);
  // The next run reads the raised level count from the saved data. If loading is refused,
  // `leaving` stays false and another click can try again.
  leaving = MinigameManager::Instance->LoadMinigame(Minigame::Jumper, "", false);
}

bool GameManager::ExitMiniGame() {
  // Once the game is being left, further clicks give true without another sound or tracked event.
  if (leaving) return true;
  SoundManager::Play(&uiClick);
  if (BaseMinigameController::ExitMiniGame()) JumperDropTracker::TrackJumperDropEventOnce(clickedHomeDuringGameEventSO);
  return leaving;
}

// ---- Play

// A window that closes does not end the pause while another window is open.
void GameManager::PauseGame(bool pause) {
  if (!pause && (JumperUI::Instance->IsBoosterUIOpen() || JumperUI::Instance->IsWatchAdUIOpen())) return;
  // After a win, the end of a pause must not start play again, so `gameWon` keeps the game
  // stopped.
  SetRunning(!pause && !gameWon);
  OnPause(pause);
}

// A rocket and a magnet are silent as long as the game does not run; the music goes on.
void GameManager::SetRunning(bool runs) {
  isGameRunning = runs;
  if (runs)
    Hush::End();
  else
    Hush::BeginEverywhere(this);
}

void GameManager::ClickScreen(TouchInput& touch) {
  if (!isGameRunning) return;
  // The screen is split in the middle; a tap exactly on the middle counts as right.
  player->PLayerInput(touch.touch.position.x < 0.5f * Screen::width() ? Side::Left : Side::Right);
}

void GameManager::ClickJumpButton(int side) { player->PLayerInput(static_cast<Side>(side)); }
void GameManager::StopCameraFollow() { vCam->follow = {}; }

// ---- Collected currency and boosters

void GameManager::AddCollectedCurrency(const std::string& currency, int amount) { receivedCurrency[currency] += amount; }

int GameManager::GetCollectedCurrency(const std::string& currency) const {
  // A lookup with `[]` would add an entry for an unknown currency, and is not possible in a const
  // method.
  const auto found = receivedCurrency.find(currency);
  return found == receivedCurrency.end() ? 0 : found->second;
}

// The limit applies on reading: a saved 1200 counts as 999, and a negative amount as 0.
int GameManager::GetBoosterAmount(Booster booster) { return std::clamp(boostersSavedData->GetValue(static_cast<int>(booster)), 0, kMostBoosters); }
void GameManager::SetBoosterAmount(Booster booster, int uses) { boostersSavedData->SetValue(static_cast<int>(booster), uses); }

void GameManager::ChangeBoosterAmount(Booster booster, int amount) {
  SetBoosterAmount(booster, GetBoosterAmount(booster) + amount);
  // The button reads the amount back from here, so it is updated after the new amount is saved.
  JumperUI::Instance->UpdateBoosterButton(booster);
}

float GameManager::GetBoosterTokenAmount() const { return static_cast<float>(SavedDataHelper::ReadStep(BOOSTER_TOKENS_KEY, kMostTokens, 0)) / 100; }
// The bar is kept as a whole number of hundredths: one and a half bars are saved as 150 and read
// back as 1.5.
void GameManager::SetBoosterTokenAmount(float value) { SavedData::SetInt(BOOSTER_TOKENS_KEY, static_cast<int>(value * 100)); }

// The pointer leads into `boosterSprites` and is valid only until that list changes. The two
// getters below turn a missing entry into an empty sprite.
const BoosterSprite* GameManager::PictureOf(Booster booster) const {
  const auto row =
      std::find_if(boosterSprites.begin(), boosterSprites.end(), [booster](const BoosterSprite& each) { return each.booster == booster; });
  return row == boosterSprites.end() ? nullptr : &*row;
}
std::shared_ptr<Sprite> GameManager::GetBoosterSprite(Booster booster) const { return PictureOf(booster) ? PictureOf(booster)->sprite : nullptr; }
std::shared_ptr<Sprite> GameManager::GetBoosterBorderSprite(Booster booster) const {
  return PictureOf(booster) ? PictureOf(booster)->border : nullptr;
}

// ---- Using boosters

void GameManager::OnUseJetPack() { player->PlayUseBoosterReactionSound(); }

void GameManager::UseMagnet(bool use) {
  player->PlayUseBoosterReactionSound();
  // The flag is set before the event, so listeners that read `isMagnetActive` see the new state.
  isMagnetActive = use;
  OnUseMagnet(use);
}

void GameManager::UseCoinGenerator(bool use) {
  player->PlayUseBoosterReactionSound();
  isCoinGeneratorActive = use;
  // Switching off takes nothing back: coins already placed or noted on leaves stay there.
  if (use) SpawnCoinsOnActivePlatforms();
}

// Puts a coin on each free leaf in view at once. For the next rows the coin is only noted in `savedPlatformItem`: it appears
// when the leaf comes into view.
void GameManager::SpawnCoinsOnActivePlatforms() {
  // In the air there is no current tile, so the row comes from `playerHeight`.
  const int row = player->currentTile ? player->currentTile->Row() : player->playerHeight;
  for (auto& tile : levelGenerator->GetAllGridTiles()) {
    // Only occupied cells below the finish get coins; rows from `currentLevelHeight` upwards are
    // left alone.
    if (!tile->platformInfo || tile->state != GridTile::State::Occupied || tile->Row() >= currentLevelHeight) continue;
    auto& info = *tile->platformInfo;
    // A leaf that already has an item noted keeps it, and a leaf that has begun to break gets
    // none.
    if (info.savedPlatformItem != PlatformInfo::NO_ITEM || info.platformBreakState != 0) continue;
    // From row 12 this covers rows 13 to 22. The limit matters only for cells without a leaf
    // object; leaves in view get a coin whatever their row.
    const bool isAhead = tile->Row() > row && tile->Row() <= row + kCoinRowsAhead;
    if (!tile->platform() && !isAhead) continue;
    info.savedPlatformItem = static_cast<int>(PlatformItemType::Currency);
    if (tile->platform()) levelGenerator->SpawnPlatformItem(tile, PlatformItemType::Currency);
  }
}

void GameManager::describe(Type<GameManager>& type) {
  using Self = GameManager;
  type.base<BaseMinigameController>().field("finalReward", &Self::finalReward).field("boosterSprites", &Self::boosterSprites);
  type.field("BoosterTokenSprite", &Self::BoosterTokenSprite).field("AdSprite", &Self::AdSprite).field("wheelPartsData", &Self::wheelPartsData);
  type.field("backgroundAmbienceMusic", &Self::backgroundAmbienceMusic).field("backgroundMusic", &Self::backgroundMusic);
  type.field("uiClick", &Self::uiClick).field("winSound", &Self::winSound).field("currencyCollectSound", &Self::currencyCollectSound);
  type.field("boosterTokenCollectSound", &Self::boosterTokenCollectSound).field("startedJumperEventSO", &Self::startedJumperEventSO);
  type.field("startedJumperAgainEventSO", &Self::startedJumperAgainEventSO)
      .field("clickedHomeDuringGameEventSO", &Self::clickedHomeDuringGameEventSO);
  type.field("finishedJumperEventSO", &Self::finishedJumperEventSO).field("levelGenerator", &Self::levelGenerator).field("player", &Self::player);
  type.field("vCam", &Self::vCam).field("camera", &Self::camera);
  // The method is registered by name and takes a plain number, which it converts to a `Side`.
  type.method("ClickJumpButton", &Self::ClickJumpButton);
  type.order(Hook::Started, -1);  // before `JumperUI`, which shows the saved values that `onStarted` loads
}

}  // namespace nibbets::JumperV3
