/*
 * Runs the window in which a mini-game is picked and started. On creation it sizes its per-tile
 * lists and listens for state changes; on start it sets the locks, binds the clicks and, a moment
 * later, hides the window. Opening begins the pulses afresh, and pressing or releasing a tile
 * stops or renews its pulse. The tile index doubles as the numeric value of the mini-game, so
 * panels, buttons, tweens and analytics flags must keep one common order.
 */
#include "game/minigames/MinigamePopUpUI.h"

#include "engine/motion/TweenMaker.h"
#include "framework/analytics/GoogleAnalytics.h"
#include "game/backbone/sounds/SoundManager.h"
#include "services/ads_analytics/analytics/AnalyticsWrapper.h"

namespace nibbets {

void MinigamePopUpUI::onCreated() {
  UserInterfaceBase::onCreated();
  // The flags need their entry for each tile before the subscription below, because the handler
  // writes to them by index.
  analytics_FirstTimeFlag.resize(minigamePanels.size());
  minigamePanelsDescr.resize(minigamePanels.size());
  MinigameManager::OnMinigameStateChanged.add(this, &MinigamePopUpUI::MinigameStateChanged);
}

void MinigamePopUpUI::onStarted() {
  SetUpMinigameLocks();
  SetUpMinigameButtons();
  for (std::size_t i = 0; i < minigamePanelButtons.size(); ++i) {
    auto& button = *minigamePanelButtons[i];
    // `ButtonDown` and `ButtonUp` use this index to find the panel, so button i has to belong to
    // panel i.
    button.SetIndex(static_cast<int>(i));
    button.OnAnimateIn.add(this, &MinigamePopUpUI::ButtonDown);
    button.OnAnimateOut.add(this, &MinigamePopUpUI::ButtonUp);
  }
  // The layout has placed the tiles by then. It is switched off, so that a pulsing tile does not push the others aside.
  after(0.1f, [this] {
    if (contentSizeFitter) contentSizeFitter->setEnabled(false);
    if (gridLayout) gridLayout->setEnabled(false);
    rectTransform->transform->setLocalScale({0, 0, 1});
    object->setActive(false);
  });
}

void MinigamePopUpUI::SetUpMinigameLocks() {
  for (auto& panel : minigamePanels) panel->ActivateMinigameLock(!MinigameManager::Instance->IsOffered(panel->minigame));
}

void MinigamePopUpUI::SetUpMinigameButtons() {
  for (auto& panel : minigamePanels) {
    // Earlier handlers are dropped first, so that one click starts the mini-game once.
    panel->minigameButton->onClick = {};
    panel->minigameButton->onClick.add(this, [this, panel] { StartMinigame(panel); });
  }
  minigamesContent->setLowerOffset({0, minigamesContent->lowerOffset().y});
  minigamesContent->setUpperOffset({0, minigamesContent->upperOffset().y});
}

// ---- Opening and closing

void MinigamePopUpUI::Open() {
  // A call in the middle of the opening or closing movement is ignored; otherwise the call toggles
  // the window.
  if (isMoving()) return;
  if (isOpen()) {
    TweenClose();
    GoogleAnalytics::TrackPageview("House");
  } else {
    GoogleAnalytics::TrackPageview("Minigames");
    TweenOpen();
    ResetSizes();
    OnOpen();
  }
  SetUpMinigameLocks();
}

void MinigamePopUpUI::Close() {
  UserInterfaceBase::Close();
  GoogleAnalytics::TrackPageview("House");
}

void MinigamePopUpUI::StartMinigame(Ref<MinigamePanelUI> panel) {
  PlayUIClickSound();
  const auto step = "Started " + NameOf(panel->minigame) + " Minigame";
  // Reported only for a mini-game whose flag `MinigameStateChanged` has raised; one that was
  // already unlocked before this window existed sends no event.
  if (analytics_FirstTimeFlag[static_cast<std::size_t>(panel->minigame)]) AnalyticsWrapper::TrackEventOnce(step, step);
  MinigameManager::Instance->LoadMinigame(panel->minigame, "", false);
}

void MinigamePopUpUI::PlayUIClickSound() { SoundManager::Play(&uiClickSound); }

void MinigamePopUpUI::MinigameStateChanged(Minigame minigame, MinigameState state) {
  Log::info("state changed " + NameOf(minigame) + "  state: " + (state == MinigameState::Unlocked ? "Unlocked" : "Locked"));
  const auto tile = static_cast<std::size_t>(minigame);
  // A mini-game without a tile here is skipped, which keeps both index accesses below in range.
  if (tile >= minigamePanels.size()) return;
  if (state == MinigameState::Unlocked) analytics_FirstTimeFlag[tile] = true;
  minigamePanels[tile]->ActivateMinigameLock(state != MinigameState::Unlocked);
}

// ---- Pulsing tiles

void MinigamePopUpUI::ResetSizes() {
  for (std::size_t i = 0; i < minigamePanels.size(); ++i) StopPulse(static_cast<int>(i));
}

void MinigamePopUpUI::OnOpen() {
  for (std::size_t i = 0; i < minigamePanels.size(); ++i) ButtonUp(static_cast<int>(i));
}

// Stops before it starts, so a tile never carries two pulses, and a tile that no longer qualifies
// stays at its normal size.
void MinigamePopUpUI::ButtonUp(int tile) {
  StopPulse(tile);
  const auto minigame = minigamePanels[static_cast<std::size_t>(tile)]->minigame;
  auto& minigames = *MinigameManager::Instance;
  if (minigames.GetMinigameState(minigame) == MinigameState::Unlocked && !minigames.IsMinigameBeenPlayed(minigame)) Pulse(tile);
}

void MinigamePopUpUI::Pulse(int tile) {
  const auto i = static_cast<std::size_t>(tile);
  // The handle is kept so that `StopPulse` can end this tween later.
  minigamePanelsDescr[i] = tween(minigamePanels[i]->object).scaleTo(1.1f, 1).ease(Ease::InOutQuad).thereAndBack();
}

void MinigamePopUpUI::StopPulse(int tile) {
  const auto i = static_cast<std::size_t>(tile);
  minigamePanelsDescr[i].cancel();
  // The pulse may be cut off anywhere between 1 and 1.1, so the size is put back by hand.
  minigamePanels[i]->transform->setLocalScale(glm::vec3(1));
}

void MinigamePopUpUI::describe(Type<MinigamePopUpUI>& type) {
  using Self = MinigamePopUpUI;
  type.base<UserInterfaceBase>().field("minigamesContent", &Self::minigamesContent).field("minigamePanels", &Self::minigamePanels);
  type.field("minigamePanelButtons", &Self::minigamePanelButtons).field("contentSizeFitter", &Self::contentSizeFitter);
  type.field("gridLayout", &Self::gridLayout).field("uiClickSound", &Self::uiClickSound);
  type.method("Open", &Self::Open).method("Close", &Self::Close).method("PlayUIClickSound", &Self::PlayUIClickSound);
}

}  // namespace nibbets
