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

  // An empty folder for all files, a device and web servers. They live until the game has ended.
  TemporaryFolder folder;
  ScriptedPlatform* device = nullptr;
  ScriptedTransport* web = nullptr;

  std::int64_t deviceMilliseconds = 1'700'000'000'000;  // runs on with the frames; set it as you like

 private:
  std::unique_ptr<Engine> engine_;
  double fraction_ = 0;  // of a millisecond
};

}  // namespace engine
