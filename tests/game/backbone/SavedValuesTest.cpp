/*
 * Checks how lists, timers and dates survive being saved and read again. The fixture sets the
 * device clock by hand in milliseconds, while timers save whole seconds, so each expected number
 * can be worked out. `startAgain` stands for a restart: it drops the timers in memory and leaves
 * the saved texts, which shows whether a state was really saved.
 */
#include "engine/testkit/GameTest.h"
#include "engine/text/Culture.h"
#include "game/backbone/TimerManager.h"
#include "game/backbone/saving/SaveDataContainer.h"
#include "game/backbone/saving/SavedDataHelper.h"

using namespace nibbets;
using namespace std::chrono_literals;

class SavedValuesTest : public GameTest {
 protected:
  // The saved data must be ready before the manager that works with it.
  SavedValuesTest() {
    SavedData::Init();
    manager();
    deviceMilliseconds = 100'000;
  }
  static void manager() { SceneObject::create("timers")->add<TimerManager>(); }
  // Makes a new `TimerManager`, which knows only what was saved, as after a restart.
  static void startAgain() {
    // The old manager has to be gone at once, since `Instance` must lead to the new one
    // afterwards.
    destroyNow(Ref<SceneObject>(TimerManager::Instance->object));
    manager();
  }
  // Keeps the manager's last answer in `wasCompleted`, which tells whether the timer under this
  // key had already ended.
  std::shared_ptr<Timer> add(const std::string& key, Timer::TimeSpan time, TimerAddRule rule = TimerAddRule::Cancel) {
    return TimerManager::Instance->AddTimer(key, time, rule, wasCompleted);
  }
  std::string saved(const std::string& key) {
    return SavedData::GetString("Timer_" + key + "_StartTime") + " " + SavedData::GetString("Timer_" + key + "_TargetTime");
  }
  bool wasCompleted = false;
};

TEST_F(SavedValuesTest, ContainersReadWhatTheyAndOthersWrote) {
  // An empty piece becomes the default 0 without a complaint. An unreadable piece, or one too
  // large for an int, becomes 0 too but logs one error, and its neighbours keep their places.
  const struct {
    const char* text;
    std::vector<int> values;
    int errors;
  } cases[] = {{"1||2", {1, 0, 2}, 0}, {"1|x|2", {1, 0, 2}, 1}, {"", {0}, 0}, {" 7 |-3", {7, -3}, 0}, {"99999999999", {0}, 1}};
  expectError("Couldn't parse value from ");
  for (auto& c : cases) {
    SavedData::SetString("list", c.text);
    // The log grows over all cases, so only the difference belongs to this one.
    const int before = logged(LogType::Error);
    SaveDataContainer<int> list("list", 0, '|', true, true);
    ASSERT_EQ(list.Length(), static_cast<int>(c.values.size())) << c.text;
    for (int i = 0; i < list.Length(); ++i) EXPECT_EQ(list[i], c.values[static_cast<std::size_t>(i)]) << c.text;
    EXPECT_EQ(logged(LogType::Error) - before, c.errors) << c.text;
  }
}

TEST_F(SavedValuesTest, ContainersGrowWithTheirDefaultAndSaveAsOneText) {
  SaveDataContainer<int> list("list", 1, '|', true, true);
  // Reading past the end lengthens the list to four values in memory, but saves nothing until a
  // value is set.
  EXPECT_EQ(list.GetValue(3), 1);
  EXPECT_FALSE(SavedData::HasKey("list"));
  list.SetValue(2, 0);
  EXPECT_EQ(SavedData::GetString("list"), "1|1|0|1");
  // Replaces only as many values as it is given; the 0 and the 1 behind them stay.
  list.ReplaceAllData({5, 6});
  EXPECT_EQ(SavedData::GetString("list"), "5|6|0|1");
  SaveDataContainer<std::string> texts("texts", "0;0", '|', true, true);
  EXPECT_EQ(texts[0], "");  // an absent list is one empty text
  EXPECT_EQ(texts.GetValue(1), "0;0");
}

namespace {
struct Shelf {
  int things = 0;
  // The container holds pointers, so it needs a real copy for each place that takes the default.
  std::shared_ptr<Shelf> Clone() const { return std::make_shared<Shelf>(*this); }
};
}  // namespace
template <>
struct nibbets::SavedElement<std::shared_ptr<Shelf>> {
  static std::string write(const std::shared_ptr<Shelf>& shelf) { return std::to_string(shelf->things); }
  static std::optional<std::shared_ptr<Shelf>> read(const std::string& text) {
    const auto things = NumberText::tryParse<int>(text);
    // No value means unreadable, which is different from a shelf with 0 things.
    return things ? std::optional(std::make_shared<Shelf>(Shelf{*things})) : std::nullopt;
  }
};

TEST_F(SavedValuesTest, ObjectsInAContainerAreNeverTheSame) {
  SavedData::SetString("shelves", "|5|");  // the first and the last object are read as defaults, the fourth is added below
  const auto usual = std::make_shared<Shelf>(Shelf{2});
  SaveDataObjectContainer<Shelf> shelves("shelves", usual, '|', true, true);
  // The shelves start as 2, 5, 2 and 2 and get 10, 20, 30 and 40 more. If the defaults were one
  // shared object, the first, third and fourth would add up in it, and `usual` would change as
  // well.
  for (int i = 0; i < 4; ++i) shelves.GetValue(i)->things += 10 * i + 10;
  shelves.Save();
  EXPECT_EQ(SavedData::GetString("shelves"), "12|25|32|42");
  EXPECT_EQ(usual->things, 2);
}

TEST_F(SavedValuesTest, ATimerRunsOnWhileTheGameIsClosed) {
  auto timer = add("egg", 300s);
  EXPECT_TRUE(timer->IsDone());  // a timer that was never started counts as done
  timer->StartTimer();
  // The 2 marks a running timer, followed by its start and, in the other key, its target: 100 +
  // 300 = 400.
  EXPECT_EQ(saved("egg"), "2|100 400");
  deviceMilliseconds = 399'000;
  EXPECT_EQ(timer->GetTimeLeft(), 1);

  startAgain();
  // Exactly the target second, which already counts as the end.
  deviceMilliseconds = 400'000;
  timer = TimerManager::Instance->GetTimer("egg");
  timer->TimerEndEvent.add([&](const std::string& key) {
    note(key);
    EXPECT_TRUE(timer->IsDone());  // asking within the notice must not announce the end once more
  });
  EXPECT_TRUE(timer->IsDone());
  EXPECT_TRUE(notes.empty());  // only a resumed timer announces its end
  timer->StartTimer();
  // Asked twice, but the note must be there only once. The saved mark has turned from 2 to 1, so
  // the end is also known after a restart.
  EXPECT_TRUE(timer->IsDone());
  EXPECT_TRUE(timer->IsDone());
  EXPECT_EQ(notes, std::vector<std::string>{"egg"});
  EXPECT_EQ(saved("egg"), "1|100 400");
  add("egg", 10s);
  EXPECT_TRUE(wasCompleted);
}

TEST_F(SavedValuesTest, ATimerThatHasEndedStaysSoWhateverBecomesOfTheClock) {
  auto timer = add("gift", 300s);
  timer->StartTimer();
  const auto skipped = add("story", 300s);
  skipped->StartTimer();
  skipped->StopTimer(true);  // as testers do
  EXPECT_TRUE(skipped->IsDone());
  deviceMilliseconds += 300'000;
  EXPECT_TRUE(timer->IsDone());
  // The first round asks the timers in memory, the second those read back from the saved texts.
  // The clock stands at 50, before their start at 100, and still neither may run again.
  for (int sitting = 0; sitting < 2; ++sitting) {
    deviceMilliseconds = 50'000;
    for (auto* key : {"gift", "story"}) EXPECT_EQ(TimerManager::Instance->GetTimer(key)->GetTimeLeft(), 0) << key;
    startAgain();
  }
}

TEST_F(SavedValuesTest, ATimerNeverLastsLongerThanItWasMeantTo) {
  deviceMilliseconds = 400'000'000;
  const auto timer = add("bath", 300s);
  timer->StartTimer();
  deviceMilliseconds = 50'000;  // the clock was days ahead
  // The saved target is 400300, which would leave 400250 seconds. The rest is capped at the full
  // length of 300.
  EXPECT_EQ(timer->GetTimeLeft(), 300);
  startAgain();
  deviceMilliseconds += 100'000;
  // The corrected times must have been saved: counted anew from 50 the target is 350, and at 150
  // that leaves 200.
  EXPECT_EQ(TimerManager::Instance->GetTimer("bath")->GetTimeLeft(), 200);
}

TEST_F(SavedValuesTest, TimersAreLengthenedOverriddenAndForgotten) {
  auto timer = add("bath", 60s);
  timer->StartTimer();
  // A negative extension shortens: the target goes from 160 to 145.
  add("bath", -15s, TimerAddRule::ExtendTime);
  EXPECT_EQ(saved("bath"), "2|100 145");
  // Overriding stops the timer, hence the 0, and leaves the old times saved. The new 20 seconds
  // count from the next start.
  add("bath", 20s, TimerAddRule::OverrideTime);
  EXPECT_EQ(saved("bath"), "0|100 145");
  timer->StartTimer();
  EXPECT_EQ(timer->GetTimeLeft(), 20);
  // Stopped without being completed, the timer isn't found after a restart.
  timer->StopTimer(false);
  startAgain();
  EXPECT_FALSE(TimerManager::Instance->GetTimer("bath"));
  TimerManager::Instance->DeleteTimer(*add("bath", 5s));
  EXPECT_FALSE(SavedData::HasKey("Timer_bath_StartTime"));
}

// The house pays out at the end of a timer and deletes the timer within that notice.
TEST_F(SavedValuesTest, ATimerDeletedInItsOwnEndNoticeStaysDeleted) {
  const auto timer = add("bath", 5s);
  // The timer is deleted while it is still announcing its end, so nothing after the notice may
  // write its keys again.
  timer->TimerEndEvent.add([&](const std::string&) { DeleteTimer(*timer); });
  timer->StartTimer();
  deviceMilliseconds += 5000;
  EXPECT_TRUE(timer->IsDone());
  EXPECT_FALSE(SavedData::HasKey("Timer_bath_StartTime"));
  startAgain();
  add("bath", 5s);
  EXPECT_FALSE(wasCompleted);
}

TEST_F(SavedValuesTest, DamagedTimersAreNone) {
  // One case each for a mark that is no number, a start without its second part, and an empty
  // target. Each gives no timer and its own single warning.
  const struct {
    const char *start, *target, *warning;
  } cases[] = {{"x|1", "2", "Timer 'old' type parse failed"},
               {"2", "2", "Timer Timer_old_StartTime parse failed"},
               {"2|1", "", "Timer Timer_old_TargetTime parse failed"}};
  for (auto& c : cases) {
    SavedData::SetString("Timer_old_StartTime", c.start);
    SavedData::SetString("Timer_old_TargetTime", c.target);
    EXPECT_FALSE(TimerManager::Instance->GetTimer("old"));
    EXPECT_EQ(logged(LogType::Warning, c.warning), 1) << c.warning;
  }
}

TEST_F(SavedValuesTest, DatesAreReadFromAnyDevice) {
  DateTime date;
  // A key that was never saved counts as success and gives the default date.
  EXPECT_TRUE(SavedDataHelper::TryGetUnfixedDateTimeByKey("day", date));
  EXPECT_EQ(date, DateTime());
  SavedDataHelper::SetDateTime("day", DateTime(2024, 3, 1, 8, 5, 9));
  EXPECT_EQ(SavedData::GetString("day"), "2024-03-01T08:05:09.0000000");
  EXPECT_TRUE(SavedDataHelper::TryGetUnfixedDateTimeByKey("day", date));
  EXPECT_EQ(date, DateTime(2024, 3, 1, 8, 5, 9));
  deviceMilliseconds = 1'709'596'800'000;
  EXPECT_FALSE(SavedDataHelper::TryGetUnfixedDateTime("1.3.2024 08:05:09", date));
  EXPECT_EQ(date, DateTime(2024, 3, 1, 8, 5, 9));
}
