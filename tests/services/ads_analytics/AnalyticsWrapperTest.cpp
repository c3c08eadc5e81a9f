/*
 * Checks which events the analytics send to a simulated Firebase as the player's total play time
 * grows. The fixture starts the services once, and each test then sets the play time directly and
 * runs a frame, so hours pass in a few steps. Destroying the hub and beginning again stands for
 * closing and reopening the game, with saved data as the link between sessions. Most tests are
 * about reporting a mark exactly once, even across a long frame, a restart or damaged notes.
 */
#include "services/ads_analytics/AdHosting.h"
#include "services/ads_analytics/analytics/AnalyticsWrapper.h"

#include "engine/platform/Settings.h"
#include "engine/sdk/firebase/SimulatedFirebase.h"
#include "engine/testkit/GameTest.h"
#include "framework/Zelkaro.h"
#include "framework/analytics/FirebaseWrapper.h"
#include "framework/saving/FileWrapper.h"
#include "framework/saving/SavedData.h"
#include "services/ads_analytics/AdServices.h"
#include "services/ads_analytics/analytics/ABTestingWrapper.h"
#include "services/ads_analytics/analytics/AdsOverTimeTracker.h"
#include "services/ads_analytics/networks/SoomlaWrapper.h"

namespace nibbets {

using Texts = std::vector<std::string>;

// The constructor brings the services up with no advertisements and no networks, so the events
// seen come from play time alone.
class AnalyticsWrapperTest : public GameTest {
 protected:
  AnalyticsWrapperTest() {
    settings().configurationMirrors = {"https://one.example/"};
    web->answer("GET", "https://one.example/*",
                {200, R"({"info":{"title":"t"},"ads":[],"ad_networks":[],"settings":{"ga_disabled_countries":"none"}})"});
    SavedData::Init();
    SavedData::Save();  // an old player, whose advertisements were counted by no other service
    AdHosting::Register();
    SoomlaWrapper::Init();
    SceneObject::create("files")->add<FileWrapper>();
    SceneObject::create("host")->add<Zelkaro>();
    SceneObject::create("analytics")->add<FirebaseWrapper>();
    run(2);
    *AnalyticsWrapper::minigames = {{"PetsRacing", "racing time"}, {"Golf", "golf time"}};
    // Forgets the calls made while starting up, so that tests can compare the complete list.
    service.takeCalls();
  }
  // The play time is set before the hub is created, so the hub starts from this value and does not
  // see it as a jump.
  void begin(double playTime) {
    SavedData::total_play_time = playTime;
    hub = SceneObject::create("hub")->add<AnalyticsWrapper>();
    frame();
  }
  // Advances the play time to this second, as one long frame would.
  void playUntil(double seconds) {
    SavedData::total_play_time = seconds;
    frame();
  }
  // As a member initializer this runs before the constructor body, so the simulated service is in
  // place before anything there can use Firebase.
  SimulatedFirebase& service = Firebase::use<SimulatedFirebase>();
  Ref<AnalyticsWrapper> hub;
};

TEST_F(AnalyticsWrapperTest, TheFirstHourEndsOnceHoweverLongItsLastFrame) {
  begin(3500);
  playUntil(3599);
  EXPECT_TRUE(service.calls().empty());
  SavedData::SetInt("Free_Reward_Collected", 1);
  // One frame jumps across 3600 and must still report the end of the hour. The next frame, and a
  // new hub at 3902, must stay silent.
  playUntil(3900);
  playUntil(3901);
  EXPECT_EQ(service.takeCalls(), Texts{"logEvent(\"in_60_mins_collected_free_reward\", {\"name\":\"yes\"})"});
  destroyNow(hub->object);
  begin(3902);
  playUntil(3903);
  EXPECT_TRUE(service.calls().empty());
}

// Play time is saved in whole seconds, so a saved 3600 may stand for a moment just before the end of the hour or just after it.
TEST_F(AnalyticsWrapperTest, TheFirstHourEndsOnceHoweverCloseToItTheGameIsKilled) {
  for (const double killedAt : {3599.4, 3599.6, 3599.99}) {
    // Saved data lasts from one round to the next, so the mark of the previous round is removed
    // first.
    SavedData::DeleteKey("tracked in_60_mins_collected_free_reward");
    SavedData::total_play_time = killedAt;
    std::size_t told = 0;
    // Four short sessions, two seconds in all, each starting from what the last one saved. The
    // reports are added up over all of them, so both a missing and a repeated one are noticed.
    for (const double seconds : {0.3, 0.7, 0.3, 0.7}) {
      SavedData::Save();
      SavedData::Init();
      begin(*SavedData::total_play_time);
      run(seconds);
      told += service.takeCalls().size();
      destroyNow(hub->object);
    }
    EXPECT_EQ(told, 1u) << killedAt;
  }
}

TEST_F(AnalyticsWrapperTest, HalfAnHourAfterTheLastNewMinigameItIsToldWhatWasPlayed) {
  begin(100);
  SavedData::SetInt("golf time", 500);
  hub->MinigameUnlocked("Golf");
  playUntil(1000);
  hub->MinigameUnlocked("PetsRacing");
  // A newly unlocked minigame restarts the counting, so the 500 seconds from before are gone. It
  // also puts off the report that was due after Golf.
  EXPECT_EQ(SavedData::GetInt("golf time"), 0);
  SavedData::SetInt("golf time", 60);
  destroyNow(hub->object);  // the game is closed and started again later
  begin(2000);
  // The half hour runs from the unlocking at 1000, so the report is due at 1000 + 1800 = 2800,
  // although the game was restarted in between.
  playUntil(2799);
  EXPECT_TRUE(service.calls().empty());
  playUntil(2801);
  playUntil(9000);
  // Just the first call is compared, as the jump to 9000 also passes the end of the first hour,
  // which has an event of its own.
  EXPECT_EQ(service.takeCalls().front(), "logEvent(\"minigames_playtime_after_pets_racing\", {\"golf_playtime\":60})");
  hub->MinigameUnlocked("Golf");
  // Exactly 9000 + 1800, so reaching the mark is enough. Nothing was played since, and games
  // without play time are left out.
  playUntil(10800);
  EXPECT_EQ(service.takeCalls(), Texts{"logEvent(\"minigames_playtime_after_golf\", {})"});
}

TEST_F(AnalyticsWrapperTest, AdvertisementsAreCountedEveryFiveMinutes) {
  AdServices::shown->total = 2;
  SavedData::SetInt("AdsWatched", 10);
  begin(12 * 60);
  // Three more than at the start, so 10 becomes 13. The two shown before the hub began are not
  // added.
  AdServices::shown->total = 5;
  playUntil(14.9 * 60);
  EXPECT_EQ(SavedData::GetInt("AdsWatched"), 10);
  // The count is saved at multiples of five minutes of play time: starting at 12 it happens at 15,
  // not at 17.
  playUntil(15 * 60);
  EXPECT_EQ(SavedData::GetInt("AdsWatched"), 13);
}

TEST_F(AnalyticsWrapperTest, DamagedNotesCountAsNone) {
  // Empty, out of range, negative, not a number, and too large for a 32-bit int.
  for (auto* damaged : {"", "7", "-1", "noise", "99999999999"}) {
    SavedData::SetString(AnalyticsWrapper::MINIGAMES_PLAYTIME_STATE_KEY, damaged);
    SavedData::SetString(AnalyticsWrapper::MINIGAMES_PLAYTIME_TIME_KEY, damaged);
    SavedData::SetString("AdsWatched", damaged);
    begin(100);
    // Long enough for a wrongly read unlocking to be reported after its 1800 seconds, but short of
    // 3600, where the first hour would send its own event.
    playUntil(3000);
    destroyNow(hub->object);
  }
  EXPECT_TRUE(service.calls().empty());
}

TEST_F(AnalyticsWrapperTest, MarksOfThePlayTimeAreReportedOnceEach) {
  SavedData::total_play_time = 125 * 60;
  // The last reported mark in minutes, then the interstitial and the rewarded advertisements. The
  // one watched below turns the final 1 into 2.
  SavedData::SetString(AdsOverTimeTracker::ADS_OVER_TIME_SAVEDATA_KEY, "30|4|1");
  AdsOverTimeTracker::TrackRewardAdWatched();
  // More updates than the two due reports need, so a repeated report would show up.
  for (int i = 0; i < 5; ++i) AdsOverTimeTracker::Update();
  EXPECT_EQ(service.takeCalls(), (Texts{"logEvent(\"ads_in_60_mins\", {\"interstitial_ads\":4,\"rewarded_ads\":2})",
                                        "logEvent(\"ads_in_120_mins\", {\"interstitial_ads\":4,\"rewarded_ads\":2})"}));
  EXPECT_EQ(SavedData::GetString(AdsOverTimeTracker::ADS_OVER_TIME_SAVEDATA_KEY), "120|4|2");
}

TEST_F(AnalyticsWrapperTest, ADamagedCountIsNeitherReportedNorOverwritten) {
  SavedData::total_play_time = 125 * 60;
  // The third number is missing. Neither the counting nor the update may write over the text or
  // send anything built from it.
  SavedData::SetString(AdsOverTimeTracker::ADS_OVER_TIME_SAVEDATA_KEY, "30|4");
  AdsOverTimeTracker::TrackInterstitialAdWatched();
  AdsOverTimeTracker::Update();
  EXPECT_TRUE(service.calls().empty());
  EXPECT_EQ(SavedData::GetString(AdsOverTimeTracker::ADS_OVER_TIME_SAVEDATA_KEY), "30|4");
}

TEST_F(AnalyticsWrapperTest, TheGameHasNoVariantWhateverTestersNote) {
  // The note is stored as "3|1", yet asking for a variant still fails and sets the test number to
  // -1.
  ABTestingWrapper::Debug_SetData(3, 1);
  int test = 0, variant = 0;
  EXPECT_FALSE(ABTestingWrapper::TryGetABTestData(test, variant));
  EXPECT_EQ(test, -1);
  EXPECT_EQ(SavedData::GetString(ABTestingWrapper::AB_TEST_INFO_SAVEDATA_KEY), "3|1");
}

}  // namespace nibbets
