#pragma once

#include <chrono>

#include "engine/core/Engine.h"

namespace nibbets {

// Gives the engine one frame after the other in real time, until the player leaves or the time is up. A game that the
// system terminates saves like one that was closed.
class FrameLoop {
 public:
  explicit FrameLoop(engine::Engine& engine);
  void run(double seconds);  // infinity: until the player leaves

 private:
  using Clock = std::chrono::steady_clock;
  void waitForTurn(Clock::time_point frameStart) const;
  engine::Engine& engine_;
};

}  // namespace nibbets
