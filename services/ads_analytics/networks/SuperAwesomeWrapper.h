#pragma once

#include "engine/sdk/superawesome/SuperAwesome.h"
#include "framework/configuration/PackageVersions.h"
#include "services/ads_analytics/AdService.h"

namespace nibbets {

// A network of advertisements for children, which identifies them by numbered placements. The key of an advertisement
// lists several placements: one of them is loaded, and the first that has an advertisement is shown.
class SuperAwesomeWrapper : public AdService {
 public:
  SuperAwesomeWrapper() : AdService(SERVICE_SUPER_AWESOME) {}
  static void RegisterAdService();

  void SetData(const AppConfigAdNetwork& data) override;
  void Init() override;
  bool LoadAd(const std::shared_ptr<AdData>& ad, const std::optional<AdPreferences>& preferences) override;
  bool ShowAd(const std::shared_ptr<AdData>& ad) override;

 private:
  using SAEvent = SuperAwesome::Event;
  static SuperAwesome::Player& PlayerOf(const std::string& type);
  static std::vector<int> Placements(const AdData& ad);

  void SetUp(const std::string& type);
  void OnEvent(const std::string& type, int placement, SAEvent event);
  void Loaded(const std::string& type, int placement);
  void Shown(const std::string& type);
  void ReportLoad(int placement, const std::string& reason);
  void Track(const std::string& event, const std::string& type);

  std::string app_key;
  bool completed = false;
};

class SuperAwesomePackageVersions : public IOnPackageVersionAdd {
 public:
  void OnPackageVersionAdd() override;
};

}  // namespace nibbets
