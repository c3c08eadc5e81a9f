/*
 * Calls the two X error handlers that saveWhenDisplayIsLost installs, each in a child process:
 * BadWindow and a lost connection must exit with 0, while BadMatch exits with 1.
 */
#include "engine/draw/LostDisplay.h"

#include "engine/core/Log.h"
#include "engine/testkit/GameTest.h"

// The last one, since X defines words such as "Success" as macros.
#include <X11/Xlib.h>

using namespace engine;

struct LostDisplayTest : GameTest {};

TEST_F(LostDisplayTest, OnlyALostWindowOrDisplayIsAGoodEnd) {
  saveWhenDisplayIsLost();
  // Setting a handler returns the one before it, here the one just installed.
  const auto onError = XSetErrorHandler(nullptr);
  const auto onLostConnection = XSetIOErrorHandler(nullptr);
  const auto endByError = [&](unsigned char code) {
    // EXPECT_EXIT matches its pattern against the child's stderr, so the log goes there.
    Log::toErrorStream(true);
    XErrorEvent error{};
    error.error_code = code;
    onError(nullptr, &error);
  };
  EXPECT_EXIT(endByError(BadWindow), testing::ExitedWithCode(0), "window has gone: X error 3");
  EXPECT_EXIT(endByError(BadMatch), testing::ExitedWithCode(1), "X error 8");
  EXPECT_EXIT(onLostConnection(nullptr), testing::ExitedWithCode(0), "");
}
