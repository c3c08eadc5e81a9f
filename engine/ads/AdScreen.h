#pragma once

#include <functional>
#include <string>

namespace engine {

// The one advertisement that may cover the game. The game stands still while the advertisement is up, as on a device:
// the frame that called `show` ends, and then there are no frames, no game time and no input until `close`.
class AdScreen {
 public:
  using Closed = std::function<void(bool completed)>;

  // False when an advertisement is up already. `closed` is called in the next frame, before anything else that waits
  // for that frame.
  static bool show(const std::string& title, Closed closed);
  static bool isUp();
  static const std::string& title();
  static int number();  // of the advertisement that was shown last, counted from 1

  // For the view that shows the advertisement: `completed` tells whether the player has seen all of it.
  static void close(bool completed);
  // Closes the advertisement after some seconds of real time, for tests.
  static void closeAfter(double seconds, bool completed);

  static void endFrame();  // for the frame loop
  static void runTime();
};

}  // namespace engine
