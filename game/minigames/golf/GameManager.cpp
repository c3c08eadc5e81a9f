/*
 * Runs a golf level from the opening tour over the stars to the win or lose window. A level is
 * chosen from the saved progress and built, and its ball is held still until the tour ends or a
 * touch cuts it short. `gameRunning`, `introActive` and `isBallOver` decide what may still happen:
 * a lost ball can be replaced within the same level, while a win saves the level and stops play.
 * Playing on or restarting loads the minigame again instead of reusing this level.
 */
#include "game/minigames/golf/GameManager.h"

#include <algorithm>
#include <cmath>

#include "engine/camera/CameraConfiner.h"
#include "engine/camera/FixedWidthView.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/motion/TweenMaker.h"
#include "engine/physics/Physics2D.h"
#include "framework/analytics/GoogleAnalytics.h"
#include "framework/saving/SavedData.h"
#include "game/backbone/RewardedAd.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/minigames/MinigameManager.h"
#include "game/minigames/golf/GolfLoseUI.h"
#include "game/minigames/golf/GolfTouchController.h"
#include "game/minigames/golf/GolfWinUI.h"
#include "services/ads_analytics/AdServices.h"

namespace nibbets::Golf {
namespace {

constexpr float kTourTime = 2.5f, kShortTourTime = 0.5f;  // seconds that the view takes to the next star, or to the ball
constexpr glm::vec2 kGravity{0, -9.81f};
constexpr float kMadeFor = 16.0f / 9;  // width to height of the window for which levels are made
constexpr glm::quat kUpright{1, 0, 0, 0};

}  // namespace

// ---- Lifecycle

void GameManager::onCreated() {
  if (!Instance.claim(this)) return;
  BaseMinigameController::onCreated();
  // Keeps the size set in the scene. `FitView` starts from it each time, so repeated changes of
  // the window do not add up.
  viewSize = vcam->lens.size;
  Screen::sizeChanged.add(this, &GameManager::FitView);
}

void GameManager::onDestroyed() {
  BaseMinigameController::onDestroyed();
  // Gravity belongs to the whole physics world, so a reversed one would otherwise outlast this
  // game.
  ResetGravity();
}

void GameManager::onStarted() {
  BaseMinigameController::onStarted();
  // Has to come before `SetUpLevel`, which may draw from `repeatingLevels`.
  SetUpRepeatingLevels();
  TouchControls::Instance->SetInterface(std::make_shared<GolfTouchController>());
  vcam->follow = defaultCameraFollowTransform;
  winUI->SetSkin(PlayersSkin());
  SetUpLevel(FirstLevel());
  SoundManager::Play(&mainSoundtrack, true);
}

void GameManager::onFrame() {
  BaseMinigameController::onFrame();
  if (gameRunning) levelDuration += Time::delta();
  // A finger that is lifted ends the tour. `CancelIntro` clears `introActive`, so further touches
  // do not start the short move again.
  if (introActive && std::ranges::any_of(Input::touches(), [](auto& touch) { return touch.phase == TouchPhase::Ended; })) CancelIntro();
}

// ---- Choosing the level

void GameManager::SetUpRepeatingLevels() {
  for (int i = INDEX_TO_REPEAT_LEVELS_FROM; i < static_cast<int>(gameLevels.size()); ++i) {
    if (gameLevels[static_cast<std::size_t>(i)])
      repeatingLevels.push_back(i);
    else
      Log::info("cycle " + std::to_string(i) + " buvo null");
  }
}

int GameManager::FirstLevel() const {
  auto& minigames = *MinigameManager::Instance;
  // `exchange` clears the selection as it is read, so it applies to one start only.
  if (minigames.debugSelectedLevel != kNoLevel) return std::exchange(minigames.debugSelectedLevel, kNoLevel);
  const int saved = LoadSavedData();
  // The saved number is the last completed level. With 4 saved, a restart plays 4 again and a
  // normal start plays 5.
  return minigames.DidMinigameRestart() ? saved : saved + 1;
}

// A damaged saved number counts as no completed level, and one that is too high as the last level.
int GameManager::LoadSavedData() const {
  return std::clamp(SavedData::ReadInt(completedLevelSaveData, kNoLevel), kNoLevel, static_cast<int>(gameLevels.size()) - 1);
}

void GameManager::SaveData(int currentLevel) { SavedData::SetInt(completedLevelSaveData, currentLevel); }

// Skips missing entries of `gameLevels`. Beyond the last level a random one of `repeatingLevels` is chosen.
void GameManager::ChooseLevel(int level) {
  const int count = static_cast<int>(gameLevels.size());
  const auto exists = [this](int index) { return static_cast<bool>(gameLevels[static_cast<std::size_t>(index)]); };
  // Raises a negative number to 0 and then walks up over gaps: if entry 3 is missing, level 3
  // becomes 4. In a list of ten, level 10 lies beyond the end and switches to repeating.
  loadedLevel = std::max(level, 0);
  while (loadedLevel < count && !exists(loadedLevel)) ++loadedLevel;
  isRepeating = loadedLevel >= count;
  if (!isRepeating) return;
  // The indices in `repeatingLevels` all have a level, so the walk down after this line matters
  // only for the fallback to the last entry.
  loadedLevel = repeatingLevels.empty() ? count - 1 : Random::choice(repeatingLevels);
  while (loadedLevel > 0 && !exists(loadedLevel)) --loadedLevel;
}

// ---- Setting up a level

void GameManager::SetUpLevel(int level) {
  ChooseLevel(level);
  currentLevelPrefab = gameLevels.at(static_cast<std::size_t>(loadedLevel));
  // Sets `levelManager`, from which the ball's place, the buttons and the tour are taken in the
  // next steps.
  BuildLevel();
  SpawnBall();
  UpdateButtons();
  IntroSequence([this] { StartLevel(); });
  TrackStart();
}

void GameManager::BuildLevel() {
  // Removes a level that is already in the scene at once, so that it does not stand beside the new
  // one.
  if (const auto left = find<LevelManager>()) destroyNow(left->object);
  levelManager = instantiate(currentLevelPrefab, glm::vec3(0), kUpright)->get<LevelManager>();
  backgroundSpriteRenderer->sprite = levelManager->levelBackgroundSprite;
  backgroundSpriteRenderer->setSharedMaterial(levelManager->isBackgroundRepeating ? backgroundRepeatingMaterial : backgroundNotRepeatingMaterial);
  // Comes after the sprite is set, because the scale of the background is computed from the
  // sprite's size.
  FitView();
  vcam->object->get<CameraConfiner>()->shape = levelManager->GetLevelCollider();
}

// A narrow window shows the same width as a wide one, so that no part that a button moves is out of view.
void GameManager::FitView() {
  vcam->lens.size = FixedWidthView::fitted(viewSize, kMadeFor, Screen::aspect());
  UpdateBackground();
}

// Scales the background picture so that it fills the view.
void GameManager::UpdateBackground() {
  const auto& sprite = backgroundSpriteRenderer->sprite;
  if (!sprite) return;
  const auto picture = sprite->bounds().size();
  // The lens size is half the height of the view. With size 5, aspect 2 and a picture of 4 by 5,
  // the view is 20 by 10 and the scale becomes 5 by 2, so the picture is stretched in each
  // direction separately.
  const float height = 2 * vcam->lens.size;
  backgroundSpriteRenderer->transform->setLocalScale({height * Screen::aspect() / picture.x, height / picture.y, 1});
}

void GameManager::UpdateButtons() {
  redButton->setActive(levelManager->IsColorActive(InteractableColor::RED));
  blueButton->setActive(levelManager->IsColorActive(InteractableColor::BLUE));
  greenButton->setActive(levelManager->IsColorActive(InteractableColor::GREEN));
  yellowButton->setActive(levelManager->IsColorActive(InteractableColor::YELLOW));
}

// ---- Intro: the view moves from star to star

void GameManager::IntroSequence(Callback OnComplete) {
  introActive = true;
  CameraFollowSequence(0, std::move(OnComplete));
}

void GameManager::CameraFollowSequence(std::size_t index, Callback OnFinish) {
  const auto& rewards = levelManager->GetRewards();
  // After the last star the view goes to where the ball waits. Two stars make three moves of 2.5
  // seconds, 7.5 in all; a level without stars goes straight to the ball.
  if (index == rewards.size()) return MoveView(levelManager->GetPlayerSpawnBounds().center(), kTourTime, std::move(OnFinish));
  MoveView(rewards[index].reward->transform->position(), kTourTime,
           [this, index, OnFinish = std::move(OnFinish)] { CameraFollowSequence(index + 1, OnFinish); });
}

void GameManager::MoveView(glm::vec2 place, float duration, Callback OnArrived) {
  // Keeps the handle of the current move, so that `CancelIntro` and `OnWinGame` can stop the tour
  // wherever it is.
  cameraMoveDescr = tween(defaultCameraFollowTransform->object).moveTo({place, 0}, duration).ease(Ease::InSine).onComplete(std::move(OnArrived));
}

void GameManager::CancelIntro() {
  if (!introActive) return;
  introActive = false;
  cameraMoveDescr.cancel();
  // `StartLevel` is passed anew, because the first one waits at the end of the tour that has just
  // been cancelled.
  MoveView(levelManager->GetPlayerSpawnBounds().center(), kShortTourTime, [this] { StartLevel(); });
}

void GameManager::StartLevel() {
  introActive = false;
  ReleaseBall();
  // The clock starts with the release of the ball, so the tour does not count towards the tracked
  // duration.
  levelDuration = 0;
  gameRunning = true;
}

// ---- The ball

void GameManager::SpawnBall() {
  // The last ball may have been lost while gravity was reversed; a new one begins with the normal
  // direction.
  ResetGravity();
  isBallOver = false;
  const auto place = levelManager->GetPlayerSpawnBounds();
  playerBall =
      instantiate(ballPrefab, {Random::range(place.lower().x, place.upper().x), Random::range(place.lower().y, place.upper().y), 0}, kUpright);
  // A kinematic body is not moved by gravity, so the ball stays in place until `ReleaseBall` makes
  // it dynamic.
  playerBall->get<Body2D>()->setKind(BodyKind::Kinematic);
}

void GameManager::ReleaseBall() {
  playerBall->get<Body2D>()->setKind(BodyKind::Dynamic);
  vcam->follow = playerBall->transform;
}

void GameManager::ResetGravity() { Physics2D::setGravity(kGravity); }
void GameManager::ChangeBallGravity() { Physics2D::setGravity({0, -Physics2D::gravity().y}); }

void GameManager::CollectedReward(const std::string& currencyName, int amount) {
  MinigameManager::Instance->AddReceivedAward(currencyName, amount);
  levelManager->NoteCollected();
  if (CheckIfAllRequiredRewardsCollected()) EndGame(true);
}

Ref<SoundObject> GameManager::GetSoundObject(InteractableType type) const {
  // Types without an entry give an empty reference, which the caller has to expect.
  const auto found = interactableSounds.find(type);
  return found == interactableSounds.end() ? Ref<SoundObject>() : found->second;
}

// ---- Won

void GameManager::OnWinGame() {
  // A ball that is already lost can no longer win, and a second win is not saved or tracked twice.
  if (isBallOver) return;
  isBallOver = true;
  gameRunning = introActive = false;
  cameraMoveDescr.cancel();
  vcam->follow = {};
  SaveData(loadedLevel);
  ShowGameWinPopUp();
  // Takes the ball out of the physics, so that it does not fall on behind the win window.
  playerBall->get<Body2D>()->setSimulated(false);
  TrackEnd();
}

void GameManager::ShowGameWinPopUp() {
  SoundManager::Play(&winSound);
  winUI->Open();
}

// ---- Lost

void GameManager::OnLoseGame() {
  gameRunning = false;
  vcam->follow = {};
}

void GameManager::OnBallFallIntoLava() {
  Log::info("ball fallen in lava");
  LoseBall();
}

void GameManager::OnFallOutOfBounds() {
  Log::info("ball fall out of level");
  LoseBall();
}

void GameManager::LoseBall() {
  if (!IsBallInPlay()) return;
  // `gameRunning` stays true here, which `PartialRestart` relies on to tell a lost ball from a
  // finished game.
  isBallOver = true;
  SoundManager::Play(&ballLostSound);
  ShowWatchAdPopUp();
}

void GameManager::ShowWatchAdPopUp() {
  EnableControls(false);
  loseUI->Open();
}

void GameManager::PartialRestart() {
  // Lets a new ball in only after one is lost. A win clears `gameRunning`, and `leaving` is set
  // once another load has been accepted.
  if (!gameRunning || !isBallOver || leaving) return;
  if (!AdServices::RewardedAdsEnabled()) return RespawnPlayer();
  // The reference is checked again in the callback, because the scene may be gone when the
  // advertisement ends. Breaking it off leaves the minigame.
  RewardedAd::Watch(AdLocation::KEYWORD_PURCHASE_LIVE, "respawn_golf", [self = Ref<GameManager>(this)](bool completed) {
    if (!self) return;
    if (completed)
      self->RespawnPlayer();
    else
      self->ExitMiniGame();
  });
}

// Collected stars stay collected. `BeginAgain` resets the other parts, so that an open door does not let the new ball fall, too.
void GameManager::RespawnPlayer() {
  // `SpawnBall` clears `isBallOver`, so a second call does nothing instead of replacing a ball
  // that is in play.
  if (!isBallOver) return;
  destroy(playerBall);
  levelManager->BeginAgain();
  SpawnBall();
  // There is no tour this time: the ball drops at once and the view follows it. `levelDuration` is
  // not reset, so the tracked time spans all balls of the level.
  ReleaseBall();
  loseUI->Close();
  EnableControls(true);
}

// ---- Leaving

void GameManager::PlayOn(bool again) {
  if (leaving) return;
  SoundManager::Play(&uiClick);
  // Stays false if the load is refused, so the button can be tried again. Once it is true, further
  // presses are ignored.
  leaving = MinigameManager::Instance->LoadMinigame(Minigame::Golf, "", again);
}

void GameManager::Restart() {
  levelDuration = 0;
  ResetGravity();
  PlayOn(true);
}

void GameManager::NextLevel() { PlayOn(false); }

bool GameManager::ExitMiniGame() {
  if (!leaving) SoundManager::Play(&uiClick);
  return BaseMinigameController::ExitMiniGame();
}

void GameManager::DebugLevelPlay(int level) {
  // `FirstLevel` picks this number up when the minigame starts again, ahead of the saved progress.
  MinigameManager::Instance->debugSelectedLevel = level;
  MinigameManager::Instance->LoadMinigame(Minigame::Golf, "", false);
}

// ---- Analytics

void GameManager::TrackStart() const {
  const auto& name = currentLevelPrefab->name;
  Log::info("track golf level start: " + name + " isRepeating: " + (isRepeating ? "True" : "False"));
  // Sent once per level name, whereas the event below goes out at each start. The key uses the
  // name of the prefab, so moving a level within `gameLevels` does not make it count as new.
  TrackEventOnce("Golf Level " + name + " Start", "Level " + name + " Started First Time", "", 0);
  GoogleAnalytics::TrackEvent("Golf", "Level " + name + " Started" + (isRepeating ? " Endless" : ""), "", 0);
}

void GameManager::TrackEnd() const {
  const auto& name = currentLevelPrefab->name;
  // The duration is rounded, so 42.6 becomes 43, while the minutes of total play are cut off: 150
  // gives 2.
  const int duration = static_cast<int>(std::nearbyint(levelDuration)), minutes = static_cast<int>(*SavedData::total_play_time / 60);
  Log::info("track golf level end: " + name + "  duration: " + std::to_string(duration));
  TrackEventOnce("Golf Level " + name + " Completed", "Level " + name + " Completed First Time", std::to_string(minutes), minutes);
  GoogleAnalytics::TrackEvent("Golf", "Level " + name + " Completed" + (isRepeating ? " Endless" : ""), std::to_string(duration), duration);
}

void GameManager::TrackEventOnce(const std::string& key, const std::string& action, const std::string& label, int value) {
  const auto saved = "tracked " + key;
  // Only the presence of the key matters; the stored value is not read here.
  if (SavedData::HasKey(saved)) return;
  GoogleAnalytics::TrackEvent("Golf", action, label, value);
  SavedData::SetInt(saved, 1);
}

void GameManager::describe(Type<GameManager>& type) {
  using Self = GameManager;
  type.base<BaseMinigameController>().field("gameLevels", &Self::gameLevels).field("ballPrefab", &Self::ballPrefab).field("loseUI", &Self::loseUI);
  type.field("winUI", &Self::winUI).field("vcam", &Self::vcam).field("defaultCameraFollowTransform", &Self::defaultCameraFollowTransform);
  type.field("backgroundSpriteRenderer", &Self::backgroundSpriteRenderer).field("backgroundRepeatingMaterial", &Self::backgroundRepeatingMaterial);
  type.field("backgroundNotRepeatingMaterial", &Self::backgroundNotRepeatingMaterial)
      .field("redButton", &Self::redButton)
      .field("blueButton", &Self::blueButton);
  type.field("controls", &Self::controls).field("greenButton", &Self::greenButton).field("yellowButton", &Self::yellowButton);
  type.field("mainSoundtrack", &Self::mainSoundtrack)
      .field("winSound", &Self::winSound)
      .field("ballLostSound", &Self::ballLostSound)
      .field("uiClick", &Self::uiClick)
      .method("ExitMiniGame", &Self::ExitMiniGame);
}

}  // namespace nibbets::Golf
