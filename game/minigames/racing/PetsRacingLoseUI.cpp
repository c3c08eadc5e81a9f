/*
 * Keeps the window hidden at zero scale until it is opened, and dresses its pictures in a given
 * skin.
 */
#include "game/minigames/racing/PetsRacingLoseUI.h"

#include "services/ads_analytics/AdServices.h"

namespace nibbets::PetsRacing {

void PetsRacingLoseUI::onStarted() {
  transform->setLocalScale({0, 0, 1});
  object->setActive(false);
}

void PetsRacingLoseUI::SetSkin(const std::string& skin) {
  for (auto& picture : skeletonGraphics) {
    // The skin has to be set before `initialise`, so that the picture is set up with it.
    picture->initialSkin = skin;
    picture->initialise(true);
  }
}

void PetsRacingLoseUI::Open() {
  // Chosen anew at each opening, so the button matches whether rewarded ads are enabled at that
  // moment.
  UpdateRetryButton();
  UserInterfaceBase::Open();
}

void PetsRacingLoseUI::UpdateRetryButton() { retryButton->setSprite(AdServices::RewardedAdsEnabled() ? RetryWatchAdButton : RetryNoAdButton); }

void PetsRacingLoseUI::describe(Type<PetsRacingLoseUI>& type) {
  using Self = PetsRacingLoseUI;
  type.base<UserInterfaceBase>().field("skeletonGraphics", &Self::skeletonGraphics).field("retryButton", &Self::retryButton);
  type.field("RetryWatchAdButton", &Self::RetryWatchAdButton).field("RetryNoAdButton", &Self::RetryNoAdButton);
}

}  // namespace nibbets::PetsRacing
