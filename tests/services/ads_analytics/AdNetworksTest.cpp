/*
 * Runs the real ad manager and analytics wrappers against simulated vendor libraries and checks
 * what comes out at the far end. The fixture serves a small configuration from a pretend mirror,
 * starts the services on it and lets simulated time pass. The parameterized test then plays
 * several library behaviours through each network and compares the answers the game receives. The
 * remaining tests install one simulated library each and read its recorded calls, or check a
 * single conversion. Simulated libraries are installed before the wrappers that talk to them are
 * used.
 */
#include "engine/platform/Settings.h"
#include "engine/sdk/firebase/SimulatedFirebase.h"
#include "engine/sdk/ironsource/SimulatedIronSource.h"
#include "engine/sdk/kidoz/SimulatedKidoz.h"
#include "engine/sdk/platformanalytics/SimulatedPlatformAnalytics.h"
#include "engine/sdk/singular/SimulatedSingular.h"
#include "engine/sdk/superawesome/SimulatedSuperAwesome.h"
#include "engine/testkit/GameTest.h"
#include "framework/Zelkaro.h"
#include "framework/analytics/KivoPulseListener.h"
#include "framework/saving/FileWrapper.h"
#include "services/ads_analytics/AdHosting.h"
#include "services/ads_analytics/AdServices.h"
#include "services/ads_analytics/analytics/EngineAnalyticsWrapper.h"
#include "services/ads_analytics/analytics/FirebaseAdTrackingListener.h"
#include "services/ads_analytics/analytics/SingularAdTracking.h"
#include "services/ads_analytics/analytics/SingularWrapper.h"
#include "services/ads_analytics/networks/IronSourceWrapper.h"
#include "services/ads_analytics/networks/KidozWrapper.h"
#include "services/ads_analytics/networks/SoomlaWrapper.h"
#include "services/ads_analytics/networks/SuperAwesomeWrapper.h"

namespace nibbets {

// Notes all reports of loaded advertisements.
class LoadReports : public IKivoPulseBaseListener {
 public:
  // Keeps a reference, so the vector has to outlive every report that can still arrive.
  explicit LoadReports(std::vector<std::string>& notes) : notes(notes) {}
  void TrackConfigLoaded(const std::string&, int) override {}
  void TrackFPS(int, int, int) override {}
  void TrackLocationFPS(const std::string&, int) override {}
  void TrackException(const std::string&, const std::string&) override {}
  void TrackANR() override {}
  void TrackCustomEvent(const std::string&, const std::string&, const std::string&, const std::string&, std::optional<double>, OnSent) override {}
  void TrackPageView(const std::string&, std::optional<int>) override {}
  void TrackAdLoaded(int, bool, const std::string& reason, int attempt, const std::string&, const std::string& format) override {
    // An empty reason leaves two spaces in a row, as in "video  -1".
    notes.push_back(format + " " + reason + " " + std::to_string(attempt));
  }
  std::vector<std::string>& notes;
};

// Shared by the parameterized and the plain tests. Each test installs its library and registers
// its network itself, and calls start() after that.
class AdNetworksTest : public GameTest {
 protected:
  // Starts the real ad manager with one network, which offers a video under this key.
  void start(int network, const std::string& key, const std::string& settingsText = "") {
    // The mirror and its answer are set before the host object exists, so the configuration is
    // there whenever it is asked for.
    settings().configurationMirrors = {"https://one.example/"};
    const auto id = std::to_string(network);
    // The arguments are pasted into the JSON unescaped. The settings text follows directly after a
    // value, so unless it is empty it must begin with a comma, as in ,"name":1.
    web->answer("GET", "https://one.example/*",
                {200, R"({"info":{"title":"t"},"ad_networks":[{"ad_network_id":)" + id +
                          R"(,"title":"N","settings":{"enabled":true,"key1":"publisher","key2":"token"}}],
                  "ads":[{"keyword":"reward_coins","ad":[{"ad_network_id":)" +
                          id + R"(,"key":")" + key + R"(","enabled":true,"type":"video"}]}],
                  "settings":{"ads_enabled":true,"rewarded_ads_enabled":true)" +
                          settingsText + "}}"});
    AdHosting::Register();
    SoomlaWrapper::Init();
    SceneObject::create("files")->add<FileWrapper>();
    SceneObject::create("host")->add<Zelkaro>();
    // Three seconds leave time to read the configuration and load the first video.
    run(3);
  }
  // Shows an advertisement and returns the answers: "seen" or "not seen" for each, or "refused".
  std::string watch() {
    // Answers are appended rather than assigned, so a show answered twice gives "seen seen " and
    // fails the comparison. The callback writes to this local string, so the wait below has to
    // outlast the slowest answer.
    std::string answers;
    if (!AdServices::ShowAd(AdLocation::KEYWORD_REWARD_COINS, [&](bool seen) { answers += seen ? "seen " : "not seen "; })) return "refused";
    run(40);
    return answers;
  }
};

// One row of the parameterized test. The members are functions, not objects, so that a simulated
// library is installed when its test runs and not while the table is being built. The last member
// is the answer expected when the library refuses to show, which differs between networks.
struct Network {
  const char* name;
  int id;
  void (*add)();
  SimulatedAds& (*library)();
  const char* whenRefused;
};

class EachNetworkTest : public AdNetworksTest, public testing::WithParamInterface<Network> {};

TEST_P(EachNetworkTest, AnswersEveryShowOnceWhateverItsLibraryDoes) {
  // This call installs the simulated library, so it comes before the network is registered and
  // started.
  auto& library = GetParam().library();
  library.script = AdScript::Completed;
  library.seconds = 3;
  GetParam().add();
  start(GetParam().id, "1");
  // A player who asked for an advertisement that never came still gets the reward.
  const std::pair<AdScript, const char*> scripts[] = {
      {AdScript::Completed, "seen "}, {AdScript::Aborted, "not seen "}, {AdScript::Refused, GetParam().whenRefused}, {AdScript::Silent, "seen "}};
  for (auto& [script, answer] : scripts) {
    // Asks for one show under the given script. The library is first set to Completed for a
    // second, so the next video can load even when the script under test is one that fails.
    auto ask = [&, script = script] {
      library.script = AdScript::Completed;
      run(1);
      library.script = script;
      return watch();
    };
    const auto first = ask();
    // No row expects "refused", so a second refusal fails. The trailing space in the expected text
    // matters: "seen " stands for exactly one answer.
    EXPECT_EQ(first == "refused" ? ask() : first, answer) << static_cast<int>(script);  // after a failure the next video may not have loaded yet
    // However the show went, the manager must be ready again, or the next script could not begin.
    EXPECT_EQ(AdServices::state(), AdServices::STATE_ENABLED);
  }
}

// The prefix is left empty and the last lambda supplies the test's suffix, so each name must be
// unique and consist of letters, digits or underscores.
INSTANTIATE_TEST_SUITE_P(, EachNetworkTest,
                         testing::Values(Network{"Kidoz", AdService::SERVICE_KIDOZ, KidozWrapper::RegisterAdService,
                                                 []() -> SimulatedAds& { return Kidoz::use<SimulatedKidoz>(); }, "seen "},
                                         Network{"Mediation", AdService::SERVICE_IRONSOURCE, IronSourceWrapper::RegisterAdService,
                                                 []() -> SimulatedAds& { return IronSource::use<SimulatedIronSource>(); }, "not seen "},
                                         Network{"SuperAwesome", AdService::SERVICE_SUPER_AWESOME, SuperAwesomeWrapper::RegisterAdService,
                                                 []() -> SimulatedAds& { return SuperAwesome::use<SimulatedSuperAwesome>(); }, "not seen "}),
                         [](auto& network) { return network.param.name; });

// The key holds two numbers joined by a semicolon. The listener is set before start(), because the
// load it has to note happens in there.
TEST_F(AdNetworksTest, PlacementsAreComparedWhole) {
  KivoPulseListener::SetListener(std::make_shared<LoadReports>(notes));
  auto& library = SuperAwesome::use<SimulatedSuperAwesome>();
  library.script = AdScript::Completed;
  library.seconds = 3;
  SuperAwesomeWrapper::RegisterAdService();
  start(AdService::SERVICE_SUPER_AWESOME, "111;222");
  // One report for the whole key: format "video", an empty reason and attempt -1.
  EXPECT_EQ(takeNotes(), std::vector<std::string>{"video  -1"});
  EXPECT_EQ(watch(), "seen ");
}

// The error is announced before start(), as it is logged during the three seconds in there. At
// most two messages in that time show that the failing load is not repeated every frame.
TEST_F(AdNetworksTest, AnAdvertisementWithoutPlacementIsToldOfNowAndThen) {
  SuperAwesomeWrapper::RegisterAdService();
  expectError("SuperAwesome: LoadAd exception");
  start(AdService::SERVICE_SUPER_AWESOME, "");
  EXPECT_LE(logged(LogType::Error, "SuperAwesome: LoadAd exception"), 2);
}

TEST_F(AdNetworksTest, AttributionStartsOnlyWithAKeyAndCountsMilestones) {
  auto& library = Singular::use<SimulatedSingular>();
  SceneObject::create("library")->add<SingularObject>();
  // With an empty secret the wrapper must stop tracking, and the impression below must leave no
  // call of its own.
  SingularWrapper::Init("key", "");
  SingularAdTracking listener;
  const ImpressionData data{.ad_platform = "N", .currency = "USD", .value = 0.5};
  listener.TrackAdImpressionEvent("N", "video", "10", "reward_coins", nullptr);
  EXPECT_EQ(library.takeCalls(), std::vector<std::string>{"stopTracking()"});
  SingularWrapper::Init("key", "secret");
  // Drops the calls made by the second Init, so that the count below covers the three events
  // alone.
  library.takeCalls();
  listener.TrackAdImpressionEvent("N", "video", "10", "reward_coins", nullptr);
  listener.TrackAdDayImpressionEvents(0, "N", "video", "6");
  listener.TrackAdDayImpressionEvents(1, "N", "video", "6");
  const auto calls = library.takeCalls();
  // The impression with count "10" gives two calls, the second being its milestone. The two daily
  // reports, for day 0 and day 1, add one call between them.
  ASSERT_EQ(calls.size(), 3u);
  EXPECT_TRUE(calls[1].starts_with("event(\"ad_finished_10\""));
  EXPECT_TRUE(calls[2].starts_with("event(\"ad_finished_24h_6\""));
  // This time revenue data comes along. The revenue call is looked for at the end, since other
  // calls may stand before it.
  listener.TrackAdImpressionEvent("N", "video", "11", "reward_coins", &data);
  EXPECT_TRUE(library.takeCalls().back().starts_with("revenue("));
}

TEST_F(AdNetworksTest, UnknownCurrenciesCountAsDollars) {
  // Lower case is accepted, so "eur" becomes "EUR". "XYZ" and the empty text fall back to "USD",
  // while "ZMW" shows that less common codes are kept.
  const std::pair<const char*, const char*> cases[] = {{"eur", "EUR"}, {"XYZ", "USD"}, {"", "USD"}, {"ZMW", "ZMW"}};
  for (auto& [currency, code] : cases) EXPECT_EQ(FirebaseAdTrackingListener::GetFirebaseCurrency(currency), code);
}

TEST_F(AdNetworksTest, ThePlatformsAnalyticsGetEarlyEventsAndNoConsent) {
  auto& library = PlatformAnalytics::use<SimulatedPlatformAnalytics>();
  library.consents = {"PIPL", "other"};
  // Sent before any time has passed: the event has to wait until the library is started and the
  // consents are answered, as the expected order shows. The event with the empty name is dropped.
  EngineAnalyticsWrapper::Instance().TrackCustomEvent("early", Json());
  EngineAnalyticsWrapper::Instance().TrackCustomEvent("", Json());
  run(1);
  // "PIPL" is answered with false, while the consent named "other" gets no answer at all.
  EXPECT_EQ(library.takeCalls(), (std::vector<std::string>{"start()", "requiredConsents()", "optIn(\"PIPL\", false)", "event(\"early\", {})"}));
}

}  // namespace nibbets
