#include "engine/testkit/GameTest.h"

#include <cmath>

#include "engine/core/Tasks.h"
#include "engine/net/Http.h"
#include "engine/platform/Folders.h"
#include "engine/platform/Settings.h"

namespace engine {

GameTest::GameTest() : engine_(std::make_unique<Engine>()) {
  Log::toErrorStream(false);
  Log::listen([this](const LogRecord& record) { check(record); });
  Time::setDeviceClock([this] { return deviceMilliseconds; });
  Tasks::setFinishedBeforeFrames(true);
  Folders::moveTo(folder.path);
  auto scriptedDevice = std::make_unique<ScriptedPlatform>();
  auto scriptedWeb = std::make_unique<ScriptedTransport>();
  device = scriptedDevice.get();
  web = scriptedWeb.get();
  Platform::use(std::move(scriptedDevice));
  Http::use(std::move(scriptedWeb));
  settings().version = "1.2.3";
}

GameTest::~GameTest() = default;

void GameTest::TearDown() {
  endGame();
  for (auto& text : surprises_) ADD_FAILURE() << "unexpected in the log: " << text;
  for (auto& expected : expected_) EXPECT_TRUE(expected.seen) << "never logged: " << expected.part;
}

void GameTest::endGame() { engine_.reset(); }

void GameTest::frame(double seconds) {
  fraction_ += seconds * 1000;
  const auto whole = std::floor(fraction_ + 1e-6);  // so that 60 frames make a second
  fraction_ -= whole;
  deviceMilliseconds += static_cast<std::int64_t>(whole);
  engine_->frame(seconds);
}

void GameTest::run(double seconds, double frameTime) {
  for (auto frames = std::llround(seconds / frameTime); frames > 0; --frames) frame(frameTime);
}

bool GameTest::runUntil(const std::function<bool()>& condition, double limit) {
  for (double passed = 0; passed < limit; passed += 1.0 / 60) {
    if (condition()) return true;
    frame();
  }
  return condition();
}

void GameTest::expectError(const std::string& part) { expected_.push_back({part}); }

int GameTest::logged(LogType type, const std::string& part) const {
  int count = 0;
  for (auto& record : log_) count += record.type == type && record.text.find(part) != std::string::npos;
  return count;
}

void GameTest::check(const LogRecord& record) {
  log_.push_back(record);
  if (record.type == LogType::Log || record.type == LogType::Warning) return;
  bool wasExpected = false;
  for (auto& expected : expected_) {
    if (record.text.find(expected.part) == std::string::npos) continue;
    wasExpected = expected.seen = true;
  }
  if (wasExpected) return;
  surprises_.push_back(record.text + (record.stackTrace.empty() ? "" : " at " + record.stackTrace));
}

}  // namespace engine
