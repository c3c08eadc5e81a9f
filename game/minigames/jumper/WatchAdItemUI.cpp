/*
 * Pauses the game, offers a rewarded advertisement and hands out the boosters shown as icons once
 * it has been watched to the end. The game resumes when the window has finished closing.
 */
#include "game/minigames/jumper/WatchAdItemUI.h"

#include "game/backbone/RewardedAd.h"
#include "game/minigames/jumper/GameManager.h"
#include "game/minigames/jumper/JumperUI.h"
#include "services/ads_analytics/AdServices.h"

namespace nibbets::JumperV3 {

void WatchAdItemUI::onCreated() {
  UserInterfaceBase::onCreated();
  onFinishClosing = [] {
    // Resuming comes first, so that a next window which pauses the game is not undone.
    GameManager::Instance->PauseGame(false);
    JumperUI::Instance->OpenNextWindow();
  };
}

void WatchAdItemUI::Open() {
  // A repeated call must not pause or open again.
  if (isOpen() || isMoving()) return;
  GameManager::Instance->PauseGame(true);
  UserInterfaceBase::Open();
}

void WatchAdItemUI::OnCliCkWatchAd() {
  if (!AdServices::RewardedAdsEnabled()) return;
  RewardedAd::Watch(AdLocation::KEYWORD_TOOL_UNLOCK, "get_jumper_booster", [self = Ref<WatchAdItemUI>(this)](bool completed) {
    // The window may be gone by the time the advertisement ends.
    if (self) self->OnAdFinished(completed);
  });
}

void WatchAdItemUI::OnAdFinished(bool completed) {
  if (completed) {
    Give(Booster::Magnet, _magnetUITransforms);
    Give(Booster::JetPack, _jetPackUITransforms);
    Give(Booster::CoinsGenerator, _coinsUITransforms);
  }
  // Closes without a reward too, which lets the game go on.
  Close();
}

void WatchAdItemUI::Give(Booster booster, const std::vector<Ref<UiRect>>& icons) {
  const auto fly = [booster](const Ref<UiRect>& icon, int amount) {
    auto& screen = *JumperUI::Instance;
    screen.VisualItemMove(
        GameManager::Instance->GetBoosterSprite(booster), icon->transform->position(), screen.GetBoosterUIElementPos(booster),
        [booster, amount] { GameManager::Instance->ChangeBoosterAmount(booster, amount); }, -1);
  };
  // Three icons give three flights worth 1 each, or one flight worth 3. An empty list gives
  // nothing in either mode.
  if (!_animateEachUIIcon && !icons.empty()) return fly(icons.front(), static_cast<int>(icons.size()));
  for (auto& icon : icons) fly(icon, 1);
}

void WatchAdItemUI::describe(Type<WatchAdItemUI>& type) {
  using Self = WatchAdItemUI;
  type.base<UserInterfaceBase>().field("_magnetUITransforms", &Self::_magnetUITransforms).field("_jetPackUITransforms", &Self::_jetPackUITransforms);
  type.field("_coinsUITransforms", &Self::_coinsUITransforms).field("_animateEachUIIcon", &Self::_animateEachUIIcon);
  type.method("OnCliCkWatchAd", &Self::OnCliCkWatchAd);
}

}  // namespace nibbets::JumperV3
