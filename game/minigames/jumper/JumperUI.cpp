/*
 * Connects the buttons, bars and windows of the jumping game with `GameManager`, which owns the
 * saved amounts. Requests for the prize wheel and the ad offer are kept in `rewardWaits` and
 * `offerWaits`, and `OpenNextWindow` opens at most one of them when no other window is shown.
 * Tokens fill a bar, and each full bar earns a turn of the prize wheel. `GameManager` has to be
 * created and started first, since the setup here listens to its event and shows its values.
 */
#include "game/minigames/jumper/JumperUI.h"

#include "game/backbone/JumperDropTracker.h"
#include "game/backbone/windows/ShownCount.h"
#include "game/minigames/jumper/BoosterRewardUI.h"
#include "game/minigames/jumper/GameManager.h"
#include "game/minigames/jumper/Jetpack.h"
#include "game/minigames/jumper/JumperCoinGenerator.h"
#include "game/minigames/jumper/LevelGenerator.h"
#include "game/minigames/jumper/RewardsMagnet.h"
#include "game/minigames/jumper/WatchAdItemUI.h"
#include "game/minigames/jumper/WinGameUI.h"

namespace nibbets::JumperV3 {
namespace {

// A window that is still moving counts as shown, so the next one does not open over one that is
// sliding shut.
bool IsShown(const UserInterfaceBase& window) { return window.isOpen() || window.isMoving(); }

}  // namespace

void JumperUI::onCreated() {
  if (!Instance) Instance.claim(this);
  GameManager::Instance->OnPause.add(this, &JumperUI::OnPauseGame);
}

void JumperUI::onStarted() {
  for (auto booster : {Booster::JetPack, Booster::Magnet, Booster::CoinsGenerator}) UpdateBoosterButton(booster);
  boosterProgress->setFillAmount(GameManager::Instance->GetBoosterTokenAmount());
  boosterProgressWheel->setActive(LevelGenerator::Instance->IsBoosterProgressWheelAvailable());
  if (boosterProgress->fillAmount() >= 1) OpenBoosterReward();  // the player left the last game before the prize wheel had stopped
}

// ---- Displays

JumperUI::Button JumperUI::ButtonOf(Booster booster) const {
  switch (booster) {
    case Booster::JetPack: return {jetpackImage, jetpackAmountText};
    case Booster::Magnet: return {magnetImage, magnetAmountText};
    case Booster::CoinsGenerator: return {coinGeneratorImage, coingGeneratorAmountText};
  }
  // A value outside the three boosters gives empty references.
  return {};
}

void JumperUI::UpdateBoosterButton(Booster booster) {
  const auto [image, label] = ButtonOf(booster);
  const int amount = GameManager::Instance->GetBoosterAmount(booster);
  image->object->setActive(amount > 0);
  image->setColour(amount > 0 ? glm::vec4(1) : glm::vec4(1, 1, 1, 0.3f));
  label->setText(amount > 0 ? ShownCount(amount) : "");
  label->setEnabled(amount > 0);
}

void JumperUI::SetBoosterProgress(float value) {
  boosterProgress->setFillAmount(value);
  // The bar and the saved amount change together, so tokens survive when the player leaves the
  // game.
  GameManager::Instance->SetBoosterTokenAmount(value);
}

// Tokens that arrive while the bar is full belong to the next set, and do not open the prize wheel again.
void JumperUI::AddBoosterProgress(float value) {
  const float before = GameManager::Instance->GetBoosterTokenAmount(), now = before + value;
  SetBoosterProgress(now);
  // Only the step across 1 opens the wheel: 0.75 + 0.5 = 1.25 does, and a further 0.5 only raises
  // the amount to 1.75.
  if (before < 1 && now >= 1) OpenBoosterReward();
}

void JumperUI::SpendBoosterTokens() {
  // One full bar is taken off and the rest is kept: 1.25 leaves 0.25. If 2.5 was saved, 1.5
  // remains and the wheel is requested again.
  const float left = std::max(GameManager::Instance->GetBoosterTokenAmount() - 1, 0.f);
  SetBoosterProgress(left);
  if (left >= 1) OpenBoosterReward();
}

void JumperUI::SetProgressRange(int min, int max) {
  progressBar->setMinimum(static_cast<float>(min));
  progressBar->setMaximum(static_cast<float>(max));
}

void JumperUI::SetProgress(float value) { progressBar->setValue(value); }
void JumperUI::SetPetSkin(const std::string& skin) { winGameUI->SetSkin(skin); }

// ---- Flying icons

Ref<Image> JumperUI::GetBoosterUIElementPos(Booster booster) const { return ButtonOf(booster).image; }

void JumperUI::VisualItemMove(std::shared_ptr<Sprite> sprite, glm::vec2 from, Ref<Image> to, std::function<void()> onComplete, int siblingIndex) {
  icons->Fly(std::move(sprite), {from, 0}, UiRect::of(to->object), std::move(onComplete), siblingIndex);
}

// ---- Windows

bool JumperUI::IsBoosterUIOpen() const { return IsShown(*boosterRewardUI); }
bool JumperUI::IsWatchAdUIOpen() const { return IsShown(*watchAdItemUI); }

void JumperUI::OpenWatchAd() {
  // The request is noted before the attempt to open, so it is not lost while another window is in
  // the way.
  offerWaits = true;
  OpenNextWindow();
}

void JumperUI::OpenBoosterReward() {
  rewardWaits = true;
  OpenNextWindow();
}

// Testers can win a tower while the creature is in the air; what it still lands on must not open a window over `winGameUI`. A full
// bar of tokens opens the prize wheel in the next tower.
void JumperUI::OpenNextWindow() {
  if (GameManager::Instance->IsGameCompleted()) offerWaits = false;
  // A blocked request stays noted; a later call of this method has to pick it up.
  if (IsBoosterUIOpen() || IsWatchAdUIOpen() || IsShown(*winGameUI)) return;
  // `std::exchange` clears the flag while testing it, so a request opens one window. The prize
  // wheel goes first; an ad offer that waits at the same time keeps its flag, because the second
  // test is then not reached.
  if (std::exchange(rewardWaits, false)) {
    // The wheel gets its parts before the window opens, so it is never shown without them.
    boosterRewardUI->wheel->SetupWheelParts(GameManager::Instance->wheelPartsData);
    boosterRewardUI->Open();
  } else if (std::exchange(offerWaits, false)) {
    watchAdItemUI->Open();
  }
}

void JumperUI::OpenWin() {
  // The controls are hidden so that they cannot be pressed beside the win window.
  for (auto& control : controls) control->setActive(false);
  winGameUI->Open();
}

// ---- Buttons

void JumperUI::OnClickHome() {
  JumperDropTracker::TrackJumperDropEventOnce(clickedHomeEventSO);
  GameManager::Instance->ExitMiniGame();
}

void JumperUI::OnClickNext() {
  JumperDropTracker::TrackJumperDropEventOnce(clickedNextLevelEventSO);
  GameManager::Instance->NextLevel();
}

// The button passes the booster's number; a number that matches no booster does nothing. The
// checks for a running game and a remaining amount are left to `Use`, as in `Jetpack` and
// `JumperCoinGenerator`.
void JumperUI::OnPressBooster(int booster) {
  if (booster == static_cast<int>(Booster::JetPack)) jetPack->Use();
  if (booster == static_cast<int>(Booster::Magnet)) magnet->Use();
  if (booster == static_cast<int>(Booster::CoinsGenerator)) coinGenerator->Use();
}

void JumperUI::describe(Type<JumperUI>& type) {
  using Self = JumperUI;
  type.field("eventSystem", &Self::eventSystem).field("icons", &Self::icons).field("jetPack", &Self::jetPack).field("magnet", &Self::magnet);
  type.field("coinGenerator", &Self::coinGenerator).field("winGameUI", &Self::winGameUI).field("watchAdItemUI", &Self::watchAdItemUI);
  type.field("boosterRewardUI", &Self::boosterRewardUI).field("progressBar", &Self::progressBar);
  type.field("boosterProgressWheel", &Self::boosterProgressWheel).field("boosterProgress", &Self::boosterProgress);
  type.field("magnetImage", &Self::magnetImage).field("jetpackImage", &Self::jetpackImage).field("coinGeneratorImage", &Self::coinGeneratorImage);
  type.field("magnetAmountText", &Self::magnetAmountText).field("jetpackAmountText", &Self::jetpackAmountText);
  type.field("coingGeneratorAmountText", &Self::coingGeneratorAmountText).field("clickedNextLevelEventSO", &Self::clickedNextLevelEventSO);
  type.field("clickedHomeEventSO", &Self::clickedHomeEventSO).field("controls", &Self::controls);
  // The three click handlers are registered by name, so a rename has to keep these texts for the
  // scenes that use them.
  type.method("OnClickHome", &Self::OnClickHome).method("OnClickNext", &Self::OnClickNext).method("OnPressBooster", &Self::OnPressBooster);
}

}  // namespace nibbets::JumperV3
