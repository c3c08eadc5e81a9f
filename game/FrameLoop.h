#pragma once

#include <chrono>

#include "engine/core/Engine.h"

namespace nibbets {

// Runs the engine's frames in real time until the player quits or the time is up. When the system terminates the game, the
// loop ends normally, so that the game still saves.
class FrameLoop {
 public:
  explicit FrameLoop(engine::Engine& engine);
  void run(double seconds);  // infinity: until the player quits

 private:
  using Clock = std::chrono::steady_clock;
  void waitForTurn(Clock::time_point frameStart) const;
  engine::Engine& engine_;
};

}  // namespace nibbets
