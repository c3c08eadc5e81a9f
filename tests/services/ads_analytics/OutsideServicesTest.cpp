#include "engine/java/DeviceLibraries.h"
#include "engine/sdk/kidoz/SimulatedKidoz.h"
#include "engine/sdk/singular/SimulatedSingular.h"
#include "framework/AppConfig.h"
#include "services/ads_analytics/AdServices.h"
#include "services/ads_analytics/KivoAds.h"
#include "services/ads_analytics/KivoPulseWrapper.h"
#include "services/ads_analytics/SingularWrapper.h"
#include "services/ads_analytics/TestAdsController.h"
#include "tests/game/backbone/PlayingTest.h"
#include "tools/qa/ContentSDKDebugging.h"

namespace nibbets {

// The real game with all the outside services around it.
class OutsideServicesTest : public PlayingTest {
 protected:
  OutsideServicesTest() { device->bridge = makeDeviceLibraries(); }
};

TEST_F(OutsideServicesTest, AllOfThemStartAndNoneOfTheirKeysStandsInALog) {
  settings().configurationMirrors = {"https://one.example/"};
  settings().pulse = "https://pulse.example";
  web->answer("GET", "https://one.example/*", {200, R"({"info":{"title":"t"},
    "ad_networks":[{"ad_network_id":7,"title":"A","settings":{"enabled":true,"key1":"WHOLE-mediation"}},
                   {"ad_network_id":4,"title":"B","settings":{"enabled":true,"key1":"WHOLE-publisher","key2":"WHOLE-token"}},
                   {"ad_network_id":3,"title":"C","settings":{"enabled":true,"key1":"WHOLE-awesome"}},
                   {"ad_network_id":17,"title":"D","settings":{"enabled":true,"key1":"WHOLE-own"}}],
    "ads":[{"keyword":"reward_coins","ad":[{"ad_network_id":7,"key":"1","enabled":true,"type":"video"},{"ad_network_id":4,"key":"1","enabled":true,"type":"video"},
                                           {"ad_network_id":3,"key":"1","enabled":true,"type":"video"},{"ad_network_id":17,"key":"1","enabled":true,"type":"video"}]}],
    "settings":{"ads_enabled":true,"rewarded_ads_enabled":true,"singular_api_key":"WHOLE-attribution","singular_api_secret":"WHOLE-secret","soomla_app_key":"WHOLE-quality"}})"});
  web->answer("GET", "https://pulse.example/*", {200, R"({"trackingEndpoint":"https://pulse.example/events","defaultEvents":[],"maxSessionLength":1000})"});
  play("House");
  run(8);
  std::string started;
  for (auto& service : *AdServices::ad_services) started += service->state == AdService::STATE_ENABLED ? service->title + " " : "";
  EXPECT_EQ(started, "A B C D NoFill ");
  EXPECT_TRUE(SingularWrapper::is_initialized());
  EXPECT_TRUE(KivoPulseWrapper::IsInitialized());
  for (auto& record : log()) EXPECT_EQ(record.text.find("WHOLE"), std::string::npos) << record.text;
  for (auto& line : *ContentSDKDebugging::logQueue) EXPECT_EQ(line.message.find("WHOLE"), std::string::npos) << line.message;
}

TEST_F(OutsideServicesTest, TestersSeeTheTestCardAtEveryPlaceTwiceAndThenTheRealOnes) {
  play("House");
  ASSERT_TRUE(runUntil([] { return AdServices::CanShowAd(AdLocation::KEYWORD_REWARD_COINS, true); }, 10));
  AdServices::SetupTestAds();
  run(1);
  for (auto& place : *AppConfig::ads()) {
    if (place.ad->front().type == AdData::TYPE_PANEL) continue;  // has no card
    for (int time = 0; time < 2; ++time) {
      AdServices::forced_ads_timeout = -1;
      ASSERT_TRUE(AdServices::ShowAd(AdLocationKeyword(place.keyword), [this](bool seen) { note(seen ? "seen" : "not seen"); })) << place.keyword;
      run(0.3);
      ASSERT_TRUE(find<TestAdsReferences>()) << place.keyword;
      TestAdsController::instance->CloseAd(true);
      run(0.7);
      EXPECT_EQ(takeNotes(), std::vector<std::string>{"seen"}) << place.keyword;
    }
  }
  AdServices::SetState(AdServices::STATE_LOADING_CONFIG);
  run(1);
  ASSERT_TRUE(AdServices::ShowAd(AdLocation::KEYWORD_REWARD_COINS));
  run(0.3);
  EXPECT_FALSE(find<TestAdsReferences>());
}

}  // namespace nibbets
