#pragma once

#include "engine/ui/Image.h"
#include "game/backbone/windows/UserInterfaceBase.h"
#include "game/minigames/golf/GameManager.h"
#include "services/ads_analytics/AdServices.h"

namespace nibbets::Golf {

// The window after the ball was lost. The large button brings a new ball, after an advertisement where there are any; the other
// button leads home.
class GolfLoseUI : public UserInterfaceBase {
 public:
  Ref<Image> retryButton;
  std::shared_ptr<Sprite> RetryWatchAdButton, RetryNoAdButton;

  bool comesByItself() const override { return true; }
  void Open() override {
    retryButton->setSprite(AdServices::RewardedAdsEnabled() ? RetryWatchAdButton : RetryNoAdButton);
    UserInterfaceBase::Open();
  }
  void OnClickExitButton() { GameManager::Instance->ExitMiniGame(); }
  void OnClickWatchAd() { GameManager::Instance->PartialRestart(); }
  static void describe(Type<GolfLoseUI>& type) {
    using Self = GolfLoseUI;
    type.base<UserInterfaceBase>().field("retryButton", &Self::retryButton).field("RetryWatchAdButton", &Self::RetryWatchAdButton);
    type.field("RetryNoAdButton", &Self::RetryNoAdButton)
        .method("OnClickExitButton", &Self::OnClickExitButton)
        .method("OnClickWatchAd", &Self::OnClickWatchAd);
  }
};

}  // namespace nibbets::Golf
