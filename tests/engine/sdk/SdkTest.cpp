/*
 * Runs the simulated advertising and analytics services and checks the order of their answers.
 * Handlers write short notes, and the tests compare these after a number of simulated frames. The
 * answers belong to a later frame, so nothing may be noted inside the call itself. An AdScript,
 * set before loading, picks how an advertisement goes. The IronSource tests add a FrameWatcher to
 * see that the game stands still while one is up.
 */
#include "engine/ads/AdScreen.h"
#include "engine/core/Post.h"
#include "engine/sdk/Sdks.h"
#include "engine/sdk/adquality/SimulatedAdQuality.h"
#include "engine/sdk/firebase/SimulatedFirebase.h"
#include "engine/sdk/ironsource/SimulatedIronSource.h"
#include "engine/sdk/kidoz/SimulatedKidoz.h"
#include "engine/sdk/platformanalytics/SimulatedPlatformAnalytics.h"
#include "engine/sdk/singular/SimulatedSingular.h"
#include "engine/sdk/superawesome/SimulatedSuperAwesome.h"
#include "engine/testkit/GameTest.h"

using namespace engine;
using Notes = std::vector<std::string>;

struct SdkTest : GameTest {
  Notes nextFrame() {
    // Fails if a service answered within the call, and also if a test has not taken its older
    // notes.
    EXPECT_TRUE(notes.empty()) << "inside the call";
    frame();
    return takeNotes();
  }

  Async<> startServices() {
    auto& service = PlatformAnalytics::current();
    co_await service.start();
    note("started");
    // Refused consents are noted and do not keep the routine from going on to Firebase.
    try {
      co_await service.requiredConsents();
    } catch (const std::runtime_error& error) {
      note(error.what());
    }
    // co_await binds tighter than ==, so it is the answer that is compared.
    if (co_await Firebase::current().checkDependencies() == Firebase::Status::Available) note("available");
  }
};

// Counts frames from inside the game, as the failsafe of an advertisement does.
struct FrameWatcher : Component {
  // Has to point at a list before the first pause; IronSourceTest sets it in its constructor.
  Notes* notes = nullptr;
  int frames = 0;
  float lastDelta = 0;
  void onFrame() override {
    ++frames;
    lastDelta = Time::delta();
  }
  void onPaused(bool paused) override { notes->push_back(paused ? "paused" : "resumed"); }
};

struct IronSourceTest : SdkTest {
  SimulatedIronSource& ads = IronSource::use<SimulatedIronSource>();
  Ref<FrameWatcher> watcher = SceneObject::create("Watcher")->add<FrameWatcher>();

  // Interstitials and rewarded videos share some note texts, so a test that uses both tells them
  // apart by order and placement.
  IronSourceTest() {
    watcher->notes = &notes;
    ads.interstitial.ready.add([this] { note("ready"); });
    ads.interstitial.shown.add([this] { note("shown"); });
    ads.interstitial.showFailed.add([this](auto&) { note("show failed"); });
    ads.interstitial.closed.add([this] { note("closed"); });
    ads.rewardedVideo.ready.add([this] { note("ready"); });
    ads.rewardedVideo.loadFailed.add([this](auto&) { note("load failed"); });
    ads.rewardedVideo.opened.add([this] { note("opened"); });
    ads.rewardedVideo.rewarded.add([this] { note("rewarded"); });
    ads.rewardedVideo.showFailed.add([this](auto&) { note("show failed"); });
    ads.rewardedVideo.closed.add([this] { note("closed"); });
    ads.impressionReady.add([this](auto& impression) { note("impression " + impression.placement); });
  }
};

TEST_F(IronSourceTest, AnAdvertisementStopsTheGameUntilItCloses) {
  ads.script = AdScript::Completed;
  ads.loadRewardedVideo();
  EXPECT_EQ(nextFrame(), Notes{"ready"});
  const auto frames = watcher->frames;
  const auto gameTime = Time::game(), wall = static_cast<double>(Time::unixMilliseconds());

  ads.showRewardedVideo("shop");
  // These five seconds run out during the advertisement, while game time gains only about 0.12 in
  // all, yet the note has to wait until the game goes on.
  delay(5, [this] { note("waited"); });
  EXPECT_EQ(nextFrame(), Notes{"paused"});
  // The advertisement lasts about 20 seconds: the first frame's 1/60 and these 19.9 leave it up,
  // and the steps of 0.1 below end it.
  run(19.9);
  EXPECT_TRUE(notes.empty());
  run(0.2, 0.1);
  EXPECT_EQ(takeNotes(), (Notes{"resumed", "opened", "impression shop", "rewarded", "closed", "waited"}));
  // Two frames reached the game: the one of 1/60 in which the advertisement came up and one of 0.1
  // after it closed.
  EXPECT_EQ(watcher->frames, frames + 2);
  EXPECT_FLOAT_EQ(watcher->lastDelta, 0.1f);
  EXPECT_NEAR(Time::game() - gameTime, 0.1 + 1.0 / 60, 1e-3);
  EXPECT_NEAR(static_cast<double>(Time::unixMilliseconds()) - wall, 20'100, 50);
}

TEST_F(IronSourceTest, FollowsItsScript) {
  const std::pair<AdScript, Notes> cases[] = {{AdScript::NoFill, {"load failed", "show failed"}},
                                              {AdScript::Refused, {"ready", "show failed"}},
                                              {AdScript::Aborted, {"ready", "paused", "resumed", "opened", "impression x", "closed"}},
                                              {AdScript::Silent, {}}};
  for (auto& [script, expected] : cases) {
    ads.script = script;
    ads.loadRewardedVideo();
    frame();
    ads.showRewardedVideo("x");
    // Nothing is available right after the call, whether the video was shown, refused or never
    // loaded.
    EXPECT_FALSE(ads.isRewardedVideoAvailable());
    run(25);
    EXPECT_EQ(takeNotes(), expected) << static_cast<int>(script);
  }
}

TEST_F(IronSourceTest, OnlyOneAtATimeAndThePlayerDecides) {
  ads.script = AdScript::Asked;
  ads.loadRewardedVideo();
  ads.loadInterstitial();
  frame();
  takeNotes();
  ads.showRewardedVideo("x");
  ads.showInterstitial("y");
  run(100, 1);
  // The failure is the interstitial's, which is refused because the video is up. The video waits
  // for the player and is still there after 100 seconds.
  EXPECT_EQ(takeNotes(), (Notes{"show failed", "paused"}));
  EXPECT_TRUE(AdScreen::isUp());
  // Closed with false, the video gives no reward, so "rewarded" is missing below.
  AdScreen::close(false);
  frame();
  EXPECT_EQ(takeNotes(), (Notes{"resumed", "opened", "impression x", "closed"}));
}

TEST_F(SdkTest, ThoseForChildrenAnswerInTheirOwnWay) {
  auto& kidoz = Kidoz::use<SimulatedKidoz>();
  kidoz.script = AdScript::Completed;
  kidoz.rewarded.ready.add([this](auto&) { note("ready"); });
  kidoz.rewarded.done.add([this](auto&) { note("done"); });
  kidoz.rewarded.closed.add([this](auto&) { note("closed"); });
  kidoz.loadRewarded();
  frame();
  kidoz.showRewarded();
  run(21);
  EXPECT_EQ(takeNotes(), (Notes{"ready", "done", "closed"}));

  auto& video = SuperAwesome::current().video();
  // A note is the placement and the event's number, so "7:1" is event 1 of placement 7.
  video.setCallback(
      [this](int placement, SuperAwesome::Event event) { note(std::to_string(placement) + ":" + std::to_string(static_cast<int>(event))); });
  video.load(7);
  EXPECT_EQ(nextFrame(), Notes{"7:1"});
  // The cast to a reference throws if another implementation is in use.
  auto& scripted = dynamic_cast<SimulatedSuperAwesome&>(SuperAwesome::current());
  scripted.script = AdScript::Completed;
  video.load(7);
  frame();
  EXPECT_TRUE(video.hasAd(7));
  EXPECT_FALSE(video.hasAd(8));
  video.play(7);
  run(21);
  // Event 0 is from the load, whose notes were not taken before; the other three are from playing.
  EXPECT_EQ(takeNotes(), (Notes{"7:0", "7:4", "7:7", "7:8"}));
}

TEST_F(SdkTest, AnalyticsKeepTheLastThousandCalls) {
  auto& firebase = Firebase::use<SimulatedFirebase>();
  Firebase::current().logEvent("ad_finished", Json::object().set("z", "text").set("a", std::int64_t{3}).set("value", 0.5));
  EXPECT_EQ(firebase.takeCalls(), Notes{R"(logEvent("ad_finished", {"z":"text","a":3,"value":0.5}))"});
  // The first call passes false and the other 1000 pass true, so a true at the front shows that
  // the oldest was dropped.
  for (int i = 0; i < 1001; ++i) Firebase::current().setCollectionEnabled(i > 0);
  EXPECT_EQ(firebase.calls().size(), 1000u);
  EXPECT_EQ(firebase.calls().front(), "setCollectionEnabled(true)");
  auto& singular = Singular::use<SimulatedSingular>();
  singular.start("key", "secret");
  // The second argument is left out of the record.
  EXPECT_EQ(singular.takeCalls(), Notes{R"(start("key"))"});
}

TEST_F(SdkTest, ServicesAnswerInALaterFrame) {
  auto& platformAnalytics = PlatformAnalytics::use<SimulatedPlatformAnalytics>();
  platformAnalytics.consentError = "no consents";
  // The routine runs on by itself, although the returned Async is not kept.
  startServices();
  EXPECT_TRUE(notes.empty());
  run(0.1);
  EXPECT_EQ(takeNotes(), (Notes{"started", "no consents", "available"}));

  AdQuality::current().init("key", {.userId = "me", .failed = [this](int, const std::string&) { note("failed"); }});
  EXPECT_EQ(nextFrame(), Notes{"failed"});
}

TEST_F(SdkTest, AReplacedLibraryIsSilent) {
  auto& old = Kidoz::use<SimulatedKidoz>();
  old.loadInterstitial();
  // The load is still unanswered at this point, and old must not be used from here on.
  Kidoz::use<SimulatedKidoz>();
  frame();  // the sanitizer reports a callback of the library that is gone
}

TEST_F(SdkTest, SelfTestsFindTheLinkedLibrariesByName) {
  registerSdks();
  for (auto* name :
       {"KidozSDK.Kidoz", "tv.superawesome.sdk.publisher.AwesomeAds", "ISAdQualityConfig", "SingularSDK", "Firebase.Analytics.FirebaseAnalytics"})
    EXPECT_TRUE(Types::find(name)) << name;
}
