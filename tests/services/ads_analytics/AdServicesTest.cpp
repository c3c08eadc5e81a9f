/*
 * Checks how the ad manager chooses, spaces, ends and answers shows, mostly with toy networks that
 * the tests steer by hand. The fixture registers the toys, serves a configuration that names them
 * and starts the services. A test then asks for a show, ends it through the toy or lets time pass,
 * and compares the collected answers. Two rules run through most of it: an accepted show is
 * answered once, and the manager is free again afterwards. The last test swaps the toys for a real
 * network wrapper over a simulated library.
 */
#include "services/ads_analytics/AdHosting.h"
#include "services/ads_analytics/AdServices.h"

#include "engine/ads/AdScreen.h"
#include "engine/platform/Settings.h"
#include "engine/sdk/ironsource/SimulatedIronSource.h"
#include "engine/testkit/GameTest.h"
#include "framework/Zelkaro.h"
#include "framework/configuration/AppConfig.h"
#include "framework/saving/FileWrapper.h"
#include "framework/saving/SavedData.h"
#include "services/ads_analytics/InGameAdUnit.h"
#include "services/ads_analytics/networks/IronSourceWrapper.h"
#include "services/ads_analytics/networks/SoomlaWrapper.h"
#include "services/ads_analytics/networks/TestAdsController.h"

namespace nibbets {

// An advertising network whose videos load and end when the test says so.
class ToyNetwork : public AdService {
 public:
  using AdService::AdService;
  // Ready at once, so no test has to wait for a network to start.
  void Init() override { state = STATE_ENABLED; }
  bool LoadAd(const std::shared_ptr<AdData>& ad, const std::optional<AdPreferences>&) override {
    ++loads;
    ad->SetStartedLoading();
    // Without fills the load has begun but neither succeeds nor fails, which is how a network with
    // nothing to offer looks here.
    if (fills) ad->SetLoaded();
    return true;
  }
  // The advertisement is used up even when the show is declined, so it must be loaded again before
  // it can be offered. The showing state is set after the base class has run, and just for an
  // accepted show.
  bool ShowAd(const std::shared_ptr<AdData>& ad) override {
    AdService::ShowAd(ad);
    ad->SetEmpty();
    if (accepts) state = STATE_SHOWING_AD;
    return accepts;
  }
  // Ends the show through the base class, as a real network's closing callback would. Tests also
  // call it late, when the show has already been given up.
  void Finish(bool seen) { AdCompleted(seen); }
  bool fills = true, accepts = true;
  int loads = 0;
};

// Keeps the toys by network id, sharing them with the manager, so a test can change or finish the
// same object the manager is using.
class AdServicesTest : public GameTest {
 protected:
  // Every network offers a video and an interstitial at both places. Its id doubles as its
  // priority, and the lower number goes first: with 7 and 17, network 7 is asked before 17. Extra
  // settings must begin with a comma, because they are pasted after the last value.
  void start(const std::string& settingsText = "", std::initializer_list<int> networks = {7, 17}) {
    settings().bundleIdentifier = "com.zelkaro.app.nibbets.free";
    settings().configurationMirrors = {"https://one.example/"};
    std::string list, ads;
    for (int id : networks) {
      const auto number = std::to_string(id);
      auto network = std::make_shared<ToyNetwork>(id);
      // The toy is kept before registration, and the configuration below refers to it by the same
      // id.
      toys[id] = network;
      AdServices::Register(network);
      list +=
          (list.empty() ? "" : ",") + std::string("{\"ad_network_id\":") + number + ",\"title\":\"N" + number + "\",\"settings\":{\"enabled\":true}}";
      for (std::string type : {"video", "interstitial"})
        ads += (ads.empty() ? "" : ",") + std::string("{\"ad_network_id\":") + number + ",\"key\":\"k\",\"enabled\":true,\"type\":\"" + type +
               "\",\"priority\":" + number + "}";
    }
    const auto location = [&](const std::string& keyword) { return "{\"keyword\":\"" + keyword + "\",\"ad\":[" + ads + "]}"; };
    web->answer(
        "GET", "https://one.example/*",
        {200,
         R"({"info":{"title":"t"},"ad_networks":[)" + list + "],\"ads\":[" + location("reward_coins") + "," + location("between_scenes") +
             R"(],"settings":{"ads_enabled":true,"rewarded_ads_enabled":true,"interstitial_ads_enabled":true,"first_ad_delay":5,"next_ad_delay":20)" +
             settingsText + "}}"});
    AdHosting::Register();
    SoomlaWrapper::Init();
    SceneObject::create("files")->add<FileWrapper>();
    SceneObject::create("host")->add<Zelkaro>();
    run(1);
  }
  // The return value says whether the show was accepted; the outcome arrives later in the notes.
  // These belong to the fixture, so even a very late answer is caught.
  bool show(const AdLocationKeyword& keyword) {
    return AdServices::ShowAd(keyword, [this](bool seen) { note(seen ? "seen" : "not seen"); });
  }
  std::map<int, std::shared_ptr<ToyNetwork>> toys;
};

TEST_F(AdServicesTest, ARewardedAdIsShownAndPaysOnce) {
  start();
  EXPECT_EQ(AdServices::state(), AdServices::STATE_ENABLED);
  ASSERT_TRUE(show(AdLocation::KEYWORD_REWARD_COINS));
  // While one show is running a second is refused, and its callback must stay silent: the notes
  // below hold a single answer.
  EXPECT_FALSE(show(AdLocation::KEYWORD_REWARD_COINS));
  run(1);
  EXPECT_TRUE(notes.empty());
  toys[7]->Finish(true);
  run(1);
  EXPECT_EQ(notes, std::vector<std::string>{"seen"});
  EXPECT_EQ(AdServices::state(), AdServices::STATE_ENABLED);
}

TEST_F(AdServicesTest, ForcedAdsKeepTheirDistanceRewardedOnesDoNot) {
  start();
  // One second has passed since the start and the first delay is 5, so it is too early. After five
  // more seconds the show is allowed.
  EXPECT_FALSE(AdServices::CanShowAd(AdLocation::KEYWORD_BETWEEN_SCENES, true));
  run(5);
  ASSERT_TRUE(show(AdLocation::KEYWORD_BETWEEN_SCENES));
  toys[7]->Finish(true);
  // Ten seconds are less than the delay of 20 between forced shows. With the eleven below it makes
  // 21, and the place opens again. The rewarded place ignores this delay.
  run(10);
  EXPECT_FALSE(AdServices::CanShowAd(AdLocation::KEYWORD_BETWEEN_SCENES, true));
  EXPECT_TRUE(AdServices::CanShowAd(AdLocation::KEYWORD_REWARD_COINS, true));
  run(11);
  EXPECT_TRUE(AdServices::CanShowAd(AdLocation::KEYWORD_BETWEEN_SCENES, true));
}

TEST_F(AdServicesTest, AShowWithoutEndIsAbandonedAndStillAnswered) {
  start();
  ASSERT_TRUE(show(AdLocation::KEYWORD_REWARD_COINS));
  for (int i = 0; i < 10; ++i) toys[7]->Update();  // the network's own time limit is not tested here
  // The state is set by hand so that the network still counts as showing after the updates above.
  toys[7]->state = AdService::STATE_SHOWING_AD;
  for (int second = 0; second < 70 && notes.empty(); ++second) {
    // Showing again each second keeps the network's own limit from ending the show, so the answer
    // has to come from the manager. The loop stops at the first answer and gives up after 70
    // seconds.
    toys[7]->ShowAd(toys[7]->ads.front());
    run(1);
  }
  EXPECT_EQ(notes, std::vector<std::string>{"not seen"});
}

TEST_F(AdServicesTest, HoweverAShowEndsItsAnswerComesOnceAndNoNewShowBeginsWithinIt) {
  start();
  const std::pair<const char*, std::function<void()>> ends[] = {
      {"the network finishes", [&] { toys[7]->Finish(true); }},
      {"the configuration is read anew", [] { AdServices::SetState(AdServices::STATE_LOADING_CONFIG); }},
      {"the network never ends", [&] {
         for (int second = 0; second < 70 && notes.empty(); ++second) {
           toys[7]->ShowAd(toys[7]->ads.front());  // the network's own time limit is not tested here
           run(1);
         }
       }}};
  for (auto& [name, end] : ends) {
    // The callback itself asks for another show. It must be refused, because the old show is still
    // being wound up while its answer is delivered.
    ASSERT_TRUE(AdServices::ShowAd(AdLocation::KEYWORD_REWARD_COINS, [&](bool) {
      note(show(AdLocation::KEYWORD_REWARD_COINS) ? "accepted" : "refused");
    })) << name;
    end();
    run(1);
    toys[7]->Finish(true);  // an answer that comes after the show was given up
    run(1);
    // One entry proves both points: a second answer would add another, and an accepted inner show
    // would read "accepted".
    EXPECT_EQ(takeNotes(), std::vector<std::string>{"refused"}) << name;
    EXPECT_EQ(AdServices::state(), AdServices::STATE_ENABLED) << name;
  }
}

TEST_F(AdServicesTest, TheTestCardComesAtEveryPlaceUntilItIsSwitchedOff) {
  // The controller and its card must exist before SetupTestAds, which reports an error when the
  // scene has no controller.
  SceneObject::create("cards")->add<TestAdsController>()->test_ad_prefab = SceneObject::create("card");
  start();
  AdServices::SetupTestAds();
  run(1);
  for (int time = 0; time < 2; ++time) {
    for (auto* keyword : {&AdLocation::KEYWORD_REWARD_COINS, &AdLocation::KEYWORD_BETWEEN_SCENES}) {
      // Lifts the waiting time between forced shows, which would otherwise refuse the second
      // place.
      AdServices::forced_ads_timeout = -1;
      ASSERT_TRUE(show(*keyword)) << keyword->keyword << ", time " << time;
      // The toy network stays idle, so it was the card that took the show.
      EXPECT_EQ(toys[7]->state, AdService::STATE_ENABLED);
      run(0.2);
      TestAdsController::instance->CloseAd(true);
      run(1);
    }
  }
  // Two rounds at two places make four answers.
  EXPECT_EQ(takeNotes(), std::vector<std::string>(4, "seen"));
  // Reading the configuration anew switches the card off, so the next show goes to network 7
  // again.
  AdServices::SetState(AdServices::STATE_LOADING_CONFIG);
  run(1);
  ASSERT_TRUE(show(AdLocation::KEYWORD_REWARD_COINS));
  EXPECT_EQ(toys[7]->state, AdService::STATE_SHOWING_AD);
}

TEST_F(AdServicesTest, WithoutATestCardTheRealNetworksGoOn) {
  start();
  // The missing controller is reported, but must not leave the manager without its networks.
  expectError("there is no TestAdsController in the scene");
  AdServices::SetupTestAds();
  AdServices::AddInGameAdUnit(SceneObject::create("poster")->add<InGameAdUnit>());  // all networks are told about the new advertising space
  EXPECT_TRUE(show(AdLocation::KEYWORD_REWARD_COINS));
}

TEST_F(AdServicesTest, ANetworkThatDeclinesMakesRoomForTheNext) {
  start();
  toys[7]->accepts = false;
  // Accepted although network 7 declines, because the manager goes on to 17 within the same call.
  ASSERT_TRUE(show(AdLocation::KEYWORD_REWARD_COINS));
  EXPECT_EQ(toys[17]->state, AdService::STATE_SHOWING_AD);
}

TEST_F(AdServicesTest, ListedNetworksGoFirstOnceWhateverBecomesOfTheList) {
  // By priority number 7 would go first; the list puts 17 ahead of it for videos.
  start(R"(,"ad_priorities":[{"type":"video","ad_networks":[17]}])");
  // With the list gone from the settings, the order has to come from what the manager took over
  // earlier.
  AppConfig::Data().settings->ad_priorities.reset();  // as when another configuration is about to be read
  for (const int network : {17, 7}) {
    ASSERT_TRUE(show(AdLocation::KEYWORD_REWARD_COINS));
    EXPECT_EQ(toys[network]->state, AdService::STATE_SHOWING_AD) << network;
    toys[network]->Finish(true);
    run(1);
  }
}

TEST_F(AdServicesTest, APosterInTheSceneStopsNothingAndNobodyWaitsForIt) {
  start();
  // With a unit in the parameters the advertisement appears on an object in the scene instead of
  // taking over the screen. The manager therefore stays enabled and the callback is not called,
  // even when the network finishes.
  const AdShowParameters poster{SceneObject::create("poster")->add<InGameAdUnit>()};
  EXPECT_TRUE(AdServices::ShowAd(
      AdLocation::KEYWORD_REWARD_COINS, [this](bool) { note("answered"); }, &poster));
  EXPECT_EQ(AdServices::state(), AdServices::STATE_ENABLED);
  toys[7]->Finish(true);
  run(1);
  EXPECT_TRUE(notes.empty());
}

TEST_F(AdServicesTest, WhereNothingIsThereTheGameMayAskInVain) {
  start("", {7});
  // Set after start(), so what was loaded by then is still there. It is enough for the two shows
  // below, and nothing replaces it.
  toys[7]->fills = false;
  for (int loaded = 0; loaded < 2; ++loaded) {
    ASSERT_TRUE(show(AdLocation::KEYWORD_REWARD_COINS));
    toys[7]->Finish(true);
    run(1);
  }
  // With true the question includes whether something is loaded; with false it is just whether the
  // place may show at all.
  EXPECT_FALSE(AdServices::CanShowAd(AdLocation::KEYWORD_REWARD_COINS, true));
  EXPECT_TRUE(AdServices::CanShowAd(AdLocation::KEYWORD_REWARD_COINS, false));
  EXPECT_FALSE(show(AdLocation::KEYWORD_REWARD_COINS));
}

TEST_F(AdServicesTest, FailedLoadsAreTriedAgainLessAndLessOften) {
  // The wait starts at 3 seconds and doubles with each failure: attempt 5 gives 3 * 2^4 = 48. The
  // doubling stops at 2^20, so attempt 40 gives 3 * 1048576 = 3145728 instead of overflowing an
  // int. Attempts of zero and below wait no time.
  const struct { int attempt, seconds; } cases[] = {{-1, 0}, {0, 0}, {1, 3}, {2, 6}, {5, 48}, {40, 3145728}};
  for (auto& c : cases) EXPECT_EQ(AdData::GetTimeoutLenght(c.attempt), c.seconds);
}

TEST_F(AdServicesTest, ThePaidEditionOnlyShowsSoftPlaces) {
  start();
  // Asked before the postfix changes, to show that the edition alone makes the difference and not
  // the configuration.
  EXPECT_TRUE(AdServices::RewardedAdsEnabled());
  *AppConfig::bundle_id_postfix = ".full";
  EXPECT_FALSE(AdServices::CanShowAd(AdLocation::KEYWORD_REWARD_COINS, false));
  EXPECT_FALSE(AdServices::RewardedAdsEnabled());
}

TEST_F(AdServicesTest, ARealFullScreenAdStopsTheGameAndGivesItsReward) {
  // The fixture's start() is not used here, since it would register a toy under the same id 7.
  auto& library = IronSource::use<SimulatedIronSource>();
  library.script = AdScript::Completed;
  library.seconds = 20;
  IronSourceWrapper::RegisterAdService();
  settings().configurationMirrors = {"https://one.example/"};
  web->answer("GET", "https://one.example/*",
              {200, R"({"info":{"title":"t"},"ad_networks":[{"ad_network_id":7,"title":"N","settings":{"enabled":true,"key1":"app"}}],
                "ads":[{"keyword":"reward_coins","ad":[{"ad_network_id":7,"key":"k","enabled":true,"type":"video"}]}],
                "settings":{"ads_enabled":true,"rewarded_ads_enabled":true}})"});
  AdHosting::Register();
  SoomlaWrapper::Init();
  SceneObject::create("files")->add<FileWrapper>();
  SceneObject::create("host")->add<Zelkaro>();
  // The wrapper needs some time to load its video, so the test waits until one is really there.
  ASSERT_TRUE(runUntil([] { return AdServices::CanShowAd(AdLocation::KEYWORD_REWARD_COINS, true); }, 5));
  const double before = Time::game();
  ASSERT_TRUE(show(AdLocation::KEYWORD_REWARD_COINS));
  run(25);
  EXPECT_EQ(notes, std::vector<std::string>{"seen"});
  // The advertisement lasts 20 of the 25 seconds and game time stands still meanwhile. About 5
  // seconds remain, which is below 6.
  EXPECT_LT(Time::game() - before, 6);
}

}  // namespace nibbets
