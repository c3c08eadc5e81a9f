/*
 * Fits the Kidoz SDK to the `AdService` interface: the public overrides take the requests of the
 * ad manager, the private methods handle the events of the SDK, and the fields carry what one side
 * has to know of the other.
 */
#pragma once

#include "engine/sdk/kidoz/Kidoz.h"
#include "framework/configuration/PackageVersions.h"
#include "services/ads_analytics/AdService.h"

namespace nibbets {

// A network of advertisements for children. The network does not report what an advertisement earned.
class KidozWrapper : public AdService {
 public:
  KidozWrapper() : AdService(SERVICE_KIDOZ) {}
  static void RegisterAdService();

  void SetData(const AppConfigAdNetwork& data) override;
  void Init() override;
  bool LoadAd(const std::shared_ptr<AdData>& ad, const std::optional<AdPreferences>& preferences) override;
  bool ShowAd(const std::shared_ptr<AdData>& ad) override;

 private:
  void SubscribeInterstitial();
  void SubscribeRewarded();
  void Started(const std::string& type, bool completedSoFar);
  void Closed(const std::string& type);
  void Loaded(const std::string& type);
  void Failed(const std::string& type, const std::string& reason);
  void ReportLoad(const std::string& type, const std::string& reason);

  // Chosen in `SetData` by the player's age; `Init` needs both.
  std::string dev_id, token;
  // Set when a show starts and read when it closes.
  bool completed = false;
  // The ads last requested, one for each type, because the events of the SDK do not say which ad
  // they belong to.
  std::shared_ptr<AdData> lastInterstitialLoad, lastRewardedLoad;
};

class KidozPackageVersions : public IOnPackageVersionAdd {
 public:
  void OnPackageVersionAdd() override;
};

}  // namespace nibbets
