/*
 * Drives one grown owl in the loaded house through its animation tracks, its gaze and the pace of
 * its needs, and also checks the height that a thing on the floor is given. The fixture spawns a
 * fresh owl for each test. Callbacks made with `tell` leave words in the notes, so a test advances
 * the game, takes the notes and compares them with what should have been reported by then.
 */
#include "game/creatures/Adult.h"
#include "game/creatures/bodies/AnimalEditModeFlooring.h"
#include "tests/game/creatures/CreatureHouse.h"

using namespace nibbets;
using Words = std::vector<std::string>;

class AnimalTest : public CreatureHouse {
 protected:
  AnimalTest() : owl(adult("owl")) {}
  Animal::Callback tell(const std::string& what) {
    return [this, what] { note(what); };
  }
  float lengthOf(const std::string& animation) { return owl->skeletonAnimation->data->animation(animation)->length; }
  Ref<Adult> owl;
};

TEST_F(AnimalTest, ATrackPlaysForOneCallerAtATime) {
  owl->PlayAnimation("food/bodyFrontEat01", false, TrackBody, tell("replaced"));
  owl->PlayAnimation("emotions/facePositive01", true, TrackFace, tell("face"));
  owl->PlayAnimationFor("idle/bodyFrontIdle02", 1, TrackBody, tell("body"));
  run(0.9);
  // Stops just short of the 1 asked for above and drops what was noted so far, so the counts below
  // cover only the stretch in which the movement ends.
  takeNotes();
  run(10);  // a looping movement reports its end only once, too
  auto told = takeNotes();
  EXPECT_EQ(std::count(told.begin(), told.end(), "body"), 1);
  EXPECT_EQ(std::count(told.begin(), told.end(), "replaced"), 0);
}

TEST_F(AnimalTest, RepeatsAsOftenAsItWasAsked) {
  const std::string bite = "food/bodyFrontEat01";
  // Asking for 0 rounds still plays one. The time until the callback gives the count: 4 rounds
  // must take four lengths, within 0.1.
  const struct { int asked, played; } cases[] = {{0, 1}, {1, 1}, {4, 4}};
  for (auto& c : cases) {
    bool isDone = false;
    const double begin = Time::game();
    owl->PlayLoopAnimation(bite, c.asked, TrackBody, [&] { isDone = true; });
    ASSERT_TRUE(runUntil([&] { return isDone; }));
    EXPECT_NEAR(Time::game() - begin, lengthOf(bite) * static_cast<float>(c.played), 0.1) << c.asked;
  }
}

TEST_F(AnimalTest, ProgressEndsAtOneEvenWithoutAnyLength) {
  expectError("there is no such animation");
  for (const char* animation : {"food/bodyFrontEat01", "there is no such animation"}) {
    std::vector<float> progress;
    owl->PlayAnimation(animation, false, TrackBody, tell("done"), [&](float share) { progress.push_back(share); });
    EXPECT_TRUE(progress.empty());
    ASSERT_TRUE(runUntil([&] { return !notes.empty(); }, 10));
    EXPECT_EQ(takeNotes(), Words{"done"});
    EXPECT_EQ(progress.back(), 1);
    EXPECT_TRUE(std::is_sorted(progress.begin(), progress.end()));
  }
}

TEST_F(AnimalTest, LooksAtSomethingAsLongAsItIsThere) {
  const auto eyes = owl->eyeController->eyeControl;
  const auto ball = SceneObject::create("ball");
  owl->StartFollowWithEyes(Ref<Transform>(ball->transform));
  ball->transform->setPosition({4, 2, 0});
  run(1);
  EXPECT_LT(glm::distance(eyes->transform->position(), glm::vec3(4, 2, 0)), 0.3);
  destroy(ball);
  run(0.1);
  // Nobody tells the owl to stop looking. The eyes have to notice by themselves that their target
  // is gone.
  EXPECT_EQ(eyes->mode, UtilityBone::Mode::Follow);
}

TEST_F(AnimalTest, NeedsRunOutInAboutTheTimeThatItIsActive) {
  // The cat's needs run out within 1, 15 and 120 seconds as a baby, a kid and an adult.
  const struct {
    Stage stage;
    double chance;
    int change;
  } cases[] = {{Stage::Baby, 0, 80}, {Stage::Baby, 0.5, 100}, {Stage::Kid, 0, 6}, {Stage::Kid, 0.9, 8}, {Stage::Adult, 0, 1}, {Stage::Adult, 0.9, 1}};
  owl->animalKey = "cat";
  owl->needUpdateInterval = 1;
  for (auto& c : cases) {
    creatures().SetAnimalStage("cat", c.stage);
    // Fixes the next random draw, so it must come before the calculation. For a kid, 100 points
    // over 15 seconds are about 6.7 a step, which chance moves between 6 and 8 here; an adult's
    // 0.8 becomes 1, not 0.
    Random::next({c.chance});
    owl->CalculateChangeValue();
    EXPECT_EQ(owl->changeValue, c.change) << AnimalManager::StageName(c.stage) << " " << c.chance;
  }
}

TEST_F(AnimalTest, ThingsKeepToTheRisingFloor) {
  const auto thing = SceneObject::create("thing");
  thing->transform->setPosition({1, 5, 2});
  thing->add<AnimalEditModeFlooring>();
  frame();
  EXPECT_NEAR(thing->transform->position().y, 0.72794f, 1e-4f);
}
