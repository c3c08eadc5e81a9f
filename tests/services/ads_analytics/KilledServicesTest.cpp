/*
 * Plays several sittings of one game, with a kill between them, and checks that the analytics
 * services hear of each single event exactly once and meet the same player again. The saved data
 * carries over from one sitting to the next, while the surroundings set up the device and the web
 * answers. By delaying those answers a test can end a sitting before any service listens, and then
 * look for the missing reports in the next one.
 */
#include "engine/java/DeviceLibraries.h"
#include "engine/sdk/firebase/SimulatedFirebase.h"
#include "framework/analytics/AnalyticsHelper.h"
#include "services/ads_analytics/AdLocation.h"
#include "services/ads_analytics/analytics/AdsPerMinuteTracker.h"
#include "services/ads_analytics/analytics/AnalyticsWrapper.h"
#include "services/ads_analytics/pulse/KivoPulseUser.h"
#include "tests/game/house/Sittings.h"

using namespace nibbets;

// What analytics services hear of a game that the device kills and the player starts again.
class KilledServicesTest : public Sittings {
 protected:
  KilledServicesTest() {
    // Captures `this`, so the delay is taken from `silence` when this runs. A test therefore sets
    // `silence` before it begins a sitting. The events carry a share of 1.1 because an event is
    // sent only if its share is greater than the player's saved percentage, which is at most 1.
    surroundings = [this] {
      game().device->bridge = makeDeviceLibraries();
      settings().configurationMirrors = {"https://one.example/"};
      settings().pulse = "https://pulse.example";
      game().web->answer(
          "GET", "https://one.example/*",
          {.body = R"({"info":{"title":"t"},"ads":[],"ad_networks":[],"settings":{"ga_disabled_countries":"none"}})", .delay = silence});
      game().web->answer("GET", "https://pulse.example/*",
                         {.body = R"({"trackingEndpoint":"https://events.example/","defaultEventsEnabled":true,"maxSessionLength":1000,
                           "defaultEvents":[{"ev":"app_open","en":true,"mts":-1,"mp":-1,"p":1.1},{"ev":"first_open","en":true,"mts":-1,"mp":-1,"p":1.1}]})",
                          .delay = silence});
      game().web->answer("POST", "https://events.example/", {200, "ok"});
    };
  }
  void play(const std::function<void()>& change = {}) { begin("House", change); }
  // The player's number in the first report to the pulse service, and the saved percentage that decides which events are sent.
  std::string firstHeardOf() {
    std::string user;
    // Stops at the first report, or after ten seconds with `user` still empty. The percentage is
    // joined on, so that one comparison covers both saved values.
    game().runUntil(
        [&] {
          for (auto& request : game().web->requests)
            if (request.method == "POST") user = Json::parse(request.body)["records"][0]["value"]["uid"].text();
          return !user.empty();
        },
        10);
    return user + " " + SavedData::GetString(KivoPulseUser::PERCENTAGE_KEY);
  }
  // Adds how often each of these events was reported since the last call.
  static void count(std::map<std::string, int>& reports) {
    // Compares only the beginning of each call, so the parameters after the name do not matter.
    for (auto& call : dynamic_cast<SimulatedFirebase&>(Firebase::current()).takeCalls())
      for (auto& [name, times] : reports) times += call.starts_with("logEvent(\"" + name);
  }
  double silence = 0;  // seconds until the services answer
};

TEST_F(KilledServicesTest, ThePulseServiceMeetsTheSamePlayerAgain) {
  play();
  const auto user = firstHeardOf();
  EXPECT_GT(user.size(), 5u);
  kill();
  play();
  EXPECT_EQ(firstHeardOf(), user);
}

TEST_F(KilledServicesTest, WhatIsDueOnceIsToldOnceAlsoIfTheGameEndsBeforeAServiceListens) {
  // With no delay the first sitting reports everything and the second must add nothing. With 100
  // seconds the first reports nothing within its five, and the second has to catch up. Both ways
  // the sum over the two sittings is 1.
  for (const double wait : {0, 100}) {
    std::map<std::string, int> reports{{"ads_in_60_mins", 0}, {"in_60_mins_collected_free_reward", 0}, {"minigames_playtime_after_golf", 0}};
    silence = wait;
    play([] {
      // Two seconds short of an hour, so the five seconds below cross the 60 minute mark.
      SavedData::total_play_time = 3598;
      SavedData::DeleteKey("tracked in_60_mins_collected_free_reward");
      SavedData::SetString(AdsPerMinuteTracker::ADS_OVER_TIME_SAVEDATA_KEY, "1|30|0|0|0");
      SavedData::SetInt(AnalyticsWrapper::MINIGAMES_PLAYTIME_TIME_KEY, 1800);
      SavedData::SetInt(AnalyticsWrapper::MINIGAMES_PLAYTIME_STATE_KEY, 1);
      SavedData::SetString(AnalyticsWrapper::MINIGAMES_PLAYTIME_MINIGAME_KEY, "Golf");
    });
    game().run(5);
    count(reports);
    for (auto& [name, times] : reports) EXPECT_EQ(times, wait > 0 ? 0 : 1) << name;
    kill();
    silence = 0;
    play();
    game().run(3);
    count(reports);
    kill();
    for (auto& [name, times] : reports) EXPECT_EQ(times, 1) << name << " after " << wait;
  }
}

TEST_F(KilledServicesTest, ANewPlayerIsToldOfOnceHoweverManyGamesEndBeforeAServiceListens) {
  isFirst = false;
  std::map<std::string, int> reports{{"first_time_start_scene", 0}};
  int firstOpens = 0;
  // Both sums run over all four sittings and have to read 0, 0, 1, 1.
  for (const double wait : {100, 100, 0, 0}) {
    silence = wait;
    begin("_StartScene");
    game().run(3);
    count(reports);
    for (auto& request : game().web->requests) firstOpens += request.body.find("\"first_open\"") != std::string::npos;
    EXPECT_EQ(reports["first_time_start_scene"], wait > 0 ? 0 : 1);
    EXPECT_EQ(firstOpens, wait > 0 ? 0 : 1);
    kill();
  }
}

TEST_F(KilledServicesTest, TheTenthAdvertisementIsTheTenthOnce) {
  std::map<std::string, int> reports{{"ad_finished_10", 0}};
  for (int sitting = 0; sitting < 2; ++sitting) {
    play([&] {
      // Only the first sitting sets the count. It goes from 9 to 10 there and from 10 to 11 in the
      // second, which must not report the tenth again.
      if (sitting == 0) SavedData::SetInt(AnalyticsHelper::TOTAL_ADS_SHOWED_SAVE_KEY, 9);
    });
    game().run(3);
    const AdLocation place{AdLocation::KEYWORD_REWARD_COINS};
    AnalyticsHelper::IncreaseAdImpressionCounter();
    AnalyticsHelper::TrackAdImpressions("N", "show", place.keyword.keyword, "video", nullptr, AnalyticsHelper::ALL_TRACKERS);
    count(reports);
    kill();
  }
  EXPECT_EQ(reports["ad_finished_10"], 1);
}

TEST_F(KilledServicesTest, ANewPlayersAdvertisementsAreCountedFromTheFirstMomentOn) {
  isFirst = false;
  begin("_StartScene");
  // Killed without a single frame run by the test, so what marks the player as new must be saved
  // by then.
  kill();
  begin("_StartScene");
  EXPECT_TRUE(AdsPerMinuteTracker::IsEnabled());
}
