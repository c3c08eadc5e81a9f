/*
 * Feeds target and current speeds into the walk controller and checks the movement and its rate on
 * the body track. A positive speed goes right and a negative one left. When both speeds agree in
 * direction the loop plays directly, and when they disagree a turn comes first, with braking and
 * dashing off around it at high speeds. The controller keeps its place in such a chain between
 * calls, so the tests call it before each frame.
 */
#include "game/creatures/bodies/WalkController.h"
#include "tests/game/creatures/bodies/BodyTest.h"

using namespace nibbets;

class WalkTest : public BodyTest {
 protected:
  WalkTest() {
    walker = ready<WalkController>();
    walker->runSpeed = 2;
    walker->stopSpeed = walker->startSpeed = 1.5f;
    walker->minTimeScale = 0.3f;
  }
  // The default time gives about three updates, and 0.01 gives exactly one.
  void walk(float target, float current, double time = 0.05) {
    for (double t = 0; t < time; t += 1.0 / 60) {
      walker->UpdateMovementAnimation(target, current);
      frame();
    }
  }
  float rate() const { return skeleton->state()->current(TrackBody)->timeScale; }
  Ref<WalkController> walker;
};

TEST_F(WalkTest, MovesAsFastAsItGoes) {
  const struct {
    float speed;
    const char* shown;
    float rate;
  } cases[] = {{0, "idle/bodyFrontIdle01", 0.3f}, {0.1f, "movement/bodyRightWalk01", 0.3f}, {0.99f, "movement/bodyRightWalk01", 0.99f},
               {1, "movement/bodyRightRun01", 1}, {1.2f, "movement/bodyRightRun01", 0.3f},  {1.8f, "movement/bodyRightRun01", 0.8f},
               {5, "movement/bodyRightRun01", 1}, {-0.5f, "movement/bodyLeftWalk01", 0.5f}, {-1, "movement/bodyLeftRun01", 1}};
  // Below 1 the rate is the speed itself. Above 1 it is the speed less 1, held between 0.3 and 1:
  // 1.8 gives 0.8, 1.2 is raised to 0.3 and 5 is cut to 1. Exactly 1 runs at the full rate.
  for (auto& c : cases) {
    walk(c.speed, c.speed);
    EXPECT_EQ(shown(), c.shown) << c.speed;
    EXPECT_NEAR(rate(), c.rate, 0.001) << c.speed;
  }
}

TEST_F(WalkTest, ALoopGoesOnWhileOnlyTheSpeedChanges) {
  walk(0.5f, 0.5f, 0.2);
  const auto entry = skeleton->state()->current(TrackBody);
  walk(0.8f, 0.8f);
  // The same entry means that the loop was not started again; only its rate may change.
  EXPECT_EQ(skeleton->state()->current(TrackBody), entry);
}

TEST_F(WalkTest, TurnsRoundOnceAndGoesOn) {
  walk(0.5f, 0.5f);
  walk(-0.5f, 0.5f);
  EXPECT_EQ(shown(), "movement/bodyRightTurn01");
  // At speed 0.5 the turn plays at half rate and takes twice its length.
  walk(-0.5f, -0.5f, lengthOf("movement/bodyRightTurn01") / 0.5 + 0.1);
  EXPECT_EQ(shown(), "movement/bodyLeftWalk01");
}

TEST_F(WalkTest, BrakesThenTurnsThenDashesOff) {
  walk(1.5f, 1.5f);
  std::string order;
  for (int i = 0; i < 600 && shown() != "movement/bodyLeftRun01"; ++i) {
    // Only the first update still reports the old speed, so the controller must finish the chain
    // from its own state. Single frames keep short movements from being missed.
    walk(-2, i == 0 ? 1.5f : -2, 0.01);
    if (!order.ends_with(shown() + " ")) order += shown() + " ";
  }
  EXPECT_EQ(order, "movement/bodyRightStop01 movement/bodyRightTurn01 movement/bodyLeftStart01 movement/bodyLeftRun01 ");
}

TEST_F(WalkTest, MovesOnWhenSomethingElseReplacedItsTurn) {
  walk(-0.5f, 0.5f);
  skeleton->state()->set(TrackBody, "idle/bodyFrontIdle01", true);
  run(0.5);
  walk(0.5f, 0.5f);
  // The replaced turn can no longer complete, and the controller must not wait for it.
  EXPECT_EQ(shown(), "movement/bodyRightWalk01");
}

TEST_F(WalkTest, EndingLeavesTheMovementAndBeginsAnewLater) {
  walk(-2, 1.5f);
  walker->End(false, tell("ended"));
  EXPECT_EQ(takeNotes(), Words{"ended"});
  EXPECT_EQ(shown(), "movement/bodyRightStop01");
  walk(0.5f, 0.5f);
  EXPECT_EQ(shown(), "movement/bodyRightWalk01");
}

TEST_F(WalkTest, CountsTheStepsOfItsKind) {
  walker->footStepSounds.clear();
  for (const bool isBird : {false, true}) {
    walker->Init(tell("step"), {}, isBird);
    walker->End(true, {});
    walk(1, 1, 0.5);  // the movements send the step events of birds and of other creatures at the same moments
    // Counting the events of both kinds would give four.
    EXPECT_EQ(takeNotes().size(), 2u) << isBird;
  }
}
