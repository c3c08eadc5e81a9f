#pragma once

#include <functional>
#include <string>

namespace engine {

// The one advertisement that may cover the game. While it is up the game stands still, as on a device: the frame in
// which it was asked for ends, and then come no frames, no game time and no input until it closes.
class AdScreen {
 public:
  using Closed = std::function<void(bool completed)>;

  // False when there is one already. `closed` is called in the next frame, before anything else that waits there.
  static bool show(const std::string& title, Closed closed);
  static bool isUp();
  static const std::string& title();
  static int number();  // of the one that was shown last, counted from 1

  // For its view: the player has seen it to the end, or not.
  static void close(bool completed);
  // Closes by itself after some seconds of real time, for tests.
  static void closeAfter(double seconds, bool completed);

  static void endFrame();  // for the frame loop
  static void runTime();
};

}  // namespace engine
