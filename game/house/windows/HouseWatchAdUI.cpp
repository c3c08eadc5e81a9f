#include "game/house/windows/HouseWatchAdUI.h"

#include "engine/motion/TweenMaker.h"
#include "framework/analytics/GoogleAnalytics.h"
#include "game/backbone/RewardedAd.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/house/purse/CurrencyManager.h"
#include "services/ads_analytics/AdServices.h"
#include "services/ads_analytics/analytics/AnalyticsWrapper.h"

namespace nibbets {

void HouseWatchAdUI::onCreated() {
  Instance.claim(this, Duplicate::NewestWins);
  UserInterfaceBase::onCreated();
  originalBagLocalPos = bagTransform->transform->localPosition();
}

// The window has to be active for a moment so that its layout is calculated. After that it hides, unless the player has already
// opened it.
void HouseWatchAdUI::onStarted() {
  constexpr float kLayoutTime = 0.1f;
  watchAdButton->onClick.add(this, &HouseWatchAdUI::OnClickWatchAd);
  after(kLayoutTime, [this] {
    if (isOpen() || isMoving()) return;
    transform->setLocalScale({0, 0, 1});
    content->setAnchoredPosition({0, 0});
    object->setActive(false);
  });
}

// When the scene ends, the bag may have been destroyed before this window.
void HouseWatchAdUI::onDisabled() {
  if (bagTransform) Tweens::cancelAll(bagTransform->object);
}

void HouseWatchAdUI::Open() {
  if (!RewardedAd::IsOffered() || isMoving()) return;
  if (isOpen()) {
    OnClose();
    TweenClose();
    GoogleAnalytics::TrackPageview("House");
  } else {
    OnOpen();
    TweenOpen();
  }
  SwingBag();
  PlayUIClickSound();
}

void HouseWatchAdUI::Close() {
  UserInterfaceBase::Close();
  OnClose();
  PlayUIClickSound();
  GoogleAnalytics::TrackPageview("House");
}

void HouseWatchAdUI::PlayUIClickSound() { SoundManager::Play(&uiClickSound); }

void HouseWatchAdUI::SwingBag() {
  constexpr float kRise = 50, kRiseTime = 2, kGrowth = 1.6f, kGrowthTime = 2.5f;
  const auto& bag = bagTransform->object;
  Tweens::cancelAll(bag);
  bag->transform->setLocalPosition(originalBagLocalPos);
  bag->transform->setLocalScale(1);
  tween(bag).moveLocalYTo(originalBagLocalPos.y + kRise, kRiseTime).thereAndBack();
  tween(bag).scaleTo(kGrowth, kGrowthTime).thereAndBack();
}

// The callback does not use this window, since the advertisement may end long after the window has closed.
void HouseWatchAdUI::OnClickWatchAd() {
  PlayUIClickSound();
  const bool shown = AdServices::ShowAd(AdLocation::KEYWORD_REWARD_COINS, [](bool completed) {
    if (completed) CurrencyManager::Instance->AddCoins(STARS_FOR_AD, {0, 0, 0});
  });
  if (shown) AnalyticsWrapper::Firebase_TrackAdLocationEvent("currency_bar");
  Close();
}

void HouseWatchAdUI::describe(Type<HouseWatchAdUI>& type) {
  using W = HouseWatchAdUI;
  type.base<UserInterfaceBase>().field("content", &W::content).field("bagTransform", &W::bagTransform);
  type.field("watchAdButton", &W::watchAdButton).field("uiClickSound", &W::uiClickSound);
}

}  // namespace nibbets
