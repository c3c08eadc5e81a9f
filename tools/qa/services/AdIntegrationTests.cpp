/*
 * Looks for a configuration record with keys for a network's service id, and for an ad which that
 * service delivers in the enabled state. The networks build on these two checks and differ in id,
 * class names and, where they override it, the handling of keys. The mediation also compares the
 * symbols of the networks it delivers with a fixed list of symbols. The last test stands apart: it
 * weighs a Generator setting and an Android permission against the account the game belongs to.
 */
#include "tools/qa/services/AdIntegrationTests.h"

#include "framework/configuration/AppConfig.h"
#include "framework/device/KivoTools.h"
#include "services/ads_analytics/AdServices.h"
#include "services/ads_analytics/networks/SoomlaWrapper.h"

namespace nibbets {

// Several records may carry the same service id, so a record without usable keys does not end the
// search. KeysOf decides which keys count, and the first record that yields some leaves them in
// network_ids.
IntegrationTest::Result AdNetworkTest::CheckIfConfigsWereLoaded() {
  for (auto& record : AppConfig::ad_networks().value_or(std::vector<AppConfigAdNetwork>())) {
    if (record.ad_network_id != service_id || !record.settings) continue;
    network_ids = KeysOf(*record.settings);
    if (!network_ids.empty()) return Result::Succeeded;
  }
  return Result::Failed;
}

// One enabled ad of this service is enough. An ad may have no service at all, so the pointer is
// tested before its id and state are read.
IntegrationTest::Result AdNetworkTest::CheckIfPackagesInitialised() {
  return Succeeds(std::any_of(AdServices::unique_ads->begin(), AdServices::unique_ads->end(), [&](auto& ad) {
    return ad->ad_service && ad->ad_service->service_id == service_id && ad->ad_service->state == AdService::STATE_ENABLED;
  }));
}

// PackageTest looks up these class names, and one that is missing fails its check. AdNetworkTest
// passes no symbols for the networks.
KidozTest::KidozTest() : AdNetworkTest("Kidoz", AdService::SERVICE_KIDOZ, {"Zelkaro.KidozWrapper", "KidozSDK.Kidoz"}) {}
SuperAwesomeTest::SuperAwesomeTest()
    : AdNetworkTest("Super Awesome", AdService::SERVICE_SUPER_AWESOME, {"Zelkaro.SuperAwesomeWrapper", "tv.superawesome.sdk.publisher.AwesomeAds"}) {}
KivoAdsTest::KivoAdsTest() : AdNetworkTest("Kivo Ads", AdService::SERVICE_KIVOADS, {"Zelkaro.Ads.KivoAdsWrapper", "Zelkaro.Ads.KivoAds"}) {}

// ---- The mediation

IronSourceTest::IronSourceTest() : AdNetworkTest("Iron Source", AdService::SERVICE_IRONSOURCE, {"Zelkaro.IronSourceWrapper"}) {}

// Without `key1` the network cannot start, so the other keys do not count either.
PackageTest::Texts IronSourceTest::KeysOf(const AppConfigAdNetworkSettings& s) const {
  // With only key1 "a" and key3 "c" set, the result is "a", "c". With key1 empty it is empty, and
  // the caller goes on to the next record.
  return s.key1.empty() ? Texts() : WithoutEmpty({s.key1, s.key2, s.key3, s.key1_no_comp, s.key2_no_comp, s.key3_no_comp});
}

IntegrationTest::Result IronSourceTest::CheckIfScriptingSymbolsWereAdded() {
  const std::map<std::string, std::string> scripting_symbols = {{"ironsource_mediation_admob", "GEN_IRONSOURCE_MEDIATION_ADMOB"},
                                                                {"ironsource_mediation_engine", "GEN_IRONSOURCE_MEDIATION_ENGINE"},
                                                                {"ironsource_mediation_vungle", "GEN_IRONSOURCE_MEDIATION_VUNGLE"},
                                                                {"ironsource_mediation_inmobi", "GEN_IRONSOURCE_MEDIATION_INMOBI"},
                                                                {"ironsource_mediation_pangle", "GEN_IRONSOURCE_MEDIATION_PANGLE"},
                                                                {"ironsource_mediation_facebook", "GEN_IRONSOURCE_MEDIATION_FACEBOOK"},
                                                                {"ironsource_mediation_superawesome", "GEN_IRONSOURCE_MEDIATION_SUPERAWESOME"}};
  scripting_define_symbols = {"GEN_IRONSOURCE_MEDIATION_ADMOB", "GEN_IRONSOURCE_MEDIATION_ENGINE", "GEN_IRONSOURCE_MEDIATION_VUNGLE",
                              "GEN_IRONSOURCE_MEDIATION_INMOBI"};
  // The flag lets only the first run add symbols; without it a repeated test would append them
  // again. An enabled row "ironsource_mediation_vungle" adds GEN_IRONSOURCE_MEDIATION_VUNGLE,
  // while disabled rows and arguments missing from the map add nothing.
  if (!std::exchange(needed_symbols_updated, true))
    for (auto& row : integration_data.data)
      if (const auto symbol = scripting_symbols.find(row.argument); row.enabled && symbol != scripting_symbols.end())
        needed_scripting_symbols.push_back(symbol->second);
  // Both symbol lists must be filled before this call. If it returns no lines, all_of is true and
  // the check succeeds.
  const auto results = GetScriptingSymbolsResults();
  return Succeeds(std::all_of(results.begin(), results.end(), [](auto& line) { return line.result == Result::Succeeded; }));
}

// ---- What goes with the networks

SoomlaTest::SoomlaTest() : PackageTest("Soomla", {"GEN_SOOMLA"}, {"Zelkaro.SoomlaWrapper", "ISAdQualityConfig"}) {}
IntegrationTest::Result SoomlaTest::CheckIfConfigsWereLoaded() {
  // Missing settings count like a missing key: no id is left and the check fails.
  network_ids = WithoutEmpty({AppConfig::settings() ? AppConfig::settings()->soomla_app_key : ""});
  return Succeeds(!network_ids.empty());
}
IntegrationTest::Result SoomlaTest::CheckIfPackagesInitialised() { return Succeeds(SoomlaWrapper::is_initialized()); }

IntegrationTest::Results AdvertisingIDIntegrationTest::TestIntegration() {
  const bool isTarnwell = *AppConfig::account == AppConfig::ACCOUNT_TARNWELL;
  Results results{{name, Result::Succeeded}};
  // Later assignments win. For Tarnwell, a present item succeeds and an absent one gives a
  // warning; for other accounts, an absent item succeeds and a present one fails.
  const auto add = [&](bool isThere, const std::string& correct, const std::string& recommended, const std::string& forbidden) {
    IntegrationTestResult line{forbidden, Result::Failed};
    if (isTarnwell) line = {recommended, Result::Warning};
    if (isThere == isTarnwell) line = {correct, Result::Succeeded};
    results.push_back(line);
    // The first line sums up the others by keeping the worst result, which relies on Result being
    // ordered from Succeeded through Warning to Failed.
    results.front().result = std::max(results.front().result, line.result);
  };
  add(integration_data.IsEnabled("advertising_id"), "Advertising ID setting is set correctly in Generator settings",
      "It is recommended to enable Advertising ID in Generator settings for Tarnwell games",
      "Advertising ID setting should be disabled in Generator settings");
  // The instance is tested first; without it the permission counts as absent.
  add(KivoTools::instance && KivoTools::instance->ContainsDataInPackage("com.google.android.gms.permission.AD_ID"),
      "AD_ID permission is set correctly in Android Manifest settings",
      "It is recommended to add AD_ID permission in Android Manifest for Tarnwell games",
      "AD_ID permission should not be present in Android Manifest");
  return results;
}

}  // namespace nibbets
