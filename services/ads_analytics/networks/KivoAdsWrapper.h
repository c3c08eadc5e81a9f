/*
 * Declares an advertising service that sorts its work by kind of advertisement: a private table of
 * Kind is searched by type text, and the handlers for loading, opening, closing and failure each
 * take the Kind they concern. KivoAds, KivoAdsEvent and Kind are only declared, so code that
 * includes the header does not depend on their definitions.
 */
#pragma once

#include "engine/core/Async.h"
#include "framework/configuration/PackageVersions.h"
#include "services/ads_analytics/AdService.h"

namespace nibbets {

class KivoAds;
struct KivoAdsEvent;

// The network of the maker's own advertisements: those that fill the screen, and the panel of the start screen.
class KivoAdsWrapper : public AdService {
 public:
  KivoAdsWrapper();
  static void RegisterAdService();

  void Init() override;
  bool LoadAd(const std::shared_ptr<AdData>& ad, const std::optional<AdPreferences>& preferences) override;
  bool ShowAd(const std::shared_ptr<AdData>& ad) override;
  void HidePanelAd(bool show_animation) override;

 private:
  // Incomplete here, which is enough because the members below pass it only by reference or
  // pointer.
  struct Kind;
  static const std::vector<Kind>& Kinds();
  static const Kind* Find(const std::string& type);

  void Configure(KivoAds& front);
  void Subscribe(const Kind& kind);
  void Loaded(const Kind& kind);
  void Opened(const Kind& kind);
  void Closed(const Kind& kind);
  void NoFill(const Kind& kind);
  void Failed(const Kind& kind, const std::string& message);
  void Show(const Kind& kind, const std::shared_ptr<AdData>& ad, bool fromCache);
  void TrackKivopulseAdLoadEvent(const std::string& type, const std::string& reason = "");
  void Track(const std::string& event, const std::string& type, const ImpressionData* data = nullptr);
  static Async<> AddDebugConsoleTab(int attempts);

  static constexpr const char* shared_data_name = "group.com.zelkaro.shared";
  // Holds at most one advertisement for each type and shares its ownership, so that an entry stays
  // alive while it is in the map.
  std::map<std::string, std::shared_ptr<AdData>> lastAdData;  // by type
  bool completed = false;
};

class KivoAdsPackageVersions : public IOnPackageVersionAdd {
 public:
  void OnPackageVersionAdd() override;
};

}  // namespace nibbets
