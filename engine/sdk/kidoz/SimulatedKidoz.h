#pragma once

#include "engine/sdk/SimulatedSdk.h"
#include "engine/sdk/kidoz/Kidoz.h"

namespace engine {

// Shows advertisements as `script` says; without a script there are none.
class SimulatedKidoz : public Kidoz, public SimulatedAds {
 public:
  void init(const std::string& publisher, const std::string& token) override { record("init", publisher, token); }
  void loadInterstitial() override;
  bool isInterstitialLoaded() override { return interstitialSlot_.loaded; }
  void showInterstitial() override;
  void loadRewarded() override;
  bool isRewardedLoaded() override { return rewardedSlot_.loaded; }
  void showRewarded() override;

 private:
  Slot interstitialSlot_, rewardedSlot_;
};

}  // namespace engine
