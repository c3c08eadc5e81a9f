#pragma once

#include <functional>
#include <memory>

#include "engine/core/Engine.h"
#include "engine/net/ScriptedTransport.h"
#include "engine/platform/ScriptedPlatform.h"
#include "engine/testkit/TemporaryFolder.h"

namespace engine {

// An engine that is stepped by hand, with surroundings that can be set: nothing sleeps, all clocks follow the frames,
// and chance repeats itself (see TestSeed). Tests and scripted plays use it.
class SteppedGame {
 public:
  SteppedGame();
  ~SteppedGame();

  void frame(double seconds = 1.0 / 60);
  void run(double seconds, double frameTime = 1.0 / 60);
  bool runUntil(const std::function<bool()>& condition, double limit = 60);
  void endGame();

  // Sets up what the game needs, such as its content: within the call, and again for each new engine when the game
  // starts anew (see Application::startAnew). `start` then brings the new engine to its first scene; without it the
  // engine stays empty.
  void prepare(const std::function<void()>& surroundings);
  std::function<void()> start;

  // The empty folder for all files, and a simulated device and web, which exist until the game has ended.
  TemporaryFolder folder;
  ScriptedPlatform* device = nullptr;
  ScriptedTransport* web = nullptr;

  std::int64_t deviceMilliseconds = 1'700'000'000'000;  // goes on with the frames; tests may set it

 private:
  void beginAnew();
  std::unique_ptr<Engine> engine_;
  std::vector<std::function<void()>> surroundings_;
  double fraction_ = 0;  // the part of a millisecond that `deviceMilliseconds` lacks
};

}  // namespace engine
