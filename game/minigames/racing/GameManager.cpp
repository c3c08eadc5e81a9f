/*
 * Runs one race, from building the course to leaving the scene. The player's creature runs to its
 * raft as soon as no advertisement or prize wheel is in the way, and the rivals are created when
 * it has boarded. A fall leads through `OnLoseGame`, `PartialRestart` and `RespawnPlayer` back
 * into the race, the finish through `OnWinGame` to the podium. Windows for both wait in
 * `waitingWindow` until the prize wheel is closed. `hasLost` keeps the race paused, and `leaving`
 * keeps a change of scene from being started twice.
 */
#include "game/minigames/racing/GameManager.h"

#include "engine/input/Input.h"
#include "engine/ui/EventSystem.h"
#include "game/backbone/GameManager.h"
#include "game/backbone/RewardedAd.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/minigames/MathExtensions.h"
#include "game/minigames/MinigameManager.h"
#include "game/minigames/racing/LevelGenerator.h"
#include "game/minigames/racing/PetsRacingLoseUI.h"
#include "game/minigames/racing/PetsRacingTouchController.h"
#include "game/minigames/racing/PetsRacingUI.h"
#include "game/minigames/racing/PetsRacingWinUI.h"
#include "services/ads_analytics/AdServices.h"

namespace nibbets::PetsRacing {
namespace {

constexpr int kNone = -1;                                                     // saved while no course has been won
// The limit also leaves room to add 1 to the saved level without an overflow.
constexpr int kMostLevels = 1 << 24;                                          // a larger saved level counts as this one
constexpr float kPlayersStart = 5, kRivalsStart = 4, kSecondRivalsStart = 3;  // units behind the starting positions
constexpr float kPlayersFirstSpeed = 2.5f, kRivalsFirstSpeed = 3.5f;
constexpr float kFurthestHop = 99;
constexpr float kRespawnSpeed = 2;
constexpr float kLastUnits = 5;
constexpr int kMostRivals = 2;

}  // namespace

// ---- Lifecycle

void GameManager::onCreated() {
  // A second manager stops here, before the base class sets anything up.
  if (!Instance.claim(this)) return;
  BaseMinigameController::onCreated();
}

void GameManager::onStarted() {
  BaseMinigameController::onStarted();
  TouchControls::Instance->SetInterface(std::make_shared<PetsRacingTouchController>());
  const int saved = LoadedLevel();
  // A saved level of 4 starts level 5. While none has been won, `kNone` itself is passed on.
  SetUpGame(saved == kNone ? kNone : saved + 1);
  // Adding 0 leaves the amounts as they are, but makes the UI show them.
  for (auto booster : {Boosters::Paddle, Boosters::Spring, Boosters::CoinGenerator}) ChangeBoosterAmount(booster, 0);
  if (boosterController->IsSetComplete()) racingUI->OpenBoosterRewardUI();  // the player left the last race before the prize wheel had stopped
}

int GameManager::LoadedLevel() {
  const int saved = SavedData::ReadInt(completedLevelSaveData, kNone);
  if (saved >= kNone) return std::min(saved, kMostLevels);
  Log::warning("PetsRacing - the saved level " + std::to_string(saved) + " is impossible, and counts as none");
  return kNone;
}

void GameManager::onFrame() {
  BaseMinigameController::onFrame();
  // Despite the name of the flag, no tap is needed: the race starts in the first frame without an
  // advertisement or an open wheel. The flag makes this happen once.
  if (!pressedStartTap && AdServices::state() != AdServices::STATE_SHOWING_AD && !racingUI->IsWheelInUse()) StartGame();
  UpdateProgressBar();
  OpenWaitingWindow();
  LeaveByTouch();
}

// ---- Before the race

void GameManager::SetUpGame(int level) {
  const int chosen = MinigameManager::Instance->debugSelectedLevel;
  // Here -1 means that no level was chosen for debugging. Any other value replaces the player's
  // level.
  levelGenerator->SetCurrentLevel(chosen == -1 ? level : chosen);
  levelGenerator->CreateStart(0);
  SoundManager::Play(&backgroundMusic, true);
  SoundManager::Play(&levelGenerator->GetCurrentLevelData()->BackgroundSoundEffects, true);
  currencyText->setText("0");
  currencyImage->setSprite(EarnCurrency.Icon());
  EnableControls(true);
  CreatePlayer();
  levelGenerator->SetUpLevel();
}

void GameManager::CreatePlayer() {
  const auto key = PlayersAnimal();
  const auto skin = PlayersSkin();
  winUI->SetSkin(skin);
  LosePanel->SetSkin(skin);
  playerNibbet = levelGenerator->CreatePlayerNibbet();
  playerNibbet->animalKey = key;
  playerNibbet->SetSkin(skin);
  playerNibbet->SetHandleSprite();
  for (auto& [parameter, value] : AnimalManager::Instance->data->GetValue(key).animalParams)
    if (parameter == SLOW_FAST) playerNibbet->SetRunSpeed(MathExtensions::Remap(static_cast<float>(value), 1, 5, 1, 3));
  // The player has the starting position 1, between those of the rivals, 0 and 2.
  playerNibbet->transform->setPosition(levelStartLine->GetPosition(1)->position() - glm::vec3(kPlayersStart, 0, 0));
  playerNibbet->SetLayer(10);
  levelStartLine->SetPlayerNibbet(playerNibbet, 1);
}

void GameManager::StartGame() {
  pressedStartTap = true;
  racingUI->StartAnimatingButtons();
  levelStartLine->StartRunning();
}

// ---- Boarding the rafts

void GameManager::OnNibbetReachBridgeEnd(Ref<Nibbet> nibbet, bool isPlayer, bool startLine) {
  const auto platform = FindPlatformFor(*nibbet);
  // Holds the raft while the creature is in the air. `Board` lets go of it again, so each jump
  // from here has to end there.
  platform->dontDestroy = true;
  const auto here = nibbet->transform->position();
  nibbet->transform->setPosition({here.x, here.y, -1.5f});
  // From now on the creature moves with the raft, and the jump can aim at a point close to the
  // raft's own origin.
  nibbet->transform->setParent(platform->transform);
  auto& body = *nibbet->GetAnimationsController();
  body.EnableUpdate(false);
  body.JumpTo({0, platform->GetYOffset(), -0.1f}, JumpLandingType::Instant, true, {}, [=, this] { Board(nibbet, platform, isPlayer, startLine); });
}

// Returns the raft nearest to the creature; makes a new one beside it when there is none in view.
Ref<Platform> GameManager::FindPlatformFor(const Nibbet& nibbet) const {
  const auto here = nibbet.transform->position();
  Ref<Platform> nearest;
  float least = kFurthestHop;
  for (auto& platform : levelGenerator->GetAllPlatformsInView(false)) {
    const float way = glm::distance(here, platform->transform->position());
    // Rafts at `kFurthestHop` or beyond do not count, and of two at the same distance the first
    // one stays.
    if (way >= least) continue;
    least = way;
    nearest = platform;
  }
  const int middle = levelGenerator->GetNumberOfLanes() / 2;
  // The middle lane may have no room for a new raft. The raft at the finish is the last resort,
  // since the callers use the result without a check.
  if (!nearest) nearest = levelGenerator->SpawnPlatform(LevelGenerator::ANY, middle, kRespawnSpeed, here.x, false);
  return nearest ? nearest : levelGenerator->SpawnPlatformAtFinish(kRespawnSpeed);
}

void GameManager::Board(Ref<Nibbet> nibbet, Ref<Platform> platform, bool isPlayer, bool startLine) {
  auto& body = *nibbet->GetAnimationsController();
  body.EndJump();
  body.EnableUpdate(true);
  nibbet->AttachToPlatform(platform, {0, platform->GetYOffset()}, true, JumpDirection::DOWN);
  nibbet->SetCanJump(true);
  nibbet->GetShadow()->ShowShadow(true);
  platform->dontDestroy = false;
  // After a fall or a move towards the player, the raft keeps its speed and no rivals are made.
  // Only the start goes on from here.
  if (!startLine) return;
  platform->SetSpeed(isPlayer ? kPlayersFirstSpeed : kRivalsFirstSpeed, false);
  if (isPlayer) CreateEnemies();
}

// ---- The other creatures

void GameManager::CreateEnemies() {
  auto keys = GetAvailableNibbets();
  // The rivals take lanes 0 and 2 beside the player. Each one drawn is removed from `keys`, so
  // with a single creature available the first call succeeds, the second fails, and the raft in
  // lane 2 leaves empty.
  if (!TryCreateRandomEnemy(keys, 0, -kRivalsStart)) SendOffEmptyRaft(0);
  if (!TryCreateRandomEnemy(keys, 2, -kSecondRivalsStart)) SendOffEmptyRaft(2);
  progressSlider->handle->transform->moveToBack();  // drawn last, so that the player's mark lies over the others
  // Set after the rivals exist, because `GetEnemyCount` counts the real ones from now on.
  gameStarted = true;
}

// The rafts that other creatures board soon catch up with the player's raft, and are the first that the player can hop to. A raft that
// no creature boards does the same, so that a player who has no other creatures yet need not wait longer.
void GameManager::SendOffEmptyRaft(int lane) {
  const float bridge = levelStartLine->GetPosition(lane)->position().x;
  Ref<Platform> waiting;
  for (auto& platform : levelGenerator->GetPlatformsInLane(lane)) {
    const float x = platform->transform->position().x;
    // Picks the raft nearest to the end of the bridge on either side: with the bridge at 0 and
    // rafts at -2 and 5, the one at -2. An empty lane is left as it is.
    if (!waiting || std::abs(x - bridge) < std::abs(waiting->transform->position().x - bridge)) waiting = platform;
  }
  if (waiting) waiting->SetSpeed(kRivalsFirstSpeed, false);
}

std::vector<std::string> GameManager::GetAvailableNibbets() {
  auto keys = AnimalManager::Instance->GetAllAnimalsOfStage(AnimalManager::Adult);
  const auto& travelling = MinigameManager::Instance->GetTravellingNibbets();
  // The player's own creature cannot race against itself, and travelling ones are away.
  std::erase_if(keys, [&](auto& key) { return key == PlayersAnimal() || std::count(travelling.begin(), travelling.end(), key); });
  return keys;
}

bool GameManager::TryCreateRandomEnemy(std::vector<std::string>& keys, int startPosIndex, float startXOffset) {
  if (keys.empty()) return false;
  const auto key = Random::choice(keys);
  std::erase(keys, key);
  const auto enemy = enemyNibbets.emplace_back(levelGenerator->CreateEnemyNibbet(Ref<Transform>(progressSlider->transform), key));
  enemy->SetLayer(10);
  enemy->transform->setPosition(levelStartLine->GetPosition(startPosIndex)->position() + glm::vec3(startXOffset, 0, 0));
  levelStartLine->SetEnemyNibbet(enemy, startPosIndex);
  return true;
}

int GameManager::GetEnemyCount() const {
  // Before the start this is a forecast, which the podium needs for its prizes: five available
  // creatures give 2, none gives 0.
  return static_cast<int>(gameStarted ? enemyNibbets.size() : std::min<std::size_t>(GetAvailableNibbets().size(), kMostRivals));
}

// ---- During the race

// When the prize wheel closes, the race stays paused if the player's creature is in the water.
void GameManager::PauseGame(bool pause) {
  gamePaused = pause || hasLost;
  levelGenerator->PauseAllPlatforms(gamePaused);
  levelGenerator->PauseEnemies(gamePaused);
}

void GameManager::UpdateProgressBar() {
  progressSlider->setValue(playerNibbet->GetProgressionNormalized());
  for (auto& enemy : enemyNibbets) {
    if (!enemy) continue;
    const float progress = enemy->GetProgressionNormalized();
    const auto handle = enemy->GetRectTransform();
    // Both anchors get the same x, which puts the mark at that share of the bar: progress 0.25 is
    // a quarter of the way along.
    handle->setAnchors({progress, 0}, {progress, 1});
  }
}

void GameManager::OnPickUpCoin() {
  currencyText->setText(std::to_string(++collectedCoins));
  // Each coin is credited at once, so `OnWinGame` adds only the reward for the place.
  MinigameManager::Instance->AddReceivedAward(EarnCurrency.name, 1);
}

void GameManager::ChangeBoosterAmount(Boosters booster, int amount) {
  racingUI->UpdateBooster(booster, boosterController->ChangeBoosterAmount(booster, amount));
}

void GameManager::EnableControls(bool enable) {
  for (auto& element : HUDElements) element->setActive(enable);
}

// ---- Hints for new players

void GameManager::CallHint() {
  if (!hintHand || !hintArrow) return;
  Log::info("Calling Hint");
  hintHand->object->setActive(true);
  hintArrow->setActive(true);
  hintHand->SetAnimation(ScriptedAnimation::AnimationType::slide_up, ScriptedAnimation::AnimationType::none);
}

void GameManager::OnPlayerJump() {
  // Tells `FirstHop` to show all buttons and stop.
  playerHasHopped = true;
  racingUI->ClickedMoveButton();
  if (hintHand) hintHand->object->setActive(false);
  if (hintArrow) hintArrow->setActive(false);
}

// ---- Winning and losing

void GameManager::OnDebugComplete() {
  // Set before the creature finishes, because the podium reads it to skip the jump and the run.
  debugWin = true;
  playerNibbet->FinishLevel();
}

// Rewards and the completed level are saved at once, before the celebration: a player who leaves during it loses nothing.
void GameManager::OnWinGame() {
  const int place = playerNibbet->GetFinishedPlace();
  levelFinishPodium->ActivateCam(true, playerNibbet);
  // Place 0 is the winner. `at` throws if the podium has no list for the place, so there must be
  // one for each creature that can take part.
  for (auto& [currency, amount] : levelFinishPodium->winCurrencies.at(static_cast<std::size_t>(place)).currencies) {
    if (currency.name == EarnCurrency.name) earnCurrencyAmount = amount;
    MinigameManager::Instance->AddReceivedAward(currency.name, amount);
  }
  // Only a victory counts as completing the level. After second or third place the same level
  // comes again.
  if (place == 0) SavedData::SetInt(completedLevelSaveData, levelGenerator->currentLevel);
  OnWinGameEvent(place);
}

void GameManager::OnLoseGame() {
  // From here on `PauseGame(false)`, for example from the closing prize wheel, leaves the race
  // paused until `RespawnPlayer` clears the flag.
  hasLost = true;
  PauseGame(true);
  ShowWatchAdPopUp();
  OnLoseGameEvent();
}

void GameManager::ShowWatchAdPopUp() { waitingWindow = LosePanel; }
void GameManager::ShowGameWinPopUp() { waitingWindow = winUI; }

void GameManager::OpenWaitingWindow() {
  // The window is taken out before it opens, so that it opens once. There is room for one, and a
  // later request replaces an earlier one.
  if (waitingWindow && !racingUI->IsWheelInUse()) std::exchange(waitingWindow, nullptr)->Open();
}

// ---- After a fall

void GameManager::PartialRestart() {
  // Ignores taps when there is nothing to continue or the scene is already changing.
  if (!hasLost || leaving) return;
  // Without rewarded advertisements the player goes on for free. Otherwise a completed one brings
  // the creature back, and one that was broken off ends the game.
  if (!AdServices::RewardedAdsEnabled()) return RespawnPlayer();
  RewardedAd::Watch(AdLocation::KEYWORD_PURCHASE_LIVE, "respawn_racing", [self = Ref<GameManager>(this)](bool completed) {
    // The scene may have gone while the advertisement was running.
    if (!self) return;
    if (completed)
      self->RespawnPlayer();
    else
      self->ExitMiniGame();
  });
}

void GameManager::RespawnPlayer() {
  if (!hasLost) return;
  // Has to come before `PauseGame(false)` below, which would keep the race paused otherwise.
  hasLost = false;
  levelGenerator->CleanupPlatforms(true);
  playerNibbet->Restart(FindPlatformForRespawn());
  LosePanel->Close();
  EnableControls(true);
  PauseGame(false);
}

// Makes a raft where the creature fell into the water, in the middle lane if possible; other rafts in the lane are removed. Close
// to the finish there are hardly any rafts to hop to, so the new raft touches the finish line there.
Ref<Platform> GameManager::FindPlatformForRespawn() const {
  auto& course = *levelGenerator;
  const int lanes = course.GetNumberOfLanes(), middle = lanes / 2;
  const float x = playerNibbet->GetProgression();
  // On a course of 200 units, this is the case beyond 195.
  if (x > course.GetLevelLength() - kLastUnits) return course.SpawnPlatformAtFinish(kRespawnSpeed);
  // Three lanes are tried in the order 1, 0, 2. A lane is cleared when its turn comes, so the
  // lanes not tried keep their rafts for the player to hop to.
  for (int lane : {middle, 0, lanes - 1}) {
    course.RemovePlatformsInLane(lane);
    for (int tries = 0; tries < lanes; ++tries)  // each try draws a random raft, and a shorter one may fit
      if (const auto platform = course.SpawnPlatform(LevelGenerator::ANY, lane, kRespawnSpeed, x, false)) return platform;
  }
  return course.SpawnPlatformAtFinish(kRespawnSpeed);
}

// ---- Leaving

void GameManager::Restart() {
  MinigameManager::Instance->SetMinigameRestart(true);
  nibbets::GameManager::Instance->ChangeScene(SceneTransitionManager::PETS_RACING_SCENE_NAME);
}

void GameManager::NextLevel() {
  if (leaving) return;
  SoundManager::Play(&uiClick);
  // Keeps the answer of `ChangeScene`, so after a refusal the button works again.
  leaving = nibbets::GameManager::Instance->ChangeScene(SceneTransitionManager::PETS_RACING_SCENE_NAME);
}

bool GameManager::ExitMiniGame() {
  if (!leaving) SoundManager::Play(&uiClick);
  return BaseMinigameController::ExitMiniGame();
}

// While the win window is open, a tap outside all buttons leads home. The finger must also have been put down there.
void GameManager::LeaveByTouch() {
  if (!winUI->isOpen()) return;
  for (auto& touch : Input::touches()) {
    // A finger put down on a button is not remembered, so sliding off the button and lifting it
    // does not leave the game.
    if (touch.phase == TouchPhase::Began && !racingUI->IsOverWidget(touch.position)) leavingFinger = touch.finger;
    const bool isOver = touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled;
    if (!isOver || touch.finger != leavingFinger) continue;
    leavingFinger = -1;
    // A touch that the system cancels is forgotten without leaving.
    if (touch.phase == TouchPhase::Ended) ExitMiniGame();
    return;
  }
}

void GameManager::DebugLevelPlay(int level) {
  // Levels are entered from 1 but stored from 0: 3 becomes 2, 0 counts as 1 and becomes 0, and
  // 20000 becomes 9998.
  MinigameManager::Instance->debugSelectedLevel = std::clamp(level, 1, 9999) - 1;
  MinigameManager::Instance->LoadMinigame(Minigame::PetsRacing, "", false);
}

void GameManager::describe(Type<GameManager>& type) {
  using Self = GameManager;
  type.base<BaseMinigameController>().field("OnLoseGameEvent", &Self::OnLoseGameEvent).field("OnWinGameEvent", &Self::OnWinGameEvent);
  type.field("EarnCurrency", &Self::EarnCurrency).field("racingUI", &Self::racingUI).field("boosterController", &Self::boosterController);
  type.field("levelGenerator", &Self::levelGenerator).field("vCam", &Self::vCam).field("backgroundMusic", &Self::backgroundMusic);
  type.field("uiClick", &Self::uiClick).field("raftsMeetSound", &Self::raftsMeetSound);
  type.field("hintHand", &Self::hintHand).field("hintArrow", &Self::hintArrow);
  type.field("progressSlider", &Self::progressSlider).field("LosePanel", &Self::LosePanel).field("winUI", &Self::winUI);
  type.field("currencyText", &Self::currencyText).field("currencyImage", &Self::currencyImage).field("HUDElements", &Self::HUDElements);
  type.field("backgroundLanesToggle", &Self::backgroundLanesToggle);
  type.method("PartialRestart", &Self::PartialRestart).method("ExitMiniGame", &Self::ExitMiniGame).method("CallHint", &Self::CallHint);
  type.order(Hook::Started, -1);  // before all others, which need the course and the creatures
}

}  // namespace nibbets::PetsRacing
