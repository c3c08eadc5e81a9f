/*
 * Runs jumps on the game clock and checks the way, the movements and the reports. JumpToInstant is
 * in the air at once, JumpTo runs up first, JumpToDynamic finds its own time, and Bounce repeats
 * on the spot. The notes show whether a jump was "done" or "ended", and in which order the
 * callbacks came.
 */
#include "game/creatures/bodies/JumpingController.h"
#include "tests/game/creatures/bodies/BodyTest.h"

using namespace nibbets;

class JumpingTest : public BodyTest {
 protected:
  using Landing = JumpLandingType;
  Ref<JumpingController> jumper = ready<JumpingController>();
};

TEST_F(JumpingTest, FliesInAnArcOverTheStraightWay) {
  body->transform->setPosition({1, 0, 0});
  jumper->JumpToInstant({3, 1, 0}, 1, 0.5f, Landing::None, false, tellEnd());
  EXPECT_EQ(shown(), "jump/bodyRightJumpFly01");
  run(0.5);
  EXPECT_NEAR(x(), 2, 0.05);
  // Halfway along the straight line y is 0.5, and the jump's own height of 0.5 is added there.
  EXPECT_NEAR(y(), 1, 0.05);
  EXPECT_NEAR(jumper->GetProgress(), 0.5, 0.05);
  ASSERT_TRUE(runUntil([&] { return !notes.empty(); }, 1));
  EXPECT_EQ(takeNotes(), Words{"done"});
  EXPECT_EQ(body->transform->position(), glm::vec3(3, 1, 0));
  // A progress of -1 means that there is no jump.
  EXPECT_EQ(jumper->GetProgress(), -1);
  EXPECT_FALSE(jumper->isJumping);
}

TEST_F(JumpingTest, TimeAndHeightFollowFromTheDistance) {
  // Ten is five times as far as two but takes only 2.5 times as long, and both jumps rise to the
  // same 1.5.
  const struct { float distance, time; } cases[] = {{2, 0.8f}, {10, 2}};
  for (auto& c : cases) {
    body->transform->setPosition({0, 0, 0});
    jumper->JumpToDynamic({-c.distance, 0, 0}, 1, Landing::None, false, tellEnd(), {}, true);
    EXPECT_EQ(shown(), "jump/bodyLeftJumpFly01");
    const double begin = Time::game();
    float highest = 0;
    // The comma notes the height of every frame before it looks for the end. takeNotes also clears
    // the note, so the next case starts with none.
    ASSERT_TRUE(runUntil([&] { return highest = std::max(highest, y()), !takeNotes().empty(); }, 5));
    EXPECT_NEAR(Time::game() - begin, c.time, 0.05) << c.distance;
    EXPECT_NEAR(highest, 1.5, 0.02) << c.distance;
  }
}

TEST_F(JumpingTest, TheUsualJumpRunsUpAndLands) {
  // A time of -1 selects defaultTime, on which the wait below relies.
  jumper->JumpTo({1, 0, 0}, -1, -1, Landing::Instant, false, tellEnd(), tell("ground"));
  EXPECT_EQ(shown(), "jump/bodyRightJumpStart01");
  run(lengthOf("jump/bodyRightJumpStart01") + jumper->defaultTime + 0.15);
  EXPECT_EQ(shown(), "jump/bodyRightJumpEnd01");
  // The body has reached the ground but its landing still plays, so the progress stays at 1 and
  // "done" has not been noted.
  EXPECT_EQ(jumper->GetProgress(), 1);
  run(1);
  EXPECT_EQ(takeNotes(), (Words{"ground", "done"}));
}

TEST_F(JumpingTest, SlidesOnAsLongAsItsLandingLasts) {
  const auto& landing = "jump/bodyLeftJumpSlide01";
  jumper->JumpToInstant({-2, 0, 0}, 0.3f, 0.5f, Landing::Slide, false, tellEnd());
  ASSERT_TRUE(runUntil([&] { return !notes.empty(); }, 5));
  // The body slides on past its target, for the length of the landing less 0.1 seconds.
  EXPECT_NEAR(x(), -2 - jumper->slideDistancePerSecond * (lengthOf(landing) - 0.1f), 0.02);
}

TEST_F(JumpingTest, ALandingThatTellsOfNoSlideEndsAllTheSame) {
  jumper->jumpEndRightRefs = {movement("jump/bodyRightJumpEnd01")};
  jumper->Init();
  for (const bool isReplaced : {false, true}) {
    jumper->JumpToInstant({x() + 1, 0, 0}, 0.1f, 0.5f, Landing::Slide, false, tellEnd());
    run(0.2);
    // In the second round the landing is pushed off its track, so the jump cannot count on seeing
    // it finish.
    if (isReplaced) skeleton->state()->set(TrackBody, "idle/bodyFrontIdle01", true);
    run(2);
    EXPECT_EQ(takeNotes(), Words{"done"}) << isReplaced;
  }
}

TEST_F(JumpingTest, TellsHowItEnded) {
  jumper->JumpToInstant({5, 0, 0}, 1, 1, Landing::None, false, tellEnd("first "));
  run(0.5);
  const float middle = x();
  jumper->JumpToInstant({0, 0, 0}, 0.5f, 1, Landing::None, false, tellEnd("second "));
  run(0.1);
  EXPECT_LT(x(), middle);
  // The second jump starts where the first had got to. After 0.1 of its 0.5 seconds it has gone a
  // fifth of the way back, so x is about 0.8 of middle.
  EXPECT_GT(x(), 0.5f * middle);
  // End(false) lets the body fly on to its target. Then the jump reports "ended", and after it the
  // caller is answered. The first jump was replaced and reports nothing.
  jumper->End(false, tell("asked"));
  EXPECT_TRUE(jumper->isJumping);
  run(1);
  EXPECT_EQ(takeNotes(), (Words{"second ended", "asked"}));
  EXPECT_EQ(x(), 0);

  jumper->JumpTo({5, 0, 0}, 1, 1, Landing::Any, false, tellEnd());
  jumper->End(false, tell("asked"));
  // The body is still in its run-up and has not moved. The urgent End does not wait for the
  // flight, and both callers are answered in the order they asked.
  jumper->End(true, tell("urged"));
  run(2);
  EXPECT_EQ(takeNotes(), (Words{"ended", "asked", "urged"}));
  EXPECT_EQ(x(), 0);
  jumper->JumpToInstant({0, 0, 0}, 0.1f, 1, Landing::None, false, tellEnd());  // this jump is not interrupted
  run(0.5);
  EXPECT_EQ(takeNotes(), Words{"done"});
}

TEST_F(JumpingTest, ACallbackMayBeginTheNextJump) {
  const auto back = [this](bool) { jumper->JumpToInstant({0, 0, 0}, 0.5f, 1, Landing::None, false, tellEnd()); };
  jumper->JumpToInstant({1, 0, 0}, 0, 1, Landing::None, false, back);
  EXPECT_EQ(x(), 1);
  // A time of 0 finishes the first jump inside the call, and its callback starts the next one. The
  // first must not clear the flag after that.
  EXPECT_TRUE(jumper->isJumping);
  jumper->End(true, {});
  EXPECT_EQ(takeNotes(), Words{"ended"});
  run(1);
  // No frame passed before End(true), so the body stays where the second jump began.
  EXPECT_EQ(x(), 1);
}

TEST_F(JumpingTest, BouncesOnTheSpot) {
  const double begin = Time::game();
  jumper->Bounce(3, 1, 0.6f, tellEnd(), 0.5f, tell("up"), tell("down"));
  run(0.35);
  EXPECT_NEAR(y(), 0.6, 0.05);
  ASSERT_TRUE(runUntil([&] { return !jumper->isJumping; }, 10));
  // Each of the three rounds lasts as long as the movement plus the pause of 0.5 seconds.
  EXPECT_NEAR(Time::game() - begin, 3 * (lengthOf("jump/bodyFrontBounce01") + 0.5), 0.15);
  EXPECT_EQ(takeNotes(), (Words{"up", "down", "up", "down", "up", "down", "done"}));
  EXPECT_EQ(y(), 0);
}
