/*
 * Operates the debug console much as a tester does and compares its labels with the saved data,
 * timers and advertisement state behind them. The fixture starts in `_StartScene`; a test opens a
 * tab, taps or types by object name, and reads the labels back. The helpers run a few frames after
 * each action because the console reacts over time, and slower effects such as a restart or a
 * scene change are awaited with a limit. Some tests call the console's objects directly where a
 * tap could not produce the situation.
 */
#include <algorithm>

#include "engine/core/Tasks.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Canvas.h"
#include "framework/configuration/ABTesting.h"
#include "framework/configuration/AppConfig.h"
#include "game/backbone/RewardedAd.h"
#include "game/backbone/TimerManager.h"
#include "game/house/HouseCreatures.h"
#include "game/house/windows/ShopUI.h"
#include "services/ads_analytics/AdServices.h"
#include "tests/game/backbone/CarelessFingers.h"
#include "tests/game/backbone/PlayingTest.h"
#include "tools/qa/ActionButton.h"
#include "tools/qa/AdServiceData.h"
#include "tools/qa/ContentAB.h"
#include "tools/qa/ContentGeneral.h"
#include "tools/qa/ContentIntegrationTest.h"
#include "tools/qa/ContentSavedData.h"
#include "tools/qa/ContentStats.h"
#include "tools/qa/ContentText.h"
#include "tools/qa/DebugConsole.h"
#include "tools/qa/LogEntry.h"
#include "tools/qa/performance/PerformancePopUp.h"

using namespace nibbets;

// A tester who opens the console and taps its buttons by their names.
class ConsoleTest : public PlayingTest {
 protected:
  ConsoleTest() { play("_StartScene"); }
  void tap(const std::string& name) {
    const auto button = findObject(name);
    ASSERT_TRUE(button) << name;
    hand.tap(*button);
    run(0.1);
  }
  // The menu is unfolded only if "Button-Ads" cannot be found, as a second tap on "Tabs" might
  // fold it again. The tab's button is then clicked directly, so it need not lie within the
  // visible part of the menu. A name without a matching button changes nothing and reports
  // nothing.
  void open(const std::string& tab) {
    DebugConsole::instance->Show();
    if (!findObject("Button-Ads")) tap("Tabs");
    for (auto* button : DebugConsole::Panel()->navigation_menu->children())
      if (button->object->name == "Button-" + tab) button->object->get<Button>()->onClick();
    run(0.1);
  }
  // The tap gives the field the focus, which the typed text needs to arrive there. The frame lets
  // the field take it in.
  void type(const std::string& field, const std::string& text) {
    tap(field);
    Input::type(text);
    frame();
  }
  std::string textOf(const std::string& name) { return findObject(name)->getInChildren<Label>()->text(); }
  template <class Row>
  std::vector<std::string> rows() {
    // Takes the first label below each row, so a row with several labels is represented by that
    // one.
    std::vector<std::string> texts;
    for (auto& row : findAll<Row>()) texts.push_back(row->object->template getInChildren<Label>()->text());
    return texts;
  }
};

TEST_F(ConsoleTest, ATesterComesBackToAnEarlierDay) {
  SavedData::SetInt("stars", 7);
  open("Saved Data");
  tap("Create");
  // A snapshot needs a name, so the button stays disabled while the field is empty.
  EXPECT_FALSE(findObject("Yes")->get<Button>()->isInteractable());
  type("Name", " before the picnic ");
  tap("Yes");
  ASSERT_EQ(rows<SavedDataSnapshotEntry>().size(), 1u);
  // The blank typed at the end must have been cut off.
  EXPECT_TRUE(rows<SavedDataSnapshotEntry>().front().ends_with(" before the picnic")) << rows<SavedDataSnapshotEntry>().front();

  // Three different values tell the steps apart: 7 is in the snapshot, 1 is set after it, and 0 is
  // left by the reset. Only loading can bring back the 7.
  SavedData::SetInt("stars", 1);
  tap("Reset");
  EXPECT_EQ(textOf("Rows/Info"), "Saved data resetted");
  EXPECT_TRUE(runUntil([] { return Scenes::active() == "Zelkaro_Intro"; }, 2));
  EXPECT_EQ(SavedData::GetInt("stars"), 0);
  EXPECT_FALSE(DebugConsole::console_active());
  EXPECT_TRUE(runUntil([] { return Scenes::active() == "_StartScene"; }, 20));

  open("Saved Data");
  tap("Load");
  // Loading must both restore the value and show the console again, whereas the reset left it
  // closed.
  EXPECT_TRUE(runUntil([] { return DebugConsole::console_active() && SavedData::GetInt("stars") == 7; }, 2));
  EXPECT_TRUE(runUntil([] { return Scenes::active() == "_StartScene"; }, 20));
  open("Saved Data");
  tap("Delete");
  // Deleting asks first, so the row must still be there until the question is answered.
  EXPECT_EQ(rows<SavedDataSnapshotEntry>().size(), 1u);
  tap("Delete it/Card/Yes");
  EXPECT_TRUE(rows<SavedDataSnapshotEntry>().empty());
}

TEST_F(ConsoleTest, ACopiedRowCanBeCopiedAgainAfterALookAtAnotherTab) {
  open("Logs");
  const auto row = LogEntry::instances->back();
  row->CopyToClipboard();
  EXPECT_EQ(row->copy_button_text->text(), "Coppied!");
  open("Ads");
  // The row is hidden during these 3.5 seconds, so its label must return to "Copy" even though the
  // tab is not shown.
  run(3.5);
  EXPECT_EQ(row->copy_button_text->text(), "Copy");
}

TEST_F(ConsoleTest, TheLogFollowsNewRowsUnlessTheTesterHasScrolledUp) {
  open("Logs");
  // Thirty rows make the list long enough to be scrolled.
  for (int i = 0; i < 30; ++i) Log::info("note " + std::to_string(i));
  run(0.5);
  const auto list = find<ContentText>()->scrollRect;
  // Place 0 is the lower end, where the list must stay at the end as a row is added. At 0.5 the
  // tester is reading older rows, so the view must stay where it is, within 0.02.
  for (const float place : {0.0f, 0.5f}) {
    list->setVerticalPosition(place);
    run(0.5);
    Log::info("another note at " + std::to_string(place));
    run(0.5);
    EXPECT_NEAR(list->position().y, place, 0.02f);
  }
}

TEST_F(ConsoleTest, OneTapSkipsTheWaitForAGiftOfTheLastSession) {
  bool wasCompleted = false;
  TimerManager::Instance->AddTimer(ShopUI::freeRewardTimerKey, std::chrono::hours(1), TimerAddRule::OverrideTime, wasCompleted)->StartTimer();
  // A new manager takes the place of the old one, as in a new session, so it can know the timer
  // only from what was saved. The check below makes sure that the hour has not simply run out.
  destroyNow(Ref<SceneObject>(TimerManager::Instance->object));
  SceneObject::create("timers")->add<TimerManager>();
  EXPECT_FALSE(TimerManager::Instance->GetTimer(ShopUI::freeRewardTimerKey)->IsDone());
  open("Nibbets");
  tap("Skip free reward's wait");
  EXPECT_TRUE(TimerManager::Instance->GetTimer(ShopUI::freeRewardTimerKey)->IsDone());
}

TEST_F(ConsoleTest, AChildThatTapsTheEggButtonDoesNotKnockAtTheConsole) {
  changeTo("House");
  for (const glm::ivec2 shape : {glm::ivec2(1280, 720), {1480, 680}, {1024, 768}}) {
    Screen::setSize(shape.x, shape.y);
    run(0.5);
    const auto button = findObject("Eggs button")->get<UiRect>();
    const auto canvas = button->object->getInParents<Canvas>();
    const auto corner = canvas->toScreen(button->worldCorners()[1]), middle = Hand::pointOf(*button->object);
    // With half a side of 100, the tap lies 65 to the side and 65 up or down, about 92 from the
    // middle. That is within a circle of radius 100, but closer to the corner than an ordinary
    // tap.
    hand.tap(middle + 0.65f * (corner - middle));  // just inside the round button, near the corner of its rectangle
    run(0.5);
    EXPECT_EQ(*ActionButton::actions_couted, 0) << shape.x << " x " << shape.y;
  }
}

TEST_F(ConsoleTest, WhoeverLogsInIsToldWhatCameOfIt) {
  settings().snapshots = "https://qa.test";
  DebugConsole::AddTab("Server", Templates::get("qa/SavedDataOnlineTab"));
  open("Server");
  // Each call sets the server's next answer, fills in the form and returns the message shown. The
  // three answers cover a refusal, a body that is not JSON and a success.
  const auto answerTo = [&](const std::string& body) {
    web->answer("GET", "https://qa.test/*", {200, body});
    type("Login/User", "me");
    type("Login/Password", "secret");
    tap("Login/Log in");
    return textOf("Login/Message");
  };
  EXPECT_EQ(answerTo(R"({"status": "failed"})"), "Authentication failed.");
  // The unreadable answer also logs an error, which is announced beforehand so that it does not
  // count against the test.
  expectError("The answer to the login cannot be read");
  EXPECT_EQ(answerTo("<html>Try again later</html>"), "Failed communicating with server.");
  EXPECT_EQ(answerTo(R"({"status": "success", "SID": "1"})"), "Authenticated successfully.");
}

TEST_F(ConsoleTest, SnapshotsAreSorted) {
  for (const char* name : {"b", "c", "a"}) {
    GameSnapshotController::CreateSnapshotLocal(name);
    std::this_thread::sleep_for(std::chrono::milliseconds(5));  // the files' times come from the real clock, and must differ
  }
  open("Saved Data");
  const auto order = [&] {
    std::string order;
    // The names have one letter and stand at the end of the row, so the last character identifies
    // the snapshot.
    for (auto& row : rows<SavedDataSnapshotEntry>()) order += row.back();
    return order;
  };
  auto& by = *findObject("Sort by")->get<DropDown>();
  auto& direction = *findObject("Sort order")->get<DropDown>();
  // Created as b, c, a, the newest comes first by default, which gives "acb". Ascending time turns
  // this into "bca".
  EXPECT_EQ(order(), "acb");
  direction.setValue(ContentSavedData::ASC);
  EXPECT_EQ(order(), "bca");
  by.setValue(ContentSavedData::Name);
  EXPECT_EQ(order(), "abc");
  direction.setValue(ContentSavedData::DSC);
  EXPECT_EQ(order(), "cba");
}

// A red row is a fault of this build.
TEST_F(ConsoleTest, AllPackagesOfThisBuildAreWell) {
  open("Integration tests");
  // The first 24 characters are the fixed part of the text. The time after them changes.
  EXPECT_EQ(textOf("Status").substr(0, 24), "Time till next attempt: ");
  const auto status = [&] { return textOf("Status"); };
  EXPECT_TRUE(runUntil([&] { return status() == "All integration tests passed"; }, 40)) << testing::PrintToString(rows<IntegrationTestEntry>());
  // FF0000FF is the colour tag of a failed row, so finding it in any row means a failure, whatever
  // the status says.
  for (auto& row : rows<IntegrationTestEntry>()) EXPECT_EQ(row.find("FF0000FF"), std::string::npos) << row;
}

TEST_F(ConsoleTest, AResultKeepsItsRow) {
  open("Integration tests");
  auto& page = *DebugConsole::Panel()->content_integration_tests;
  const auto before = rows<IntegrationTestEntry>().size();
  // The first entry names the row and the others are its details. One call therefore adds one row,
  // and the click unfolds it so that its label shows the details, too.
  page.UpdateTestResult({{"All packages", IntegrationTestResult::Result::Warning}, {"Singular is missing", IntegrationTestResult::Result::Warning}});
  findAll<IntegrationTestEntry>().back()->button->onClick();
  page.UpdateTestResult({{"Singular", IntegrationTestResult::Result::Succeeded}});
  // The same name again must update the second row instead of adding a third. That name also
  // occurs in the unfolded details of the first row, which must not be mistaken for it.
  page.UpdateTestResult({{"Singular", IntegrationTestResult::Result::Failed}, {"No key", IntegrationTestResult::Result::Failed}});
  EXPECT_EQ(rows<IntegrationTestEntry>().size(), before + 2);
  EXPECT_EQ(rows<IntegrationTestEntry>().back(), "<color=#FF0000FF>Singular</color>");
  EXPECT_NE(rows<IntegrationTestEntry>()[before].find("Singular is missing"), std::string::npos);
}

TEST_F(ConsoleTest, AdvertisementsComeSoonerOnDemand) {
  open("Ads");
  ASSERT_TRUE(runUntil([] { return AdServices::state() == AdServices::STATE_ENABLED; }, 20));
  run(0.1);
  EXPECT_FALSE(findAll<AdServiceData>().empty());
  open("Stats");
  // After 0.02 seconds about 0.48 is left, which the label writes without the zero before the
  // point.
  AdServices::forced_ads_timeout = 0.5;
  run(0.02);
  EXPECT_TRUE(textOf("Forced").starts_with("Forced Ads Timeout: .")) << textOf("Forced");
  tap("Timers");
  EXPECT_EQ(textOf("Timers"), "Restore Timers");
  // Shortened timers leave at most five seconds, and test advertisements take the first place.
  EXPECT_LE(*AdServices::forced_ads_timeout, 5);
  EXPECT_EQ(AdServices::unique_ads->front()->ad_service->service_id, AdService::SERVICE_TEST_ADS);

  // A running advertisement still gets its answer, whatever the tester presses meanwhile.
  AdServices::SetState(AdServices::STATE_SHOWING_AD);
  // Both calls would otherwise change the state, and whoever waits for the end of the
  // advertisement would wait in vain.
  DebugConsole::Panel()->content_stats->SetInterstitialTimer();
  DebugConsole::Panel()->content_ads->EnableAds();
  EXPECT_EQ(AdServices::state(), AdServices::STATE_SHOWING_AD);
  // The advertisement is ended by hand, so that the next tap meets the normal state and can
  // restore the timers.
  AdServices::SetState(AdServices::STATE_ENABLED);
  tap("Timers");
  EXPECT_EQ(textOf("Timers"), "Shorten Timers");
  run(0.1);
  EXPECT_NE(AdServices::unique_ads->front()->ad_service->service_id, AdService::SERVICE_TEST_ADS);
}

TEST_F(ConsoleTest, ThePlayerChangesTheTest) {
  open("A/B");
  run(0.1);
  EXPECT_FALSE(findObject("Assign")->get<Button>()->isInteractable());
  type("Other test", "12");
  // The field accepts the letter, but a variant must be a number. Assign may therefore change
  // nothing, and the test's id stays 0.
  type("Other variant", "x");
  tap("Assign");
  EXPECT_EQ(*ABTesting::test_id, 0);
  findObject("Other variant")->get<TextInput>()->setText("3");
  run(0.1);
  tap("Assign");
  EXPECT_EQ(SavedData::GetInt("ab_test_id"), 12);
  EXPECT_EQ(SavedData::GetInt("ab_test_variant_id"), 3);
  EXPECT_EQ(textOf("Now/Test"), "12");

  AppConfigABTest test{7, 0.256, "SI;AT", std::vector<AppConfigABTestVariant>{{1, "blue"}, {2, "red"}}};
  const auto group = instantiate(DebugConsole::Panel()->content_ab->ab_test_group_prefab, Ref<Transform>(findObject("Tests")->transform))->Init(test);
  // The share is a fraction: 0.256 is shown as 25.60 %, with two decimals.
  EXPECT_EQ(group->text_label->text(), "Test 7 in SI;AT, for 25.60 % of new players. Variants: 2");
  // The rows of the variants are expected after this click, one for each variant, in the order of
  // the list.
  group->expand_button->onClick();
  EXPECT_EQ(rows<ABTestVariantGroup>(), (std::vector<std::string>{"Variant 1", "Variant 2"}));
}

TEST_F(ConsoleTest, ThePopUpStaysOverTheGame) {
  DebugConsole::instance->Close();
  open("General");
  // The label names what the next tap will do, not the present state.
  EXPECT_EQ(textOf("Buttons/Performance"), "Enable Pop Up");
  tap("Buttons/Performance");
  EXPECT_EQ(textOf("Buttons/Performance"), "Disable Pop Up");
  DebugConsole::instance->Close();
  device->usedMegabytes = 512;
  device->totalMegabytes = 2048;
  // Frames of 0.0165 seconds are about 60.6 per second, and the label shows the whole number 60.
  run(0.5, 0.0165);
  const auto popUp = find<PerformancePopUp>();
  ASSERT_TRUE(popUp);
  EXPECT_EQ(popUp->frameIndicator->text->text(), "FPS:  60");
  const auto from = Hand::pointOf(*popUp->frameIndicator->object);
  const auto before = popUp->transform->position();
  hand.drag(from, from + glm::vec2(200, 90));
  // The pop up must follow the finger one to one, so it moves by the length of the drag, give or
  // take one unit.
  EXPECT_NEAR(popUp->transform->position().x - before.x, 200, 1);
  EXPECT_NEAR(popUp->transform->position().y - before.y, 90, 1);
}

// Careless fingers use all tabs while scenes change and advertisements come: for one minute, or for ten with NIBBETS_DAYS.
// Afterwards the house works.
TEST_F(ConsoleTest, CarelessFingersFindNoFault) {
  const int minutes = std::getenv("NIBBETS_DAYS") ? 10 : 1;
  const char* tabs[] = {"Ads",        "Versions", "Logs", "Stats",  "SDK Debugging", "SDK Debugging Logs", "Integration tests",
                        "Saved Data", "General",  "A/B",  "Nibbets"};
  const char* scenes[] = {"House", "HatDecoration", "TestScene", "House", "Constructor", "TestScene", "House", "PetsRacing", "_StartScene"};
  // Twelve turns count as a minute, which makes 12 turns, or 120 in the long run.
  for (int turn = 0; turn < 12 * minutes; ++turn) {
    open(tabs[turn % std::size(tabs)]);
    // Comes at turns 5, 17, 29 and so on. As there are eleven tabs, each time meets another one:
    // tab 5, then 6, then 7.
    if (turn % 12 == 5) RewardedAd::Watch(AdLocation::KEYWORD_REWARD_COINS, "storm", [](bool) {});
    // Turns 1, 4, 7 and 10 ask for scenes 0 to 3, and the long run goes through the whole list
    // repeatedly. The result is ignored, so a change that is refused does not fail the test.
    if (turn % 3 == 1) GameManager::Instance->ChangeScene(scenes[turn / 3 % std::size(scenes)]);
    CarelessFingers(*this, turn).storm(300);
  }
  DebugConsole::instance->Close();
  Screen::setSize(1280, 720);
  run(10);
  if (Scenes::active() != "House") changeTo("House");
  // The storm can end anywhere in the first minutes, so the saved mark is set to 0 and an open
  // hatching view is knocked away before the shop is tried.
  SavedData::SetInt(HouseCreatures::FIRST_TIME_PLAYING_STRING, 0);
  run(3);
  knockUntil([] { return !HatchingUI::IsOpen(); });
  // The fingers may have left the shop open, and then there is no need for its button.
  if (!ShopUI::Instance->isOpen()) tap("Shop button");
  EXPECT_TRUE(runUntil([] { return ShopUI::Instance->isOpen(); }, 3));
}
