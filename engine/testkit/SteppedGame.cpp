/*
 * Drives an engine frame by frame and moves the device's clock along with it. The setup is a list
 * of functions: `prepare` runs one at once and keeps it, and `beginAnew` runs them all again in
 * the same order on a fresh engine before it calls `start`. Functions given to `prepare` must
 * therefore bear being repeated, and what they refer to has to live on.
 */
#include "engine/testkit/SteppedGame.h"

#include <cmath>

#include "engine/app/Application.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/core/Tasks.h"
#include "engine/core/Time.h"
#include "engine/net/Http.h"
#include "engine/platform/Folders.h"
#include "engine/platform/Settings.h"
#include "engine/testkit/TestSeed.h"

namespace engine {

SteppedGame::SteppedGame() : engine_(std::make_unique<Engine>()) {
  prepare([this] {
    Random::seed(TestSeed::next());
    Log::toErrorStream(false);
    Time::setDeviceClock([this] { return deviceMilliseconds; });
    Tasks::setFinishedBeforeFrames(true);
    Folders::moveTo(folder.path);
    auto scriptedDevice = std::make_unique<ScriptedPlatform>();
    auto scriptedWeb = std::make_unique<ScriptedTransport>();
    // The plain pointers are taken before ownership moves away. Each new engine gets new objects,
    // so read `device` and `web` again after a new start.
    device = scriptedDevice.get();
    web = scriptedWeb.get();
    Platform::use(std::move(scriptedDevice));
    Http::use(std::move(scriptedWeb));
    settings().version = "1.2.3";
  });
}

SteppedGame::~SteppedGame() = default;

void SteppedGame::endGame() { engine_.reset(); }

void SteppedGame::prepare(const std::function<void()>& surroundings) {
  surroundings_.push_back(surroundings);
  surroundings();
}

void SteppedGame::beginAnew() {
  // Destroyed first, so that two engines never exist side by side; assigning the new one directly
  // would build it before the old one is gone.
  engine_.reset();
  engine_ = std::make_unique<Engine>();
  for (auto& surroundings : surroundings_) surroundings();
  if (start) start();
}

void SteppedGame::frame(double seconds) {
  fraction_ += seconds * 1000;
  // The clock counts whole milliseconds, and the rest is carried over: frames of 16.67 ms add 16,
  // 17 and 17, together 50.
  const auto whole = std::floor(fraction_ + 1e-6);  // the small addition makes 60 frames last a second in spite of rounding
  fraction_ -= whole;
  deviceMilliseconds += static_cast<std::int64_t>(whole);
  engine_->frame(seconds);
  // Checked after the engine's frame has returned, because `beginAnew` destroys that engine.
  if (Application::startsAnew()) beginAnew();
}

void SteppedGame::run(double seconds, double frameTime) {
  for (auto frames = std::llround(seconds / frameTime); frames > 0; --frames) frame(frameTime);
}

bool SteppedGame::runUntil(const std::function<bool()>& condition, double limit) {
  for (double passed = 0; passed < limit; passed += 1.0 / 60) {
    if (condition()) return true;
    frame();
  }
  return condition();
}

}  // namespace engine
