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
      for (auto& touch : Input::touches()) text += (text.empty() ? "" : " ") + std::to_string(touch.finger) + "BMSEC"[static_cast<int>(touch.phase)];
    }
    return text;
  }
};

TEST_F(InputTest, AFingerHasOnePhaseAFrame) {
  Input::fingerDown(77, {1, 1});
  Input::fingerMove(77, {5, 1});
  Input::fingerUp(77, {9, 1});
  EXPECT_EQ(phases(3), "0B | 0E |");
}

TEST_F(InputTest, MovesAreSummedAndEndedIsSeenOnce) {
  Input::fingerDown(77, {1, 1});
  frame();
  Input::fingerMove(77, {2, 1});
  Input::fingerMove(77, {5, 3});
  frame();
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
  phases(2);
  Input::fingerDown(12, {0, 0});
  frame();
  EXPECT_EQ(Input::touches().back().finger, 0);
}

TEST_F(InputTest, TheSameFingerPressedAgainBetweenFramesIsAnother) {
  Input::fingerDown(10, {0, 0});
  frame();
  Input::fingerUp(10, {0, 0});
  Input::fingerDown(10, {8, 0});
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
  EXPECT_TRUE(Input::isPointerHeld());
}

TEST_F(InputTest, ThePointerIsAFingerThatLandsWhileAnotherLifts) {
  Input::fingerDown(1, {1, 0});
  frame();
  Input::fingerUp(1, {1, 0});
  Input::fingerDown(2, {2, 0});
  frame();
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
  EXPECT_EQ(phases(2), "0M 1C | 0S");
  Input::cancelFingers();
  EXPECT_EQ(phases(2), "0C |");

  Input::fingerDown(4, {0, 0});  // a thumb that only rests on the picture
  frame();
  Input::fingerDown(5, {0, 0});
  EXPECT_EQ(phases(2), "0C 1B | 1S");

  Input::fingerMove(5, {50, 0});  // a thumb that slides before it rests
  run(3);
  Input::fingerDown(6, {0, 0});
  EXPECT_EQ(phases(2), "1C 0B | 0S");
}
