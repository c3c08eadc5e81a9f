/*
 * Checks how `QPMManager` remembers which animal uses which machine, and what it tells the machine
 * when that animal spawns or a story borrows it. Records are saved as animal and machine key, as
 * in "bear|wheel;dog|wheel". `Machine` only writes down the calls it gets, so the tests can
 * compare their order as one string.
 */
#include "game/backbone/TimerManager.h"
#include "game/creatures/Adult.h"
#include "tests/game/furniture/MilkHouse.h"

using namespace nibbets;

namespace {

struct Machine : Mortal, iQPM {
  explicit Machine(std::string key) : key(std::move(key)) {}
  std::string key, calls;
  const std::string& MachineKey() const override { return key; }
  std::string TimerKey() const override { return key + " timer"; }
  void SetAnimalIntoMachine(const std::string& animal) override { calls += "in:" + animal + " "; }
  void GiveOfflineCompletedReward(const std::string& animal) override { calls += "reward:" + animal + " "; }
  void SetMachineActive(bool value) override { calls += value ? "on " : "off "; }
};

}  // namespace

class QPMManagerTest : public CreatureHouse {
 protected:
  // Members are built before this body runs, so `machine` already exists when its address is
  // registered.
  QPMManagerTest() { manager().RegisterQPM(&machine); }
  static QPMManager& manager() { return *QPMManager::Instance; }
  static std::string saved() { return SavedData::GetString(QPMManager::SAVEDATA_KEY); }
  // The records that a new `QPMManager` reads from this saved text.
  static std::map<std::string, std::string> read(const std::string& text) {
    // The text has to be saved before the component is added, since the new manager is to find it.
    // It replaces whatever was saved before.
    SavedData::SetString(QPMManager::SAVEDATA_KEY, text);
    return SceneObject::create("another")->add<QPMManager>()->recordedInteractions;
  }
  std::shared_ptr<Timer> timer(int seconds) {
    bool wasCompleted;
    const auto made = TimerManager::Instance->AddTimer(machine.TimerKey(), std::chrono::seconds(seconds), TimerAddRule::OverrideTime, wasCompleted);
    made->StartTimer();
    return made;
  }
  // Hands out the calls and empties the list, so each check sees only what came since the last
  // one.
  std::string calls() { return std::exchange(machine.calls, {}); }
  Machine machine{"wheel"};
};

TEST_F(QPMManagerTest, RecordsAreSavedAndDamagedOnesPassedOver) {
  const auto bear = adult("bear"), dog = adult("dog");
  manager().RecordEntry(&machine, bear);
  // Recording the same pair again is no conflict and gives no warning. The dog at the same machine
  // does give one, yet is recorded as well.
  manager().RecordEntry(&machine, bear);
  EXPECT_EQ(logged(LogType::Warning, "already part of another entry"), 0);
  manager().RecordEntry(&machine, dog);
  EXPECT_EQ(logged(LogType::Warning, "already part of another entry with bear."), 1);
  EXPECT_EQ(saved(), "bear|wheel;dog|wheel");
  timer(100);
  manager().ReleaseEntry("bear");
  EXPECT_FALSE(TimerManager::Instance->GetTimer(machine.TimerKey()));
  manager().ReleaseEntry("nobody");
  EXPECT_EQ(saved(), "dog|wheel");

  EXPECT_TRUE(read("").empty());
  expectError("QPMM - wrong number of arguments in a saveddata entry");
  // "damaged" has no bar and is passed over with the error, while the entries after it are still
  // read. The cat occurs twice and keeps its first machine, "a".
  EXPECT_EQ(read("cat|a;damaged;cat|b;owl|b"), (std::map<std::string, std::string>{{"cat", "a"}, {"owl", "b"}}));
}

TEST_F(QPMManagerTest, WhoeverComesBackGoesOnOrGetsWhatWasMade) {
  manager().RecordEntry(&machine, adult("bear"));
  // The cat has no record, so its coming adds nothing to the calls checked below.
  manager().OnSpawnAnimalCallback("cat", Stage::Adult);
  manager().OnSpawnAnimalCallback("bear", Stage::Adult);  // a story had stopped the round when the game ended: it begins anew
  EXPECT_EQ(calls(), "on in:bear ");
  timer(100);
  manager().OnSpawnAnimalCallback("bear", Stage::Adult);
  EXPECT_EQ(calls(), "on in:bear ");
  // Moves the device's clock on by 200 seconds, past the 100 of the timer, so the bear gets the
  // reward instead of being put in again.
  deviceMilliseconds += 200'000;
  manager().OnSpawnAnimalCallback("bear", Stage::Adult);
  EXPECT_EQ(calls(), "on reward:bear ");
}

TEST_F(QPMManagerTest, AStoryKeepsTheRecordOfWhomItBorrows) {
  manager().RecordEntry(&machine, adult("bear"));
  timer(100);
  manager().TryLockAnimal("cat");
  EXPECT_EQ(calls(), "");
  manager().TryLockAnimal("bear");
  EXPECT_EQ(calls(), "off ");
  manager().TryLockAnimal("bear");  // the story clears its stage, and then takes the bear as an actor
  // While the story holds the bear, a release leaves the record alone. The same call after the
  // story's end removes it.
  manager().ReleaseEntry("bear");
  EXPECT_EQ(saved(), "bear|wheel");
  StoryTimeManager::OnStoryTimeFinished("");
  EXPECT_EQ(calls(), "on on in:bear ");
  manager().ReleaseEntry("bear");
  EXPECT_EQ(saved(), "");
}
