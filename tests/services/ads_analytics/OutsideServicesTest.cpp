/*
 * Runs the real game with simulated outside services and looks at it as testers do, through the
 * integration tests, the debug console and the test advertisements. Each integration test yields
 * lines of text with a result, which the fixture turns into strings that show at a glance what
 * passed. The web answers and settings that a test needs are prepared before play, since the
 * services take their configuration while the game starts.
 */
#include "engine/java/DeviceLibraries.h"
#include "engine/java/HouseAds.h"
#include "engine/sdk/kidoz/SimulatedKidoz.h"
#include "engine/sdk/singular/SimulatedSingular.h"
#include "framework/configuration/AppConfig.h"
#include "services/ads_analytics/AdServices.h"
#include "services/ads_analytics/analytics/SingularWrapper.h"
#include "services/ads_analytics/networks/TestAdsController.h"
#include "services/ads_analytics/pulse/KivoPulseWrapper.h"
#include "tests/game/backbone/PlayingTest.h"
#include "tools/qa/ContentSDKDebugging.h"
#include "tools/qa/DebugConsole.h"
#include "tools/qa/services/AdIntegrationTests.h"
#include "tools/qa/services/AnalyticsIntegrationTests.h"
#include "tools/qa/services/ContentKivoAds.h"

namespace nibbets {

// The real game with all the outside services around it.
class OutsideServicesTest : public PlayingTest {
 protected:
  OutsideServicesTest() { device->bridge = makeDeviceLibraries(); }
  // The lines that testers read, with a "!" or more in front of warnings and errors.
  static std::vector<std::string> lines(IntegrationTest& test) {
    // The number behind each result becomes the count of marks: 0 gives "id", 1 gives "!id" and 2
    // gives "!!id".
    std::vector<std::string> lines;
    for (auto& [text, result] : test.TestIntegration()) lines.push_back(std::string(static_cast<std::size_t>(result), '!') + text);
    return lines;
  }
  // Runs a fresh test and keeps its first line, which carries the test's name and its result as a
  // whole.
  template <class Test>
  static std::string outcome() {
    Test test;
    return lines(test).front();
  }
};

TEST_F(OutsideServicesTest, AllOfThemStartAndNoneOfTheirKeysStandsInALog) {
  settings().configurationMirrors = {"https://one.example/"};
  settings().pulse = "https://pulse.example";
  // Every key and secret contains the word WHOLE, so a single search at the end finds any of them
  // in a log, whichever service wrote it.
  web->answer("GET", "https://one.example/*", {200, R"({"info":{"title":"t"},
    "ad_networks":[{"ad_network_id":7,"title":"A","settings":{"enabled":true,"key1":"WHOLE-mediation"}},
                   {"ad_network_id":4,"title":"B","settings":{"enabled":true,"key1":"WHOLE-publisher","key2":"WHOLE-token"}},
                   {"ad_network_id":3,"title":"C","settings":{"enabled":true,"key1":"WHOLE-awesome"}},
                   {"ad_network_id":17,"title":"D","settings":{"enabled":true,"key1":"WHOLE-own"}}],
    "ads":[{"keyword":"reward_coins","ad":[{"ad_network_id":7,"key":"1","enabled":true,"type":"video"},{"ad_network_id":4,"key":"1","enabled":true,"type":"video"},
                                           {"ad_network_id":3,"key":"1","enabled":true,"type":"video"},{"ad_network_id":17,"key":"1","enabled":true,"type":"video"}]}],
    "settings":{"ads_enabled":true,"rewarded_ads_enabled":true,"singular_api_key":"WHOLE-attribution","singular_api_secret":"WHOLE-secret","soomla_app_key":"WHOLE-quality"}})"});
  web->answer("GET", "https://pulse.example/*",
              {200, R"({"trackingEndpoint":"https://pulse.example/events","defaultEvents":[],"maxSessionLength":1000})"});
  play("House");
  run(8);
  std::string started;
  // Adds the titles of the services that reached the enabled state, in the order of the list.
  // NoFill is among them although the configuration does not name it.
  for (auto& service : *AdServices::ad_services) started += service->state == AdService::STATE_ENABLED ? service->title + " " : "";
  EXPECT_EQ(started, "A B C D NoFill ");
  EXPECT_TRUE(SingularWrapper::is_initialized());
  EXPECT_TRUE(KivoPulseWrapper::IsInitialized());
  std::string passed;
  for (auto& outcome : {outcome<IronSourceTest>(), outcome<KidozTest>(), outcome<SuperAwesomeTest>(), outcome<KivoAdsTest>(), outcome<SoomlaTest>(),
                        outcome<KivoPulseTest>(), outcome<FirebaseAnalyticsTest>(), outcome<SingularTest>()})
    passed += outcome + ", ";
  // No name has a mark in front, so all eight tests passed without a warning.
  EXPECT_EQ(passed, "Iron Source, Kidoz, Super Awesome, Kivo Ads, Soomla, KivoPulse, Firebase Analytics, Singular, ");
  // Searches both the engine's log and the lines that the debugging tool collected for testers.
  for (auto& record : log()) EXPECT_EQ(record.text.find("WHOLE"), std::string::npos) << record.text;
  for (auto& line : *ContentSDKDebugging::logQueue) EXPECT_EQ(line.message.find("WHOLE"), std::string::npos) << line.message;
}

TEST_F(OutsideServicesTest, TestersSeeTheTestCardAtEveryPlaceTwiceAndThenTheRealOnes) {
  play("House");
  // Waits until the real advertisements can be shown, so that the test cards replace a finished
  // setup.
  ASSERT_TRUE(runUntil([] { return AdServices::CanShowAd(AdLocation::KEYWORD_REWARD_COINS, true); }, 10));
  AdServices::SetupTestAds();
  run(1);
  for (auto& place : *AppConfig::ads()) {
    if (place.ad->front().type == AdData::TYPE_PANEL) continue;  // panels have no test card
    for (int time = 0; time < 2; ++time) {
      // Clears the waiting time between two shows, so that the second one at the same place is not
      // turned down.
      AdServices::forced_ads_timeout = -1;
      ASSERT_TRUE(AdServices::ShowAd(AdLocationKeyword(place.keyword), [this](bool seen) { note(seen ? "seen" : "not seen"); })) << place.keyword;
      run(0.3);
      ASSERT_TRUE(find<TestAdsReferences>()) << place.keyword;
      // Closing with true has to reach the caller as "seen". The short runs before and after give
      // the card time to open and the show time to end. The second round proves that the place can
      // be used again.
      TestAdsController::instance->CloseAd(true);
      run(0.7);
      EXPECT_EQ(takeNotes(), std::vector<std::string>{"seen"}) << place.keyword;
    }
  }
  // Loading the configuration anew brings the real advertisements back. The place can still be
  // shown, but no test card appears.
  AdServices::SetState(AdServices::STATE_LOADING_CONFIG);
  run(1);
  ASSERT_TRUE(AdServices::ShowAd(AdLocation::KEYWORD_REWARD_COINS));
  run(0.3);
  EXPECT_FALSE(find<TestAdsReferences>());
}

TEST_F(OutsideServicesTest, TestersChooseAmongTheMakersOwnAdvertisements) {
  HouseAds::current().script = AdScript::Completed;
  HouseAds::current().caches = true;
  settings().configurationMirrors = {"https://one.example/"};
  web->answer("GET", "https://one.example/*",
              {200, R"({"info":{"title":"t"},"ad_networks":[{"ad_network_id":17,"title":"D","settings":{"enabled":true}}],
    "ads":[{"keyword":"reward_coins","ad":[{"ad_network_id":17,"key":"1","enabled":true,"type":"video"},{"ad_network_id":17,"key":"1","enabled":true,"type":"playable"}]}],
    "settings":{"ads_enabled":true,"kivo_ads_capping_game_capping_enabled":true}})"});
  play("_StartScene");
  run(2);
  // The page is still inactive at this point, so the search has to include inactive objects.
  const auto page = find<ContentKivoAds>(Inactive::Include);
  ASSERT_TRUE(page);
  DebugConsole::instance->Show();
  DebugConsole::Panel()->ShowCustomTab(page->object);
  frame();
  // Spaces alone count as an empty filter, and the page says so instead of adding it.
  page->input_ad_filter->setText("  ");
  page->OnAddFilter();
  EXPECT_EQ(page->action_message->text(), "Ad Filter cannot be empty.");
  page->input_ad_filter->setText("cats");
  page->OnAddFilter();
  EXPECT_EQ(page->ad_filters_list_text->text(), "cats\n");
  EXPECT_TRUE(page->game_capping_toggle->isOn());
  const glm::vec4 green(0, 1, 0, 1), white(1);
  // The device holds advertisements, and the configuration names a video and a playable but no
  // interstitial. Only the first two buttons turn green.
  EXPECT_EQ(page->cached_interstitial_video_button_image->colour(), green);
  EXPECT_EQ(page->cached_playable_button_image->colour(), green);
  EXPECT_EQ(page->cached_interstitial_button_image->colour(), white);
}

TEST_F(OutsideServicesTest, PackagesThatAPublisherMayNotHaveFailTheirTests) {
  using Lines = std::vector<std::string>;
  play("_StartScene");
  run(2);
  EXPECT_EQ(outcome<SingularTest>(), "!!Singular");  // the package has no key
  IronSourceTest mediation;
  EXPECT_EQ(lines(mediation).front(), "Iron Source");
  IronSourceTest another;
  // Replaces the adapters that the test would look at. With these two in the list the mediation
  // fails, while the untouched test above passes.
  another.integration_data.data = {{"ironsource_mediation_admob", "", true}, {"ironsource_mediation_pangle", "", true}};
  EXPECT_EQ(lines(another).front(), "!!Iron Source");

  AdvertisingIDIntegrationTest identifier;
  // The name heads the first line of the result, so it is set before the test runs.
  identifier.name = "id";
  EXPECT_EQ(lines(identifier).front(), "id");
  settings().advertisingId = true;
  // The first line takes over the worst result of the lines below it: an error here gives "!!id",
  // and the mere warning further down gives "!id".
  EXPECT_EQ(lines(identifier), (Lines{"!!id", "Advertising ID setting is set correctly in Generator settings",
                                      "!!AD_ID permission should not be present in Android Manifest"}));
  *AppConfig::account = AppConfig::ACCOUNT_TARNWELL;
  EXPECT_EQ(lines(identifier), (Lines{"!id", "!It is recommended to enable Advertising ID in Generator settings for Tarnwell games",
                                      "AD_ID permission is set correctly in Android Manifest settings"}));
  // The account set above still holds, and it alone is enough for an error in the last line.
  SingularTest attribution;
  EXPECT_EQ(lines(attribution).back(), "!!Package added to Tarnwell game");
}

}  // namespace nibbets
