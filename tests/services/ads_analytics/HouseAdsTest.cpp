/*
 * Checks the front to the publisher's own advertisement library on two levels. One fixture puts a
 * recorder in place of the device's Java bridge, so a test scripts the answers and compares the
 * exact calls. The other runs the chain from a fetched configuration through the ad manager to a
 * simulated library, and mostly looks at what the caller of a show is told. In both, the bridge is
 * in place before the front is created.
 */
#include "services/ads_analytics/AdHosting.h"
#include "services/ads_analytics/networks/KivoAds.h"

#include "engine/java/DeviceLibraries.h"
#include "engine/java/HouseAds.h"
#include "engine/java/RecordingJava.h"
#include "engine/platform/Settings.h"
#include "engine/testkit/GameTest.h"
#include "framework/Zelkaro.h"
#include "framework/saving/FileWrapper.h"
#include "services/ads_analytics/AdServices.h"
#include "services/ads_analytics/PanelAdController.h"
#include "services/ads_analytics/networks/KivoAdsWrapper.h"
#include "services/ads_analytics/networks/SoomlaWrapper.h"

namespace nibbets {

using Texts = std::vector<std::string>;

// `KivoAds` in front of a simulated device that notes each call.
class HouseAdsFrontTest : public GameTest {
 protected:
  // The device owns the recorder, so `java` is good only until `device->bridge` is replaced.
  HouseAdsFrontTest() {
    settings().playerActivityClass = "Player";
    settings().houseAdsClass = "Ads";
    auto made = std::make_unique<RecordingJava>();
    java = made.get();
    java->script("Player.currentActivity", java->object("Activity"));
    java->script("Activity.getApplicationContext", java->object("Context"));
    java->script("Ads.getInstance", java->object("Ads"));
    device->bridge = std::move(made);
    front = SceneObject::create("Zelkaro")->add<KivoAds>();
  }
  // Empties the list after the start, so that a test sees only the calls it causes itself.
  void begin() {
    front->InitNativeBridge();
    front->Init();
    java->calls.clear();
  }
  RecordingJava* java = nullptr;
  Ref<KivoAds> front;
};

TEST_F(HouseAdsFrontTest, TheLibraryIsToldWhomToCallForWhat) {
  front->SetVastUrl("too early");
  EXPECT_TRUE(java->calls.empty());
  front->InitNativeBridge();
  const auto calls = java->takeCalls();
  ASSERT_EQ(calls.size(), 10u);
  EXPECT_EQ(calls[1], "Ads.getInstance(<Activity>)");
  EXPECT_EQ(calls[2],
            "Ads.setStaticEvents(\"Zelkaro\", \"OnInterstitialLoadedCallback\", \"OnInterstitialOpenedCallback\", \"OnInterstitialClickedCallback\", "
            "\"OnInterstitialClosedCallback\", \"OnInterstitialNoFillCallback\", \"OnInterstitialErrorCallback\", \"OnInterstitialCachedCallback\")");
  EXPECT_EQ(calls[6],
            "Ads.setPanelEvents(\"Zelkaro\", \"OnPanelLoadedCallback\", \"OnPanelShowCallback\", \"OnPanelClickCallback\", "
            "\"OnPanelNoFillCallback\", \"OnPanelErrorCallback\")");
  EXPECT_EQ(calls[8], "Ads.setConversionModelUpdate(\"Zelkaro\", \"OnConversionModelUpdateCallback\")");
  front->SetVastUrl("in time");
  EXPECT_EQ(java->takeCalls(), Texts{"Ads.setVastUrl(\"in time\")"});
}

TEST_F(HouseAdsFrontTest, EachThingIsAskedForInItsOwnWay) {
  begin();
  // AdServices keeps the offset until ShowPanel hands it over as an object. TrackInstall leaves no
  // entry, so four requests make three calls.
  AdServices::SetPanelAdOffset({10, -20});
  front->ShowCachedPlayable();
  front->ShowPanel(true);
  front->InterstitialVideoDuration(7);
  front->TrackInstall();
  EXPECT_EQ(java->takeCalls(),
            (Texts{"Ads.showCachedPlayable(<Context>)", "Ads.showPanel(<Activity>, <Context>, true, <com.zelkaro.ads.models.AdOffset x=10 y=-20>)",
                   "Ads.interstitialVideoDuration(7)"}));
}

TEST_F(HouseAdsFrontTest, RequestsBeforeTheStartAreLostAndFiltersWait) {
  front->InitNativeBridge();
  java->calls.clear();
  front->LoadInterstitial();
  KivoAds::AddFilter("cats");
  const auto filters = KivoAds::GetFilters();
  EXPECT_TRUE(java->calls.empty());
  // Scripted before Init, because the waiting GetFilters is asked there. The second Init must add
  // nothing to the list.
  java->script("Ads.getFilters", Texts{"cats"});
  front->Init();
  front->Init();
  EXPECT_EQ(java->takeCalls(), (Texts{"Ads.init(<Context>)", "Ads.addFilter(\"cats\")", "Ads.getFilters()"}));
  ASSERT_TRUE(filters.isDone());
  EXPECT_EQ(*filters.value(), Texts{"cats"});
}

TEST_F(HouseAdsFrontTest, OnlyAReadableConversionModelIsOne) {
  begin();
  // An empty text, a cut-off object, and valid JSON that is a list or a number must all give no
  // model.
  for (auto* damaged : {"", "{\"name\":", "[]", "7"}) {
    java->script("Ads.getConversionModelJson", damaged);
    EXPECT_FALSE(front->GetConversionModel()) << damaged;
  }
  java->script("Ads.getConversionModelJson", R"({"name":"n","levels":[{"keyword":"k","link":"l"}]})");
  ASSERT_TRUE(front->GetConversionModel());
  EXPECT_EQ(front->GetConversionModel()->levels.at(0).link, "l");
}

TEST_F(HouseAdsFrontTest, WithoutTheLibraryNothingWaits) {
  device->bridge = std::make_unique<JavaBridge>();
  front->InitNativeBridge();
  front->Init();
  front->LoadInterstitial();
  front->ShowPanel(true);
  // No frame passes before value() is read, so both questions must already have their empty
  // answers. One warning has to do for all the requests above.
  EXPECT_TRUE(KivoAds::GetFilters().value()->empty());
  EXPECT_EQ(*KivoAds::GetTargetAdCampaign().value(), "");
  EXPECT_EQ(logged(LogType::Warning, "no library of own advertisements"), 1);
}

TEST_F(HouseAdsFrontTest, TheFirstFrontStays) {
  const auto second = SceneObject::create("another");
  second->add<KivoAds>();
  frame();
  // A frame later the whole second object is gone, not only its component.
  EXPECT_FALSE(second);
  EXPECT_EQ(KivoAds::instance.get(), front.get());
}

// The publisher's own advertisements behind the real ad manager.
class HouseAdsNetworkTest : public GameTest {
 protected:
  // Starts a game whose configuration holds one advertisement of this type at this place. The web
  // answer and the services are prepared before the Zelkaro component is added. The script becomes
  // Completed here, so a test sets another one after start, while `caches` is left alone and may
  // be set before.
  void start(const std::string& type, const std::string& keyword = "reward_coins") {
    settings().playerActivityClass = "Player";
    settings().houseAdsClass = "Ads";
    settings().configurationMirrors = {"https://one.example/"};
    device->bridge = makeDeviceLibraries();
    library().script = AdScript::Completed;
    library().seconds = 3;
    web->answer("GET", "https://one.example/*",
                {200, R"({"info":{"title":"t"},"ad_networks":[{"ad_network_id":17,"title":"N","settings":{"enabled":true}}],
                  "ads":[{"keyword":")" +
                          keyword + R"(","ad":[{"ad_network_id":17,"key":"k","enabled":true,"type":")" + type + R"("}]}],
                  "settings":{"ads_enabled":true,"rewarded_ads_enabled":true,"interstitial_ads_enabled":true}})"});
    KivoAdsWrapper::RegisterAdService();
    AdHosting::Register();
    SoomlaWrapper::Init();
    SceneObject::create("files")->add<FileWrapper>();
    const auto host = SceneObject::create("Zelkaro");
    host->add<KivoAds>();
    host->add<Zelkaro>();
    run(1);
  }
  static HouseAds& library() { return HouseAds::current(); }
  // Returns all that the caller was told, or "refused" if no show began. Twelve seconds leave room
  // for the three of the advertisement and for a late second answer: told twice, the result would
  // be "seen seen ", and told nothing, it would be empty.
  std::string watch() {
    if (!AdServices::ShowAd(AdLocation::KEYWORD_REWARD_COINS, [this](bool seen) { note(seen ? "seen" : "not seen"); })) return "refused";
    run(12);
    std::string answers;
    for (auto& answer : takeNotes()) answers += answer + " ";
    return answers;
  }
};

TEST_F(HouseAdsNetworkTest, EveryShowIsAnsweredOnce) {
  start("video");
  // One game runs all four, so each show must also leave the manager ready for the next. A library
  // that reports nothing still counts as seen.
  const std::pair<AdScript, const char*> scripts[] = {
      {AdScript::Completed, "seen "}, {AdScript::Aborted, "not seen "}, {AdScript::Refused, "not seen "}, {AdScript::Silent, "seen "}};
  for (auto& [script, answer] : scripts) {
    library().script = script;
    EXPECT_EQ(watch(), answer) << static_cast<int>(script);
  }
}

TEST_F(HouseAdsNetworkTest, AnInterstitialIsSeenAsSoonAsItOpens) {
  start("interstitial");
  // The same script gives "not seen" for a video.
  library().script = AdScript::Aborted;
  EXPECT_EQ(watch(), "seen ");
}

TEST_F(HouseAdsNetworkTest, WhatTheDeviceHoldsIsShownWithoutALoad) {
  library().caches = true;
  start("playable");
  EXPECT_EQ(watch(), "seen ");
  // The advertisement loses its loaded state, yet it can be shown again because the device still
  // holds it.
  AdServices::unique_ads->front()->SetEmpty();
  EXPECT_EQ(watch(), "seen ");
}

TEST_F(HouseAdsNetworkTest, ThePanelComesAsSoonAsThereIsOneAndStopsNothing) {
  KivoAds::OnPanelShow.add([this](auto&) { note("panel"); });
  const auto screen = SceneObject::create("screen")->add<PanelAdController>();
  frame();
  // The controller exists before the services do, so it has to wait rather than give up.
  EXPECT_EQ(screen->state, PanelAdController::STATE_WAITING);
  start("panel", "start_panel");
  run(3);
  EXPECT_EQ(screen->state, PanelAdController::STATE_SHOWING);
  // The panel leaves the manager enabled, whereas a video puts it into STATE_SHOWING_AD. The
  // single note at the end means that the panel did not come back after Hide.
  EXPECT_EQ(AdServices::state(), AdServices::STATE_ENABLED);
  screen->Hide();
  run(3);
  EXPECT_EQ(takeNotes(), Texts{"panel"});
}

TEST_F(HouseAdsNetworkTest, TheErrorOfALoadEndsNoShow) {
  start("video");
  ASSERT_TRUE(AdServices::ShowAd(AdLocation::KEYWORD_REWARD_COINS, [this](bool seen) { note(seen ? "seen" : "not seen"); }));
  // Both errors arrive while the video runs. They may neither change the state nor answer the
  // caller, whose one answer comes with the real end.
  KivoAds::OnPlayableError({KivoAdsEvent::PLAYABLE_ERROR, "no network"});
  KivoAds::OnRewardedVideoError({KivoAdsEvent::REWARDED_VIDEO_ERROR, "TIMEOUT_ERROR"});
  EXPECT_EQ(AdServices::state(), AdServices::STATE_SHOWING_AD);
  run(12);
  EXPECT_EQ(takeNotes(), Texts{"seen"});
}

}  // namespace nibbets
