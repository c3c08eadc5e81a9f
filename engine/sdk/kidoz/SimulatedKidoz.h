#pragma once

#include "engine/sdk/SimulatedSdk.h"
#include "engine/sdk/kidoz/Kidoz.h"

namespace engine {

// Its advertisements are as scripted; without a script it has none.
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
