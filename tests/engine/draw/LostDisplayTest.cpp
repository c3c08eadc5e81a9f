#include "engine/draw/LostDisplay.h"

#include <X11/Xlib.h>

#include "engine/testkit/GameTest.h"

using namespace engine;

struct LostDisplayTest : GameTest {};

TEST_F(LostDisplayTest, OnlyALostWindowOrDisplayIsAGoodEnd) {
  saveWhenDisplayIsLost();
  const auto onError = XSetErrorHandler(nullptr);
  const auto onLostConnection = XSetIOErrorHandler(nullptr);
  const auto end = [&](unsigned char code) {
    XErrorEvent error{};
    error.error_code = code;
    onError(nullptr, &error);
  };
  EXPECT_EXIT(end(BadWindow), testing::ExitedWithCode(0), "X error 3");
  EXPECT_EXIT(end(BadMatch), testing::ExitedWithCode(1), "X error 8");
  EXPECT_EXIT(onLostConnection(nullptr), testing::ExitedWithCode(0), "display has gone");
}
