#pragma once

#include <functional>
#include <memory>

#include "engine/core/Engine.h"
#include "engine/net/ScriptedTransport.h"
#include "engine/platform/ScriptedPlatform.h"
#include "engine/testkit/TemporaryFolder.h"

namespace engine {

// A fresh engine that is stepped by hand, with surroundings that can be set: nothing sleeps, all clocks follow the
// frames, and chance repeats itself (see TestSeed). Tests and scripted plays stand on it.
class SteppedGame {
 public:
  SteppedGame();
  ~SteppedGame();

  void frame(double seconds = 1.0 / 60);
  void run(double seconds, double frameTime = 1.0 / 60);
  bool runUntil(const std::function<bool()>& condition, double limit = 60);
  void endGame();

  // What the game stands on, such as its content: done at once, and again before each start when the game starts anew
  // (see Application::startAnew). `start` then brings it to its first scene; without it the new engine stays empty.
  void prepare(const std::function<void()>& surroundings);
  std::function<void()> start;

  // An empty folder for all files, a device and web servers. These two live until the game has ended.
  TemporaryFolder folder;
  ScriptedPlatform* device = nullptr;
  ScriptedTransport* web = nullptr;

  std::int64_t deviceMilliseconds = 1'700'000'000'000;  // runs on with the frames; set it as you like

 private:
  void beginAnew();
  std::unique_ptr<Engine> engine_;
  std::vector<std::function<void()>> surroundings_;
  double fraction_ = 0;  // of a millisecond
};

}  // namespace engine
