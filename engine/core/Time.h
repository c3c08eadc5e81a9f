#pragma once

#include <cstdint>
#include <functional>

namespace engine {

// The one clock behind everything. Game time stands still in a pause and runs slower with a smaller scale; real time
// runs on while there are no frames; the device clock tells the date and the time of day, and may jump.
class Time {
 public:
  // Seconds of the present frame. `delta` is capped, so that a long frame skips no animation, and scaled; it can be 0.
  static float delta();
  static float unscaledDelta();
  static float maximumDelta();
  static void setMaximumDelta(float seconds);
  static constexpr float kPhysicsStep = 0.02f;

  // Seconds since the start.
  static double game();
  static double unscaled();
  static double real();
  static std::int64_t frameCount();

  static float scale();
  static void setScale(float scale);  // never below 0

  // The device clock, read afresh at each call.
  static std::int64_t unixMilliseconds();
  static std::int64_t unixSeconds() { return unixMilliseconds() / 1000; }

  // For the frame loop and for tests. With a device source set, nothing here looks at the machine's own clocks.
  static void beginFrame(double seconds);
  static void advanceReal(double seconds);
  static void setDeviceClock(std::function<std::int64_t()> unixMilliseconds);
};

}  // namespace engine
