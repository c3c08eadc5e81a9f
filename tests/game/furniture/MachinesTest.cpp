/*
 * Tests the machines in three settings: one runner in a machine, two creatures sharing the massage
 * chair, and a game that is killed during a round and started again. A running round shows up as
 * an entry in QPMManager under the creature's key and as a timer under the machine's TimerKey().
 * Tests usually wait for the entry and then let hurry() bring the end of the round near. Wages are
 * checked as the difference from an earlier allStars(), and reports tell how often a creature has
 * finished. The restart tests also change the saved data and the clock between two starts.
 */
#include "engine/audio/AudioSource.h"
#include "engine/data/Content.h"
#include "game/backbone/SessionData.h"
#include "game/backbone/TimerManager.h"
#include "game/creatures/Adult.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/behaviour/ObjectOfInterest.h"
#include "game/furniture/machines/BubbleMachine.h"
#include "game/furniture/machines/MassageChair.h"
#include "game/furniture/machines/PiggyBank.h"
#include "game/furniture/machines/QPMManager.h"
#include "game/furniture/machines/WashingMachine.h"
#include "game/house/HouseAreas.h"
#include "game/house/HouseCreatures.h"
#include "game/house/places/HouseFloor.h"
#include "game/story/StoryTimeManager.h"
#include "game/story/units/creatures/ClearStage.h"
#include "tests/game/furniture/SlotHouse.h"
#include "tests/game/house/Sittings.h"
#include "tests/game/house/StarCount.h"

using namespace nibbets;

namespace {

// Lets the current round of the machine end in so many seconds.
void hurry(const QPMMachine& machine, int seconds) {
  // The timer has to exist. A machine at rest has none, so callers wait until the creature is
  // recorded.
  const auto timer = TimerManager::Instance->GetTimer(machine.TimerKey());
  // The target is an absolute time in unix seconds; with 0 the round is due at once.
  timer->SetTargetTime(Time::unixSeconds() + seconds);
  // The restart tests kill the game after this call, so the new target must be stored and not just
  // changed in memory.
  SaveTimer(*timer);
}

}  // namespace

// The machines that pay stars for the work of the creatures that run in them.
class MachinesTest : public SlotHouse {
 protected:
  // Opens the rooms of the three machines. Rooms have to be enabled as well as made active here,
  // and inactive items and points of interest are included in the search.
  MachinesTest() {
    for (const char* room : {"LivingRoom", "Kitchen", "Bathroom"}) {
      HouseAreas::Instance->EnableRoom(room);
      HouseAreas::Instance->SetRoomActive(room);
    }
    for (auto& item : findAll<SlotItem>(Inactive::Include)) item->object->setActive(true);
    for (auto& thing : findAll<ObjectOfInterest>(Inactive::Include)) thing->manualDisable = true;  // nothing attracts creatures by itself
    run(0.2);
  }
  template <class Machine>
  static Ref<Machine> the() {
    return find<Machine>(Inactive::Include);
  }
  static std::vector<Ref<QPMMachine>> machines() { return {the<PiggyBank>(), the<BubbleMachine>(), the<WashingMachine>()}; }
  // Needs are filled to 100 so that hunger or tiredness does not influence a round. The massage
  // chair tests lower one of them on purpose.
  Ref<GrownAnimal> guest(const Ref<SlotItem>& thing, const char* key = "bear") {
    const auto animal = adult(key, before(*thing, -1.5f));
    for (const auto need : {ENERGY, HUNGER}) animal->SetNeedValue(need, 100);
    return animal;
  }
  Ref<GrownAnimal> runner(const Ref<QPMMachine>& machine) {
    const auto animal = guest(machine);
    // Cleared before the use starts, so the counts that a test reads belong to this round alone.
    reports.clear();
    use(machine, &QPMMachine::ActivateQPM, animal);
    return animal;
  }
  void leave(const Ref<GrownAnimal>& animal) {
    destroy(Ref<SceneObject>(animal->object));
    run(0.1);
  }
  // The loop flag alone counts here, whether or not the source is playing, so a looping source
  // that was merely stopped would still be noticed.
  static std::size_t loopingSounds() {
    const auto sources = findAll<AudioSource>();
    return static_cast<std::size_t>(std::ranges::count_if(sources, [](auto& source) { return source->loop; }));
  }
  // Asks for the bear because guest(), and with it runner(), uses that key by default.
  static bool isRecorded() { return QPMManager::Instance->recordedInteractions.contains("bear"); }
  // The machine must have given up its entry, its creature and its timer. The pig is checked
  // whichever machine was used: it has to be back within 0.001 of its resting position, with its
  // shadow visible.
  static void expectAtRest(const Ref<QPMMachine>& machine) {
    EXPECT_FALSE(isRecorded());
    EXPECT_FALSE(machine->QPMSlot.activeAnimal);
    EXPECT_FALSE(TimerManager::Instance->GetTimer(machine->TimerKey()));
    const auto pig = findObject("Piggy bank/Pig");
    EXPECT_LT(glm::distance(pig->transform->localPosition(), glm::vec3(0, 1.19f, -0.05f)), 0.001f);
    EXPECT_TRUE(findObject("Piggy bank/Shadow")->get<Renderer>()->isEnabled());
  }
};

TEST_F(MachinesTest, EachPaysOnceWhenTheTimeIsOver) {
  const auto sounds = loopingSounds();
  for (auto& machine : machines()) {
    SCOPED_TRACE(machine->object->name);
    const auto animal = runner(machine);
    ASSERT_TRUE(runUntil([] { return isRecorded(); }, 5));
    // Taken once the round is running, so the difference below holds just what this round pays.
    const int before = allStars();
    run(10);
    hurry(*machine, 15);
    ASSERT_TRUE(awaitReport(animal, 60));
    EXPECT_EQ(reports[animal].good, 1);
    // The bubble machine pays nothing at the end of a round, because its stars are caught by
    // touching bubbles. The others pay 3.
    EXPECT_EQ(allStars() - before, machine == Ref<QPMMachine>(the<BubbleMachine>()) ? 0 : 3);
    EXPECT_NEAR(heightAboveFloor(animal), 0, 0.05f);
    run(2);
    expectAtRest(machine);
    leave(animal);
  }
  EXPECT_EQ(loopingSounds(), sounds);
}

TEST_F(MachinesTest, WhoeverIsCalledAwayLeavesNothingBehind) {
  const auto sounds = loopingSounds();
  for (auto& machine : machines())
    for (const bool instant : {true, false})
      for (const double moment : {0.1, 1.2, 3.0, 8.0}) {
        SCOPED_TRACE(testing::Message() << machine->object->name << " after " << moment << (instant ? " at once" : ""));
        const auto animal = runner(machine);
        run(moment);
        bool isFree = false;
        // The callback has to be called in both modes, at once or after the creature has climbed
        // out; the 4 seconds below leave room for the slower one.
        animal->GetInterrupted(instant, [&] { isFree = true; });
        run(4);
        EXPECT_TRUE(isFree);
        // Exactly one report, even if the interruption comes at 0.1, when the creature has hardly
        // set out.
        EXPECT_EQ(reports[animal].all(), 1);
        expectAtRest(machine);
        EXPECT_EQ(loopingSounds(), sounds);
        leave(animal);
      }
}

// Stories need the place of the machine, or the machine itself.
TEST_F(MachinesTest, WhoeverAStorySendsAwayRunsOnAfterwards) {
  const auto lock = [](const Ref<QPMMachine>& machine) { ObjectOfInterest::LockAllOf(*machine->object); };
  const auto clear = [](const Ref<QPMMachine>& machine) { ClearStage({}, machine->transform->position()); };
  for (auto& machine : machines())
    for (const auto& sendAway : {std::function<void(const Ref<QPMMachine>&)>(lock), {clear}}) {
      SCOPED_TRACE(machine->object->name);
      const auto animal = runner(machine);
      ASSERT_TRUE(runUntil([] { return isRecorded(); }, 5));
      run(2);
      animal->behaviourState = AnimalStates::ANIMAL_BEHAVIOUR_STATE::AI;  // a story leaves the creatures alone that something else moves
      sendAway(machine);
      run(4);
      EXPECT_FALSE(machine->QPMSlot.activeAnimal);
      // The slot is empty, yet the machine must refuse another creature during the story, or the
      // bear would find its place taken when it returns.
      EXPECT_FALSE(machine->CheckAvailability(adult("owl"), "ActivateQPM", true));
      StoryTimeManager::OnStoryTimeFinished("");
      run(3);
      // Nobody sends the bear back by hand: the end of the story alone has to put it into the same
      // slot.
      EXPECT_EQ(machine->QPMSlot.activeAnimal, animal);
      EXPECT_EQ(animal->bodyState(), Body::Animating);  // else it would stand still for ever after its round
      animal->GetInterrupted(true, {});
      run(2);
      expectAtRest(machine);
      leave(animal);
    }
  // Three machines times two ways of sending away make 6 runs, and each has to end with this
  // message exactly once.
  EXPECT_EQ(logged(LogType::Log, "QPMM - finished bear interaction after restoration"), 2 * static_cast<int>(machines().size()));
}

// The fridge and the milk machine wait until their wheel stands still.
TEST_F(MachinesTest, TheCountdownGoesWithTheRunner) {
  // No time passes between the interruption and the check, so the text has to be hidden within
  // GetInterrupted() itself and not in a later frame.
  const auto expectHidden = [this](const Ref<WheelMachine>& machine) {
    SCOPED_TRACE(machine->object->name);
    const auto animal = runner(machine);
    ASSERT_TRUE(runUntil([&] { return machine->textTransform->isActiveItself(); }, 5));
    animal->GetInterrupted(true, {});
    EXPECT_FALSE(machine->textTransform->isActiveItself());
    leave(animal);
  };
  expectHidden(the<BubbleMachine>());
  expectHidden(the<WashingMachine>());
}

// The stars are paid before the runner jumps out, so an interrupted jump costs none of them.
TEST_F(MachinesTest, TheWashingIsCleanWhateverHappensToTheRunnerOnItsWayOut) {
  const auto machine = the<WashingMachine>();
  const auto animal = runner(machine);
  ASSERT_TRUE(runUntil([] { return isRecorded(); }, 5));
  const int before = allStars();
  hurry(*machine, 2);
  // Jumping marks the way out, after the hurried round has ended and before the runner has landed.
  ASSERT_TRUE(runUntil([&] { return animal->bodyState() == Body::Jumping; }, 5));
  animal->GetInterrupted(true, {});
  // Read straight after the interruption, so stars that came only with a later step would be
  // missed.
  EXPECT_EQ(allStars() - before, 3);
  run(2);
  expectAtRest(machine);
}

TEST_F(MachinesTest, ARunnerWhoLeavesTheHouseInTheLastMomentHasEarnedNothing) {
  for (auto& machine : machines()) {
    SCOPED_TRACE(machine->object->name);
    const auto animal = runner(machine);
    ASSERT_TRUE(runUntil([] { return isRecorded(); }, 5));
    run(1);
    const int before = allStars();
    // The round is due from this moment, but no frame has run yet, so the runner is destroyed
    // before the machine can act on it.
    hurry(*machine, 0);
    leave(animal);
    run(3);
    EXPECT_EQ(allStars(), before);
    EXPECT_FALSE(machine->QPMSlot.activeAnimal);
    // The entry is removed by hand; otherwise the next machine's wait for isRecorded() could be
    // met by this runner's entry.
    QPMManager::Instance->ReleaseEntry("bear");
  }
}

TEST_F(MachinesTest, ATapPutsSomethingIntoTheWashingMachine) {
  const auto machine = the<WashingMachine>();
  const auto tap = [&] {
    machine->OnClickStart({});
    machine->OnClickEnd({});
    // 0 lies outside the accepted range of 1 to 4, so a tap that stores nothing fails the check of
    // the first item.
    int item = 0;
    SessionData::TryGetInt(WashingMachine::WASHED_ITEM_SESSIONDATA_KEY, item);
    return item;
  };
  const int first = tap();
  EXPECT_TRUE(first >= 1 && first <= 4);
  // No time passes between these taps, so they must not exchange the item that has just been put
  // in.
  for (int impatient = 0; impatient < 10; ++impatient) EXPECT_EQ(tap(), first);
  // The skin is named after the stored number: item 3 shows "objects03".
  EXPECT_EQ(machine->skeletonAnimation->skeleton()->skin()->name, "objects0" + std::to_string(first));
  run(2);
  std::set<int> others;
  // The pause stands in the loop header, so 1.6 seconds follow each tap and the next one is
  // accepted. Two different items among the twelve are enough.
  for (int i = 0; i < 12; ++i, run(1.6)) others.insert(tap());
  EXPECT_GT(others.size(), 1u);

  const auto animal = runner(machine);
  ASSERT_TRUE(runUntil([] { return isRecorded(); }, 5));
  hurry(*machine, 1);
  ASSERT_TRUE(awaitReport(animal, 10));
  // A finished round takes the item out again, so the skin returns to its default.
  EXPECT_EQ(machine->skeletonAnimation->skeleton()->skin()->name, WashingMachine::DEFAULT_SKIN_NAME);
}

TEST_F(MachinesTest, TheFirstStarInABubbleComesSoonAndIsCaughtByTouching) {
  const auto machine = the<BubbleMachine>();
  const auto animal = runner(machine);
  // Gives the first visible bubble with a star in it, or end() if there is none, so the result may
  // be dereferenced only after the wait below has succeeded.
  const auto full = [&] {
    return std::ranges::find_if(machine->bubblePool, [](auto& bubble) { return bubble->object->isActiveItself() && bubble->hasReward(); });
  };
  ASSERT_TRUE(runUntil([&] { return full() != machine->bubblePool.end(); }, 10));
  run(0.5);
  // The reference is kept, because full() could return a different bubble once this one has lost
  // its star.
  const auto bubble = *full();
  const int before = allStars();
  // The second touch finds the star already taken, so two touches earn 1.
  for (int finger = 0; finger < 2; ++finger) bubble->OnClickStart({});
  EXPECT_EQ(allStars() - before, 1);
  EXPECT_FALSE(bubble->hasReward());
  ASSERT_TRUE(awaitReport(animal, 60));
  // The size of the pool after a whole round, compared below to see whether a tap creates new
  // bubbles.
  const auto bubbles = machine->bubblePool.size();
  run(12);
  for (auto& left : machine->bubblePool) EXPECT_FALSE(left->object->isActiveItself());

  machine->OnClickStart({});
  machine->OnClickEnd({});
  run(2);
  // One tap without a runner blows exactly five bubbles. All were inactive before, so none is left
  // over from the round.
  EXPECT_EQ(std::ranges::count_if(machine->bubblePool, [](auto& blown) { return blown->object->isActiveItself(); }), 5);
  EXPECT_EQ(machine->bubblePool.size(), bubbles);  // burst bubbles are used again
}

// ---- The massage chair

class MassageChairTest : public MachinesTest {
 protected:
  MassageChairTest() : chair(the<MassageChair>()), sitter(guest(chair)), runner(guest(chair, "owl")) {}
  // Creatures that have no place may have walked away meanwhile.
  void sit() {
    sitter->transform->setPosition(before(*chair));
    use(chair, &MassageChair::ActivateChair, sitter);
  }
  void drive() {
    runner->transform->setPosition(before(*chair));
    use(chair, &MassageChair::ActivateQPM, runner);
  }
  // The timer text serves as the sign of a running round: anything but "00:00" counts.
  bool kneads() { return chair->timerText->text() != "00:00"; }
  // Must stay declared before the creatures: members are initialised in this order, and
  // guest(chair) reads it.
  Ref<MassageChair> chair;
  // This member hides the function runner() of MachinesTest, so the tests of this fixture start
  // their creatures with sit() and drive().
  Ref<GrownAnimal> sitter, runner;
};

TEST_F(MassageChairTest, TwoHaveTheirRoundAgainAndAgain) {
  const int before = allStars();
  for (int round = 1; round <= 2; ++round) {
    // The first round begins with the runner and the second with the sitter, so both orders of
    // arrival are covered.
    const bool runnerComesFirst = round == 1;
    if (runnerComesFirst)
      drive();
    else
      sit();
    run(3);
    // One creature alone must not start the round, whichever of the two it is.
    EXPECT_FALSE(kneads());
    if (runnerComesFirst)
      sit();
    else
      drive();
    ASSERT_TRUE(runUntil([&] { return kneads(); }, 3));
    EXPECT_NE(chair->timerText->text().find("00:52"), std::string::npos);
    // Reports are not cleared between the rounds, so good has to reach 1 and then 2.
    ASSERT_TRUE(runUntil([&] { return reports[sitter].good == round && reports[runner].good == round; }, 60));
    // Both creatures together earn one star a round, so the difference is 1 after the first and 2
    // after the second.
    EXPECT_EQ(allStars() - before, round);
    for (auto& animal : {sitter, runner}) EXPECT_NEAR(heightAboveFloor(animal), 0, 0.05f);
  }
}

TEST_F(MassageChairTest, NobodyWaitsForEver) {
  sit();
  // The two waits add up: no report for 9 seconds and then one within 6 more, so the sitter gives
  // up between 9 and 15.
  EXPECT_FALSE(awaitReport(sitter, 9));
  EXPECT_TRUE(awaitReport(sitter, 6));
  drive();
  run(20);
  // A runner with full needs keeps waiting where the sitter has given up. Only when its hunger
  // value drops to 0 does it leave.
  EXPECT_EQ(reports[runner].all(), 0);
  runner->SetNeedValue(HUNGER, 0);
  EXPECT_TRUE(awaitReport(runner, 6));
  EXPECT_NEAR(heightAboveFloor(runner), 0, 0.05f);
}

// In the morning nearly all are hungry or tired, and a child needs a moment to fetch a partner.
TEST_F(MassageChairTest, AHungryOrTiredRunnerWaitsForAPartner) {
  for (const auto need : {HUNGER, ENERGY}) {
    SCOPED_TRACE(need);
    reports.clear();
    runner->SetNeedValue(need, 0);
    drive();
    // With a need at 0 from the start, the runner still waits between 9 and 15 seconds, like the
    // sitter.
    EXPECT_FALSE(awaitReport(runner, 9));
    EXPECT_TRUE(awaitReport(runner, 6));
    drive();
    // The partner comes after 9 seconds, late in the wait but before the runner gives up.
    run(9);
    sit();
    EXPECT_TRUE(runUntil([&] { return kneads(); }, 5));
    for (auto& animal : {sitter, runner}) animal->GetInterrupted(true, {});
    run(1);
    // Refilled so that the next pass tests tiredness alone.
    runner->SetNeedValue(need, 100);
  }
}

TEST_F(MassageChairTest, NobodyGetsUpWhileItsPartnerGetsIn) {
  sit();
  ASSERT_TRUE(runUntil([&] { return sitter->bodyState() == Body::Animating; }, 5));
  // Brings the sitter close to the end of its patience, so that its wait would run out while the
  // runner is still getting in.
  run(9.5);
  drive();
  EXPECT_TRUE(runUntil([&] { return kneads(); }, 5));
  EXPECT_EQ(reports[sitter].all(), 0);
  ASSERT_TRUE(runUntil([&] { return reports[sitter].all() == 1 && reports[runner].all() == 1; }, 70));

  drive();
  ASSERT_TRUE(runUntil([&] { return runner->bodyState() == Body::Animating; }, 5));
  sit();
  // The hunger comes while the partner is on its way, which must not make the runner leave.
  runner->SetNeedValue(HUNGER, 0);
  EXPECT_TRUE(runUntil([&] { return kneads(); }, 5));
  // The one report is that of the round before; a second would mean that the runner had given up.
  EXPECT_EQ(reports[runner].all(), 1);
}

TEST_F(MassageChairTest, WhenOneIsCalledAwayTheOtherOneGoesToo) {
  const auto sounds = loopingSounds();
  const int before = allStars();
  for (auto& called : {sitter, runner})
    for (const bool instant : {true, false})
      for (const double moment : {0.1, 1.5, 5.0}) {
        SCOPED_TRACE(testing::Message() << called->animalKey << " after " << moment << (instant ? " at once" : ""));
        reports.clear();
        // Both set out at the same time, so 0.1 and 1.5 fall before the round and 5.0 falls into
        // it.
        drive();
        sit();
        run(moment);
        called->GetInterrupted(instant, {});
        run(4.5);  // long enough for both to get in and out again
        // before the round begins, the other creature waits for a new partner
        if (moment < 2) (called == sitter ? runner : sitter)->GetInterrupted(true, {});
        for (auto& animal : {sitter, runner}) {
          EXPECT_EQ(reports[animal].all(), 1) << animal->animalKey;
          EXPECT_FALSE(chair->chairSlot.activeAnimal || chair->machineSlot.activeAnimal);
        }
        run(1);
        EXPECT_FALSE(kneads());
        EXPECT_EQ(loopingSounds(), sounds);
      }
  // None of the 12 interrupted attempts may pay, so the total is compared once after all of them.
  EXPECT_EQ(allStars(), before);

  // After all these interruptions a full round still works, and pays once.
  reports.clear();
  drive();
  sit();
  ASSERT_TRUE(runUntil([&] { return reports[sitter].good == 1 && reports[runner].good == 1; }, 70));
  EXPECT_EQ(allStars(), before + 1);
}

TEST_F(MassageChairTest, AnEmptySeatEndsTheRound) {
  drive();
  sit();
  ASSERT_TRUE(runUntil([&] { return kneads(); }, 5));
  // The sitter is destroyed without being interrupted, so the chair itself has to notice the empty
  // seat and let the runner go.
  leave(sitter);
  EXPECT_TRUE(awaitReport(runner, 5));
  EXPECT_FALSE(kneads());
}

// ---- The process is killed during a round

class MachineRestartTest : public Sittings {
 protected:
  static constexpr const char* kPig = "Piggy bank";
  static Ref<QPMMachine> machine(const char* name) { return findObject(name)->get<QPMMachine>(); }

  static void openAllRooms() {
    auto rooms = Content::readText(Content::folder() + "/assets/rooms.json");
    const std::string after = R"("activeAfterStorytime": {"name": ")";
    // Replaces each story name behind the key with START: {"name": "X" becomes {"name": "START".
    // The search goes on one character after the last match, and the new value does not contain
    // the pattern, so the loop ends.
    for (auto at = rooms.find(after); at != std::string::npos; at = rooms.find(after, at + 1)) {
      const auto story = at + after.size();
      rooms.replace(story, rooms.find('"', story) - story, "START");
    }
    Content::put("assets/rooms.json", rooms);
  }

  void start(const char* name, const std::function<void()>& change = {}) {
    begin("House", [&] {
      openAllRooms();
      SavedData::SetString("Unlocked_Animal_bear", "4");
      SavedData::SetString("Completed_Tutorial", "6");
      for (const char* tag : {"livingroom_piggy_bank", "kitchen_washing_machine", "bathroom_bubble_machine"})
        SavedData::SetString(std::string(tag) + "_unlocked", "1");
      // Runs last, so a test can overwrite the values set above.
      if (change) change();
    });
    // Only the named machine may attract creatures; anything else could draw the bear away from
    // it.
    for (auto& thing : findAll<ObjectOfInterest>(Inactive::Include)) thing->manualDisable = thing->object->name != name;
  }
  // Takes the bear out of whatever it is doing, places it near the machine and lets its AI choose
  // the machine, as in a normal game. Returns false if no entry appears within 15 seconds.
  bool sendBear(const char* name) {
    const auto bear = HouseCreatures::Instance->GetAnimalObject("bear")->get<GrownAnimal>();
    const auto place = machine(name)->transform->position();
    bear->GetInterrupted(true, {});
    bear->transform->setPosition({place.x - 2, HouseFloor::GetFloorYFromZStatic(place.z - 2), place.z - 2});
    bear->animalAI->SelectAction(machine(name)->object->get<ObjectOfInterest>());
    return game().runUntil([&] { return QPMManager::Instance->recordedInteractions.contains("bear"); }, 15);
  }
  // Empties the save folder and marks the next start as the first one, so no entry, timer or star
  // of one case reaches the next.
  void beginAnew() {
    forget();
    std::filesystem::remove_all(disk.path);
    std::filesystem::create_directories(disk.path);
    isFirst = true;
  }
  static bool isBusy(const char* name) { return static_cast<bool>(machine(name)->QPMSlot.activeAnimal); }
};

class EachMachineRestartTest : public MachineRestartTest, public testing::WithParamInterface<const char*> {};

TEST_P(EachMachineRestartTest, TheRunnerGoesOnOrItsWagesLieThere) {
  const char* name = GetParam();
  const bool paysAtOnce = std::string(name) != "Bubble machine";
  for (const int later : {0, 3600})
    for (const double moment : {0.0, 2.0, 9.0}) {
      SCOPED_TRACE(testing::Message() << "after " << moment << ", back after " << later);
      // With no time gone the round is still running and the bear continues. After 3600 seconds it
      // is over, and the wages are due instead.
      const bool goesOn = later == 0;
      start(name);
      ASSERT_TRUE(sendBear(name));
      game().run(moment + 1.2);
      const int before = allStars();
      kill();
      pass(later);
      start(name);
      game().run(1.5);
      EXPECT_EQ(isBusy(name), goesOn);
      // After the long break the piggy bank and the washing machine have paid 3 by now; the bubble
      // machine pays nothing.
      EXPECT_EQ(allStars() - before, goesOn || !paysAtOnce ? 0 : 3);
      game().run(1.2);
      // The second kill shows that the first restart has saved its result: the difference must
      // still be 3 and not 6, and a continuing runner must still be there.
      kill();
      start(name);
      game().run(1.5);
      EXPECT_EQ(isBusy(name), goesOn);
      EXPECT_EQ(allStars() - before, goesOn || !paysAtOnce ? 0 : 3);
      beginAnew();
    }
}
INSTANTIATE_TEST_SUITE_P(Machines, EachMachineRestartTest, testing::Values("Piggy bank", "Bubble machine", "Washing machine"));

// A story takes the runner out of its machine, and ends only after the game.
TEST_P(EachMachineRestartTest, ARunnerThatAStoryHadBorrowedBeginsAnew) {
  const char* name = GetParam();
  start(name);
  ASSERT_TRUE(sendBear(name));
  game().run(2);
  HouseCreatures::Instance->GetAnimalObject("bear")->get<GrownAnimal>()->GetReadyForStoryTime({}, {});
  game().run(2);
  // The slot is empty when the game is killed, so the return below can come only from what was
  // saved.
  EXPECT_FALSE(isBusy(name));
  const int before = allStars();
  kill();
  start(name);
  game().run(1.5);
  EXPECT_TRUE(isBusy(name));
  EXPECT_EQ(allStars(), before);
}

// The moments: just before the round ends, while the runner jumps out and nothing is saved yet, and when the runner stands on
// the floor again.
TEST_F(MachineRestartTest, TheLastStepPaysOnce) {
  for (const char* name : {"Washing machine", "Bubble machine"})
    for (const auto& [moment, later] : {std::pair(-1.0, 0), {-1.0, 3600}, {0.4, 0}, {1.2, 3600}}) {
      SCOPED_TRACE(testing::Message() << name << " at " << moment << ", back after " << later);
      start(name);
      ASSERT_TRUE(sendBear(name));
      game().run(1.2);
      const int before = allStars();
      hurry(*machine(name), 3);
      if (moment > 0) {
        // The entry disappears when the round ends, and positive moments are counted from there.
        ASSERT_TRUE(game().runUntil([] { return !QPMManager::Instance->recordedInteractions.contains("bear"); }, 5));
      }
      // Negative moments count back from the hurried end: -1 runs 3 - 1 = 2 seconds and stops one
      // second before it.
      game().run(moment > 0 ? moment : 3 + moment);
      kill();
      pass(later);
      start(name);
      EXPECT_TRUE(game().runUntil([&] { return !isBusy(name) && QPMManager::Instance->recordedInteractions.empty(); }, 10));
      game().run(1);
      // Wages are the same whether the round ended before the kill, during the break or after the
      // restart.
      EXPECT_EQ(allStars() - before, std::string(name) == "Bubble machine" ? 0 : 3);
      beginAnew();
    }
}

TEST_F(MachineRestartTest, EachStarOfThePigFallsOnce) {
  for (const int fallen : {1, 2, 3})
    for (const int later : {0, 3600}) {
      SCOPED_TRACE(testing::Message() << fallen << " have fallen, back after " << later);
      start(kPig);
      const int before = allStars();
      ASSERT_TRUE(sendBear(kPig));
      game().run(6);
      hurry(*machine(kPig), 12);
      ASSERT_TRUE(game().runUntil([&] { return allStars() - before == fallen; }, 40));
      // Lets the pig go on a little after the awaited star, so the kill does not coincide with it.
      // More stars may have fallen by then, which is why seen is counted anew and printed on
      // failure.
      game().run(1.05);
      const int seen = allStars() - before;
      kill();
      pass(later);
      start(kPig);
      game().runUntil([&] { return !isBusy(kPig); }, 60);
      game().run(1);
      // Stars from before the kill and those paid after it must add up to 3: with 1 seen, 2 have
      // to follow.
      EXPECT_EQ(allStars() - before, 3) << seen;
      beginAnew();
    }
}

TEST_F(MachineRestartTest, DamagedRecordsStopNobody) {
  expectedError = "QPMM - wrong number of arguments";
  // Covers empty text, missing and surplus separators, an unknown machine or creature, and control
  // characters.
  for (const char* text : {"", "bear", "bear|", "bear|PiggyBank;", "|||;;", "bear|Nothing", "\x01\x02|PiggyBank", "nobody|PiggyBank"}) {
    SCOPED_TRACE(text);
    start(kPig, [&] {
      SavedData::SetString(QPMManager::SAVEDATA_KEY, text);
      SavedData::SetString("Timer_PiggyBankTimerKey_StartTime", "2|x");
      SavedData::SetString(PiggyBank::KEY_GIVEN, "noise");
    });
    game().run(1);
    // A record that is still readable may put the bear back by itself. Then sendBear() is skipped,
    // as it would interrupt the running round.
    EXPECT_TRUE(isBusy(kPig) || sendBear(kPig));
    beginAnew();
  }
}
