/*
 * Runs the sleep controller frame by frame and checks which movement the body shows and what is
 * reported at the end. The callback of a sleep and the callbacks given to `End` write into one
 * list of notes, so the order of the notes is the order in which the callers were told.
 * `takeNotes` also empties that list, which lets a test check that nothing more follows. The last
 * test does the same with eating.
 */
#include "game/creatures/bodies/EatingController.h"
#include "game/creatures/bodies/SleepController.h"
#include "tests/game/creatures/bodies/BodyTest.h"

using namespace nibbets;

class SleepTest : public BodyTest {
 protected:
  // `before` moves the whole span into the past, not only its start. The share is noted in rounded
  // tenths: waking after 15 of 30 seconds gives "woken 5".
  void sleep(int time, std::int64_t before = 0) {
    const auto now = Time::unixSeconds() - before;
    sleeper->StartSleepFor({now, now + time}, Direction::Left,
                           [this](bool isSlept, float share) { note((isSlept ? "slept " : "woken ") + std::to_string(std::lround(share * 10))); });
  }
  Ref<SleepController> sleeper = ready<SleepController>();
};

TEST_F(SleepTest, StirsEveryEightSecondsAndWakes) {
  Random::seed(3);
  sleep(30);
  EXPECT_EQ(shown(), "sleep/bodyLeftSleepStart01");
  int stirred = 0;
  std::string before = shown(), side = "Left";
  while (notes.empty() && Time::game() < 60) {
    frame();
    const auto now = shown();
    if (now == before) continue;
    before = now;
    EXPECT_NE(now.find(side), std::string::npos) << now << " on the side " << side;
    const bool isTurning = now.find("Turn") != std::string::npos;
    stirred += isTurning || now.find("Action") != std::string::npos;
    // A turn is named after the side it starts from, so the side changes only after the name was
    // checked.
    if (isTurning) side = side == "Left" ? "Right" : "Left";
  }
  // Stirring at 8, 16 and 24 seconds makes three; the next would come at 32, after the end.
  EXPECT_EQ(stirred, 3);
  EXPECT_EQ(takeNotes(), Words{"slept 10"});
  EXPECT_FALSE(sleeper->IsSleeping);
}

TEST_F(SleepTest, SleepsAlreadyWhenItFellAsleepEarlier) {
  skeleton->state()->clear(TrackBody);
  sleep(30, 5);
  run(0.1);
  EXPECT_EQ(shown(), "sleep/bodyLeftSleep01");
}

TEST_F(SleepTest, TellsHowMuchItSlept) {
  sleeper->End(true, tell("not asleep"));
  sleep(30);
  run(15);
  sleeper->End(true, tell("asked"));
  EXPECT_EQ(takeNotes(), (Words{"asked", "woken 5"}));
  EXPECT_FALSE(sleeper->IsSleeping);
  run(40);
  EXPECT_TRUE(takeNotes().empty());
}

TEST_F(SleepTest, EveryoneWhoWakesItIsToldOnce) {
  for (const bool isHurried : {false, true}) {
    sleep(20);
    run(6);
    sleeper->End(false, tell("first"));
    EXPECT_EQ(shown(), "sleep/bodyLeftSleepEnd01");
    run(0.1);
    sleeper->End(false, tell("second"));
    sleeper->End(false, tell("third"));
    // Nobody is told while the waking movement plays. Then the first caller comes before the
    // sleep's own report, and those who asked during the waking come after it.
    EXPECT_TRUE(notes.empty());
    if (isHurried) sleeper->End(true, tell("hurried"));
    run(5);
    EXPECT_EQ(takeNotes(), isHurried ? (Words{"first", "hurried", "woken 3", "second", "third"}) : (Words{"first", "woken 3", "second", "third"}));
  }
}

TEST_F(SleepTest, ASecondSleepTakesThePlaceOfTheFirst) {
  sleep(5);
  run(1);
  sleep(10);
  EXPECT_EQ(logged(LogType::Warning, "Attempted to inititate a sleep cycle"), 1);
  // This is 9 seconds in, past the end of the first sleep at 5. Its callback stays silent, and the
  // second sleep ends at 11.
  run(8);
  EXPECT_TRUE(notes.empty());
  run(10);
  EXPECT_EQ(takeNotes(), Words{"slept 10"});
}

TEST_F(SleepTest, EatsUpWhatItBegan) {
  const auto eater = body->add<EatingController>();
  eater->bodyFrontEatStartRefs = {movement("food/bodyFrontEatStart01")};
  eater->bodyFrontEatRefs = {movement("food/bodyFrontEat01")};
  eater->bodyFrontEatEndRefs = {movement("food/bodyFrontEatEnd01")};
  eater->Init();
  eater->StartEatFor(3, tell("eaten"));
  run(lengthOf("food/bodyFrontEatStart01") + 1);
  EXPECT_EQ(shown(), "food/bodyFrontEat01");
  eater->End(true, tell("asked"));
  // Even with `true`, `End` lets the closing movement play, and both callbacks wait for it.
  run(2.1);
  EXPECT_EQ(shown(), "food/bodyFrontEatEnd01");
  run(3);
  EXPECT_EQ(takeNotes(), (Words{"asked", "eaten"}));
}
