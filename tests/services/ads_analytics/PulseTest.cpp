/*
 * Checks the pulse service's client from the moment events are tracked to the requests that leave
 * the game. Events tracked before the configuration arrives are kept, and the configuration then
 * decides which are sent, how often and to which players. The fixture answers the configuration
 * request with a text built by each test and reads the posted records back. A test that calls
 * begin with a delay has to run past that delay itself.
 */
#include "engine/platform/Settings.h"
#include "engine/testkit/GameTest.h"
#include "framework/device/KivoTools.h"
#include "framework/saving/FileWrapper.h"
#include "framework/saving/SavedData.h"
#include "services/ads_analytics/BasePackageConnector.h"
#include "services/ads_analytics/analytics/FPSTrackerListener.h"
#include "services/ads_analytics/pulse/KivoPulse.h"
#include "services/ads_analytics/pulse/KivoPulseUser.h"
#include "services/ads_analytics/pulse/KivoPulseWrapper.h"
#include "tools/qa/services/KivoPulseTabController.h"

namespace nibbets {

class PulseTest : public GameTest {
 protected:
  PulseTest() {
    settings().pulse = "https://pulse.example";
    web->answer("POST", "https://events.example/", {200, "ok"});
    SceneObject::create("files")->add<FileWrapper>();
    SavedData::Init();
    // A fixed share, so that the limits in the tests fall on a known side of it.
    SavedData::SetDouble(KivoPulseUser::PERCENTAGE_KEY, 0.3);
    KivoPulseWrapper::Register();
    BasePackageConnector::Register();
  }
  // An event without any restrictions except those in `limits`.
  static std::string event(const std::string& name, const std::string& limits = "") {
    // The limits come last, so with "mts":1 the key stands twice in the object and the tests rely
    // on the later value. Without limits, -1 means no restriction and a share of 1 lies above the
    // player's 0.3.
    return R"({"ev":")" + name + R"(","en":true,"mts":-1,"mp":-1,"p":1)" + (limits.empty() ? "" : "," + limits) + "}";
  }
  // Sets the answer before the client is created, because the client asks for it on its own. Only
  // without a delay does this also run on until the kept events have been sent.
  void begin(const std::string& defaultEvents, const std::string& customEvents = "", const std::string& more = "", double delay = 0) {
    web->answer("GET", "https://pulse.example/api/v1/config*",
                {.body = R"({"country":"AT","trackingEndpoint":"https://events.example/","defaultEventsEnabled":true,"customEventsEnabled":true,
                  "maxSessionLength":100000,"platformId":2,"timestamp":1000000,"value_schema":"S")" +
                         more + ",\"defaultEvents\":[" + defaultEvents + "],\"customEvents\":[" + customEvents + "]}",
                 .delay = delay});
    client = SceneObject::create("client")->add<KivoPulseWrapper>();
    frame();
    KivoTools::onReceivedInstallReferer(InstallRefererData());
    if (delay == 0) run(0.5);
  }
  // The events of the last request.
  std::vector<Json> sent() const {
    // Looks at the last request alone, so the list is empty if that was the question for the
    // configuration and not a report.
    std::vector<Json> events;
    if (web->requests.empty() || web->requests.back().method != "POST") return events;
    const auto body = Json::parse(web->requests.back().body);
    for (auto& record : body["records"].items()) events.push_back(record["value"]);
    return events;
  }
  std::size_t posts() const {
    return static_cast<std::size_t>(
        std::count_if(web->requests.begin(), web->requests.end(), [](auto& request) { return request.method == "POST"; }));
  }
  // Returns the result code, or -1 if the callback was not called before TrackEvent returned. The
  // answer therefore has to come at once and not with a later frame.
  int track(const std::string& name) {
    int answer = -1;
    KivoPulse::TrackEvent(name, "category", "action", "label", 2.5, [&](int result) { answer = result; });
    return answer;
  }
  Ref<KivoPulseWrapper> client;
};

TEST_F(PulseTest, WhatHappensEarlyLeavesInOneRequest) {
  // No client exists yet, so both events have to be kept. They leave together with app_open, in
  // the order in which they happened.
  KivoPulse::TrackEvent("Pets", "She said \"hi\"\n", "", "🐱", 1.5);
  KivoPulse::TrackPageView("house", 7);
  begin(event("page_view") + "," + event("app_open", "\"mts\":1"), event("Pets"));
  ASSERT_EQ(posts(), 1u);
  // The time starts from the service's timestamp of 1000000, hence a value that begins with 1000.
  EXPECT_TRUE(web->requests.back().body.starts_with(R"({"value_schema": "S","records": [{"value":{"t":"1000)"));
  const auto events = sent();
  ASSERT_EQ(events.size(), 3u);
  // The empty action is left out, while quotes, the line break and the emoji survive the way
  // through JSON.
  EXPECT_EQ(events[0]["ep"].dump(), R"({"c":"She said \"hi\"\n","l":"🐱","v":"1.5"})");
  EXPECT_EQ(events[1]["ep"].dump(), R"({"l":"house","t":"7"})");
  EXPECT_EQ(events[2]["ev"].text(), "app_open");
  std::string keys;
  // A value that is not text would get a "!" behind its key, so the expected line also demands
  // that every value is text.
  for (auto& [key, value] : events[2].members()) keys += key + (value.isText() ? " " : "! ");
  EXPECT_EQ(keys, "t uid sn aid av ev c p tpmaj tpmin ");
}

TEST_F(PulseTest, OnlyWhatTheServiceWantsIsSentAndTheCallerLearnsWhy) {
  begin("", event("free") + "," + event("once", "\"mts\":1") + "," + event("never", "\"mts\":0") + "," + event("off", "\"en\":false") + "," +
                event("at the edge", "\"p\":0.3") + "," + event("just inside", "\"p\":0.30001") + "," + event("short", "\"mp\":3"));
  // The share has to be greater than the player's 0.3: at 0.3 the answer is 6, at 0.30001 it is 0.
  // track passes four parameters, one more than "short" allows, which gives 9. Three cases answer
  // 0, and each makes a request of its own.
  const std::pair<const char*, int> cases[] = {{"free", 0},        {"once", 0},        {"once", 7},  {"never", 7},  {"off", 5},
                                               {"at the edge", 6}, {"just inside", 0}, {"short", 9}, {"unknown", 4}};
  for (auto& [name, result] : cases) EXPECT_EQ(track(name), result) << name;
  EXPECT_EQ(posts(), 3u);
}

TEST_F(PulseTest, AnEventThatComesTooOftenIsSilencedForTheSession) {
  begin("", event("busy"), R"(,"eventThrottlingEnabled":true,"eventThrottlingWindow":10,"eventThrottlingThreshold":3)");
  // Four events 11 seconds apart never meet in one window of 10. Three at once then reach the
  // threshold. The third is still accepted, but the event stays silenced even a minute later.
  for (int i = 0; i < 4; ++i) {
    EXPECT_EQ(track("busy"), 0);
    run(11);
  }
  EXPECT_EQ(track("busy"), 0);
  EXPECT_EQ(track("busy"), 0);
  EXPECT_EQ(track("busy"), 0);
  run(60);
  EXPECT_EQ(track("busy"), 8);
}

TEST_F(PulseTest, AnHourOfSilenceKeepsTheNewestThousandAndACrashItsPlace) {
  begin(event("crash", "\"pr\":[{\"k\":\"stacktrace_size\",\"v\":\"-5\"}]"), event("tick"), "", 3600);
  // With the crash there are 1501 events for 1000 places. The oldest 501, numbered 0 to 500, give
  // way, so the first one sent is 501 and the crash comes last.
  for (int i = 0; i < 1500; ++i) KivoPulse::TrackEvent("tick", "", "", std::to_string(i));
  expectError("Ä");
  // The message is cut after 128 characters, not bytes. The Ä is the 128th and takes two bytes in
  // UTF-8, so a cut by bytes would split it.
  Log::write(LogType::Exception, std::string(127, 'x') + "Ä and more", "stack");
  run(3601, 0.3);
  EXPECT_EQ(posts(), 1u);
  const auto events = sent();
  ASSERT_EQ(events.size(), KivoPulseWrapper::MOST_CACHED_EVENTS);
  EXPECT_EQ(events.front()["ep"]["l"].text(), "501");
  EXPECT_EQ(events.back()["ep"]["e"].text(), std::string(127, 'x') + "Ä");
}

TEST_F(PulseTest, TheInstallationKeepsItsNumbersAndDamagedOnesAreDrawnAnew) {
  const auto id = KivoPulseUser::GetUserPseudoId();
  EXPECT_EQ(KivoPulseUser::GetUserPseudoId(), id);
  EXPECT_EQ(KivoPulseUser::GetUserEventsPercentage(), 0.3);
  // Each of these is unreadable or outside the range from 0 to below 1. A new number is drawn and
  // saved, so the second reading gives the same one.
  for (auto* damaged : {"", "noise", "7", "-0.1", "NaN"}) {
    SavedData::SetString(KivoPulseUser::PERCENTAGE_KEY, damaged);
    SavedData::SetString(KivoPulseUser::PSEUDO_ID_LONG_SAVE_KEY, "12x");
    const double drawn = KivoPulseUser::GetUserEventsPercentage();
    EXPECT_TRUE(drawn >= 0 && drawn < 1) << damaged;
    EXPECT_NEAR(KivoPulseUser::GetUserEventsPercentage(), drawn, 1e-12) << damaged;
    EXPECT_EQ(KivoPulseUser::GetUserPseudoId(), KivoPulseUser::GetUserPseudoId());
  }
  // Typed values are limited to the range from 0 to 1.
  const std::pair<double, double> typed[] = {{0.5, 0.5}, {3, 1}, {-1, 0}};
  for (auto& [value, kept] : typed) EXPECT_EQ(KivoPulseUser::SetUserEventsPercentage(value), kept);
}

TEST_F(PulseTest, FrameRatesAreReportedAtTheMarksThatTheServiceNames) {
  FPSTrackerListener::Register();
  begin(event("fps", R"("pr":[{"k":"tracked_on","v":"60;300;x;120"}])"));
  // The condition never holds, so this runs for the full seven minutes and updates the tracker at
  // each check.
  runUntil(
      [] {
        FPSTrackerController::Update();
        return false;
      },
      60 * 7);
  std::string times;
  for (auto& request : web->requests)
    if (request.method == "POST") times += Json::parse(request.body)["records"][0]["value"]["ep"]["t"].text() + " ";
  // The "x" is passed over, and 120, listed after 300, brings no report at two minutes. One more
  // report follows at 360.
  EXPECT_EQ(times, "60 300 360 ");
}

TEST_F(PulseTest, WithoutAServiceNobodyIsAsked) {
  settings().pulse = "";
  begin(event("app_open"));
  EXPECT_TRUE(web->requests.empty());
}

TEST_F(PulseTest, TheTestersPageListsTheEventsOnceTheyAreKnown) {
  const auto row = SceneObject::create("row");
  row->add<UiRect>();
  const auto entry = row->add<LogEntry>();
  entry->text = row->add<Label>();
  const auto page = SceneObject::create("page");
  // Inactive until its fields are filled, because the page uses them when it is activated.
  page->setActive(false);
  const auto tab = page->add<KivoPulseTabController>();
  tab->percentageInputField = SceneObject::create("share")->add<TextInput>();
  tab->userIDText = SceneObject::create("user")->add<Label>();
  tab->eventEntry = entry;
  tab->eventContentsParent = SceneObject::create("rows")->transform;
  page->setActive(true);
  EXPECT_EQ(tab->percentageInputField->text(), "0.3");
  // The row that serves as a pattern is not counted as an entry.
  EXPECT_TRUE(LogEntry::instances->empty());
  begin(event("fps", R"("pr":[{"k":"tracked_on","v":"60"}])"), event("Pets", "\"mts\":4"));
  ASSERT_EQ(LogEntry::instances->size(), 2u);
  EXPECT_EQ(LogEntry::instances->front()->full_text,
            "fps\nEnabled: True\nMaximum times event can be tracked: infinite\nMaximum amount of additional parameters: -1\n"
            "Percentage of events tracked: 1\nCustom Parameters: \n  'tracked_on': '60'\n");
  // A typed 2 is limited to 1 before it is saved.
  tab->percentageInputField->setText("2");
  tab->SetCurrentValue();
  EXPECT_EQ(KivoPulseWrapper::UserPercentage(), 1);
  tab->OnClickUserId();
  EXPECT_EQ(tab->userIDText->text(), "User ID copied");
  destroy(page);  // closes the page before the text changes back
  run(2);
}

TEST_F(PulseTest, VersionsBecomeNumbers) {
  // The three parts are joined as thousands, so 1.2.3 gives 1 * 1000000 + 2 * 1000 + 3 = 1002003.
  // A plain number is taken as it is. Two parts, letters, and 9999.1.1, whose code would not fit
  // into an int, all give 0.
  const std::pair<const char*, int> cases[] = {{"1.2.3", 1002003}, {"2.10.0", 2010000}, {"1.2", 0}, {"2000001", 2000001},
                                               {"a.b.c", 0},       {"9999.1.1", 0},     {"", 0}};
  for (auto& [version, code] : cases) EXPECT_EQ(KivoPulseWrapper::GetVersionCode(version), code) << version;
}

}  // namespace nibbets
