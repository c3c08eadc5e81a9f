/*
 * Feeds finger and mouse events to Input and checks what the game hears of them in each frame.
 * Events are handed over between frames, `frame` turns them into the touches of that frame, and
 * `phases` writes these down in short. A finger's own number, such as 77, is replaced by a small
 * one that starts at 0. The later tests are about telling the finger that means something from a
 * hand that only rests, and about second taps on things that have already gone.
 */
#include "engine/input/Input.h"

#include "engine/testkit/GameTest.h"

using namespace engine;

class InputTest : public GameTest {
 protected:
  std::string phases(int frames) {  // finger and first letter of its phase, such as "0B 1M"; frames are separated by " | "
    std::string text;
    for (int i = 0; i < frames; ++i) {
      frame();
      if (i > 0) text += " |";
      // The phase picks its letter by number, so "BMSEC" must keep the order of TouchPhase. A
      // frame without touches adds nothing but its bar: "0B | 0E |" is a finger that begins, ends
      // and is gone.
      for (auto& touch : Input::touches()) text += (text.empty() ? "" : " ") + std::to_string(touch.finger) + "BMSEC"[static_cast<int>(touch.phase)];
    }
    return text;
  }
};

TEST_F(InputTest, AFingerHasOnePhaseAFrame) {
  Input::fingerDown(77, {1, 1});
  Input::fingerMove(77, {5, 1});
  Input::fingerUp(77, {9, 1});
  // All three events fall into one frame, but the game must see the finger begin before it ends.
  // The end waits for the next frame, and the move gets no frame of its own.
  EXPECT_EQ(phases(3), "0B | 0E |");
}

TEST_F(InputTest, MovesAreSummedAndEndedIsSeenOnce) {
  Input::fingerDown(77, {1, 1});
  frame();
  Input::fingerMove(77, {2, 1});
  Input::fingerMove(77, {5, 3});
  frame();
  // From {1, 1} by way of {2, 1} to {5, 3}: both moves together make {4, 2}.
  EXPECT_EQ(Input::touches()[0].movement, glm::vec2(4, 2));
  EXPECT_EQ(phases(1), "0S");
  Input::fingerUp(77, {5, 3});
  EXPECT_EQ(phases(2), "0E |");
}

TEST_F(InputTest, NumbersAreReusedLowestFirst) {
  Input::fingerDown(10, {0, 0});
  Input::fingerDown(11, {0, 0});
  frame();
  Input::fingerUp(10, {0, 0});
  // The first frame shows finger 0 as ended, and in the second it is gone. Only then is its number
  // free again.
  phases(2);
  Input::fingerDown(12, {0, 0});
  frame();
  // The newcomer gets the free number 0 but stands last in the list, behind finger 1. The order is
  // that of arrival, not of numbers.
  EXPECT_EQ(Input::touches().back().finger, 0);
}

TEST_F(InputTest, TheSameFingerPressedAgainBetweenFramesIsAnother) {
  Input::fingerDown(10, {0, 0});
  frame();
  Input::fingerUp(10, {0, 0});
  Input::fingerDown(10, {8, 0});
  // The old touch still needs this frame for its end and so keeps number 0. The new one has to
  // take 1, although both have the same number outside.
  EXPECT_EQ(phases(2), "0E 1B | 1S");
}

TEST_F(InputTest, TheLeftButtonIsAFingerUnlessSwitchedOff) {
  Input::mouseDown(MouseButton::Left, {3, 3});
  EXPECT_EQ(phases(1), "0B");
  EXPECT_TRUE(Input::isPressed(MouseButton::Left));
  Input::mouseUp(MouseButton::Left, {3, 3});
  phases(2);
  Input::setMouseIsFinger(false);
  Input::mouseDown(MouseButton::Left, {3, 3});
  EXPECT_EQ(phases(1), "");
  // The button no longer makes a touch, but the pointer still follows it.
  EXPECT_TRUE(Input::isPointerHeld());
}

TEST_F(InputTest, ThePointerIsAFingerThatLandsWhileAnotherLifts) {
  Input::fingerDown(1, {1, 0});
  frame();
  Input::fingerUp(1, {1, 0});
  Input::fingerDown(2, {2, 0});
  frame();
  // One finger lifts and another lands in the same frame. The pointer passes to the new one and
  // does not count as released, which would look like a click.
  EXPECT_TRUE(Input::isPointerPressed() && Input::isPointerHeld() && !Input::isPointerReleased());
  EXPECT_EQ(Input::pointerPosition().x, 2);
  Input::fingerUp(2, {3, 0});
  frame();
  EXPECT_TRUE(Input::isPointerReleased());
  EXPECT_EQ(Input::pointerPosition().x, 3);
}

TEST_F(InputTest, WithoutMultiTouchOnlyOneFingerCounts) {
  Input::fingerDown(1, {0, 0});
  Input::fingerDown(2, {0, 0});
  frame();
  Input::setMultiTouch(false);
  Input::fingerMove(1, {100, 0});
  Input::fingerDown(3, {0, 0});
  // The first finger stays, the second is canceled, and the third is not heard at all.
  EXPECT_EQ(phases(2), "0M 1C | 0S");
  Input::cancelFingers();
  EXPECT_EQ(phases(2), "0C |");

  Input::fingerDown(4, {0, 0});  // a thumb that only rests on the picture
  run(0.6);
  Input::fingerDown(5, {0, 0});
  // The first finger has rested for 0.6 seconds, so the new one takes its place: one is canceled
  // and the other begins in the same frame.
  EXPECT_EQ(phases(2), "0C 1B | 1S");

  Input::fingerMove(5, {50, 0});  // a thumb that slides before it rests
  run(3);
  Input::fingerDown(6, {0, 0});
  // Having slid once does not help a finger for good. After 3 seconds of rest it too gives way,
  // and the new one gets the free number 0.
  EXPECT_EQ(phases(2), "1C 0B | 0S");
}

// The heel of a hand comes down shortly before or after the finger that paints or taps.
TEST_F(InputTest, WithoutMultiTouchTheFingerThatMovesOrTapsFirstCounts) {
  constexpr int kHeel = 1, kFinger = 2;
  constexpr glm::vec2 heel{300, 100}, place{100, 300};
  Input::setMultiTouch(false);
  // Negative numbers mean that the finger lands first, and 0 that both land before the same frame.
  // A way of 0 is a tap, and 60 is a stroke.
  for (const int framesBetween : {-24, -1, 0, 1, 24})
    for (const float way : {0, 60}) {
      SCOPED_TRACE(std::to_string(framesBetween) + " frames, " + std::to_string(way) + " pixels");
      std::vector<Touch> ended;
      const auto watch = [&](int frames) {
        for (; frames > 0; --frames) {
          frame();
          // Never may two touches begin in one frame, as the game is to hear of one finger at a
          // time.
          EXPECT_LE(std::ranges::count(Input::touches(), TouchPhase::Began, &Touch::phase), 1);
          std::ranges::copy_if(Input::touches(), std::back_inserter(ended), [](auto& touch) { return touch.phase == TouchPhase::Ended; });
        }
      };
      const bool isHeelFirst = framesBetween > 0;
      Input::fingerDown(isHeelFirst ? kHeel : kFinger, isHeelFirst ? heel : place);
      watch(std::abs(framesBetween));
      Input::fingerDown(isHeelFirst ? kFinger : kHeel, isHeelFirst ? place : heel);
      watch(3);
      Input::fingerMove(kFinger, place + glm::vec2(way, 0));
      watch(3);
      Input::fingerUp(kFinger, place + glm::vec2(way, 0));
      // The heel stays down long after the finger has gone. Lifting it then must not count as a
      // tap, so `ended` holds the finger alone.
      watch(60);
      Input::fingerUp(kHeel, heel);
      watch(3);
      ASSERT_EQ(ended.size(), 1u);
      EXPECT_EQ(ended.front().position, place + glm::vec2(way, 0));
      EXPECT_EQ(ended.front().way, way) << "the game hears of the finger from where it came down";
    }
}

// A heel that brushes the paper shortly may tap, but a finger that waits meanwhile still paints. After a stroke no heel taps.
TEST_F(InputTest, WithoutMultiTouchAStrokeCountsWhenTheHeelIsLiftedFirstOrLast) {
  Input::setMultiTouch(false);
  for (const bool isHeelLast : {false, true}) {
    std::vector<Touch> ended;
    const auto watch = [&] {
      for (int i = 0; i < 5; ++i) {
        frame();
        std::ranges::copy_if(Input::touches(), std::back_inserter(ended), [](auto& touch) { return touch.phase == TouchPhase::Ended; });
      }
    };
    Input::fingerDown(1, {300, 100});
    watch();
    Input::fingerDown(2, {100, 300});
    watch();
    if (!isHeelLast) Input::fingerUp(1, {300, 100});
    watch();
    Input::fingerMove(2, {200, 300});
    watch();
    Input::fingerUp(2, {200, 300});
    watch();
    if (isHeelLast) Input::fingerUp(1, {300, 100});
    watch();
    // A heel lifted before the stroke counts as a short tap, and the stroke follows: 2. When it is
    // lifted after the stroke, only the stroke counts: 1.
    ASSERT_EQ(ended.size(), isHeelLast ? 1u : 2u);
    EXPECT_EQ(ended.back().way, 100) << "from where it came down";
    run(1);
  }
}

// During a slow frame, one finger may tap and another one begin to paint.
TEST_F(InputTest, WithoutMultiTouchATapIsHeardBeforeTheStrokeThatFollows) {
  Input::setMultiTouch(false);
  Input::fingerDown(1, {300, 100});
  Input::fingerDown(2, {100, 300});
  Input::fingerUp(2, {100, 300});
  Input::fingerMove(1, {400, 100});
  // All four events come before the first frame. Finger 2 is heard first, as 0, because its tap is
  // complete, although finger 1 came down earlier. The stroke begins as 1 once the tap has ended.
  EXPECT_EQ(phases(4), "0B | 0E | 1B | 1M");
}

TEST_F(InputTest, TremblingIsNoMovement) {
  Input::fingerDown(1, {100, 100});
  for (int i = 0; i < 120; ++i) {
    Input::fingerMove(1, {100 + i % 2, 100 - i % 3});
    frame();
  }
  // The finger keeps within 1 pixel sideways and 2 upwards, and even 120 frames of that must not
  // add up to a way.
  EXPECT_EQ(Input::touches().front().way, 0);
  EXPECT_TRUE(Input::touches().front().rests());
  Input::fingerMove(1, {140, 100});
  frame();
  // The last trembling position is {101, 98}, so the way is about 39 or 40, depending on where it
  // is measured from. The tolerance allows both.
  EXPECT_NEAR(Input::touches().front().way, 40, 2);
  EXPECT_TRUE(Input::touches().front().moves());
}

TEST_F(InputTest, AFingerThatRestsBesideASwipeMeansNoTap) {
  for (auto& [secondsDown, phase] : std::map<double, TouchPhase>{{0.2, TouchPhase::Ended}, {0.7, TouchPhase::Canceled}})
    for (const float way : {10, 50}) {
      Input::fingerDown(1, {10, 10});
      run(secondsDown - 0.1);
      Input::fingerDown(2, {500, 100});
      Input::fingerMove(2, {500 + way, 100});
      run(0.1);
      Input::fingerUp(1, {10, 10});
      frame();
      // Two things together cancel the tap: the finger was down for 0.7 seconds, and the other one
      // moved by 50 pixels meanwhile. A short touch, or a neighbour that moves by only 10, leaves
      // it a tap.
      EXPECT_EQ(Input::touches().front().phase, way == 10 ? TouchPhase::Ended : phase) << secondsDown << " seconds, " << way << " pixels";
      Input::cancelFingers();
      run(0.1);
    }
}

TEST_F(InputTest, TheSecondTapOnWhatIsGoneIsHeardOnlyWhenItSwipes) {
  bool isGone = false;
  for (auto& [gone, begins] : std::map<bool, std::string>{{false, "0B | 0S"}, {true, " |"}}) {
    isGone = gone;
    // The function tells Input whether the thing tapped has gone. If so, a touch that lands nearby
    // soon after, here 20 pixels away after 0.2 seconds, is held back, since it was meant for that
    // thing. Once it moves by 80 pixels it is a swipe and begins late, with its movement in the
    // next frame.
    Input::noteTap({100, 100}, [&] { return isGone; });
    run(0.2);
    Input::fingerDown(1, {120, 100});
    EXPECT_EQ(phases(2), begins);
    Input::fingerMove(1, {200, 100});
    EXPECT_EQ(phases(2), gone ? "0B | 0M" : "0M | 0S");
    Input::fingerUp(1, {200, 100});
    run(0.5);
  }
}

TEST_F(InputTest, ASecondTapMayComeHalfASecondAfterTheFirstWasLifted) {
  Input::fingerDown(1, {100, 100});
  frame();
  Input::noteTap({100, 100});  // answered at once
  // In the first pass the finger lands 0.4 seconds after the lift, but 0.6 seconds after the tap
  // was noted. It still counts, so the half second runs from the lift. Each pass leaves its finger
  // down for the next one to lift.
  for (const auto& [pause, isSecond] : {std::pair(0.4, true), {0.6, false}}) {
    run(0.2);
    Input::fingerUp(1, {100, 100});
    run(pause);
    Input::fingerDown(1, {100, 100});
    frame();
    EXPECT_EQ(Input::touches()[0].isSecondTap, isSecond) << pause;
  }
}

TEST_F(InputTest, ThePointerStaysWhenASecondTapSwipes) {
  Input::noteTap({100, 100}, [] { return true; });
  Input::fingerDown(1, {100, 100});
  Input::fingerDown(2, {500, 100});
  frame();
  Input::fingerMove(1, {200, 100});
  phases(2);
  EXPECT_EQ(Input::touches().size(), 2u);
  // Finger 1 was held back as a second tap, so finger 2 became the pointer. When finger 1 is heard
  // at last, the pointer must not jump to it.
  EXPECT_EQ(Input::pointerPosition().x, 500);
}

// A child taps the cross of a window again and again, while a thumb holds the tablet. The window covers a drawing.
TEST_F(InputTest, TappingOnAndOnStaysUnheardWhenMultiTouchGoesOff) {
  Input::fingerDown(1, {900, 600});
  run(0.6);
  Input::noteTap({100, 100}, [] { return true; });
  Input::fingerDown(2, {100, 100});
  run(0.4);
  Input::setMultiTouch(false);
  Input::fingerUp(2, {100, 100});
  run(0.2);
  Input::fingerDown(2, {100, 100});
  // Only the thumb is heard, in both frames. The last tap lands more than 0.5 seconds after the
  // first was noted but 0.2 after the latest lift, so it is still held back. It must not push out
  // the resting thumb either, as a new finger otherwise would without multi-touch.
  EXPECT_EQ(phases(2), "0S | 0S");
}
