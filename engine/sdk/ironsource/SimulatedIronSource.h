#pragma once

#include "engine/sdk/SimulatedSdk.h"
#include "engine/sdk/ironsource/IronSource.h"

namespace engine {

// Shows advertisements as `script` says. The running game uses AdScript::Asked: there is always an advertisement, and
// the player sees it to the end or closes it.
class SimulatedIronSource : public IronSource, public SimulatedAds {
 public:
  void setConsent(bool given) override { record("setConsent", given); }
  void setMetaData(const std::string& key, const std::string& value) override { record("setMetaData", key, value); }
  void setSegment(std::int64_t creationDate, const std::map<std::string, std::string>& values) override;
  void init(const std::string& appKey) override;
  void validateIntegration() override { record("validateIntegration"); }
  void launchTestSuite() override { record("launchTestSuite"); }
  void onApplicationPause(bool paused) override { record("onApplicationPause", paused); }

  bool isInterstitialReady() override { return interstitialSlot_.loaded; }
  void loadInterstitial() override;
  void showInterstitial(const std::string& placement) override;
  bool isRewardedVideoAvailable() override { return rewardedSlot_.loaded; }
  void loadRewardedVideo() override;
  void showRewardedVideo(const std::string& placement) override;
  void loadBanner(BannerSize size, BannerPosition position) override;
  void displayBanner() override { record("displayBanner"); }
  void hideBanner() override { record("hideBanner"); }

 private:
  Slot interstitialSlot_, rewardedSlot_, bannerSlot_;
};

}  // namespace engine
