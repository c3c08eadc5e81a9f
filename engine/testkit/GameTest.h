#pragma once

#include <gtest/gtest.h>

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Engine.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/net/ScriptedTransport.h"
#include "engine/platform/ScriptedPlatform.h"
#include "engine/scene/SceneObject.h"
#include "engine/testkit/TemporaryFolder.h"

namespace engine {

// A fresh engine for each test, stepped by hand: nothing sleeps, and all clocks follow the frames. A test fails when
// something logs an error that it did not expect.
class GameTest : public testing::Test {
 protected:
  GameTest();
  ~GameTest() override;
  void TearDown() override;

  void frame(double seconds = 1.0 / 60);
  void run(double seconds, double frameTime = 1.0 / 60);
  bool runUntil(const std::function<bool()>& condition, double limit = 60);
  void endGame();

  // Errors and exceptions whose text contains `part` are wanted from here on; the test fails when none comes.
  void expectError(const std::string& part);
  // How many records of this type hold the text.
  int logged(LogType type, const std::string& part = "") const;
  const std::vector<LogRecord>& log() const { return log_; }

  // Events of all kinds in one ordered list, for checks of order.
  void note(const std::string& event) { notes.push_back(event); }
  std::vector<std::string> notes;
  std::vector<std::string> takeNotes() { return std::exchange(notes, {}); }

  // The surroundings: an empty folder for all files, a device and web servers. They live until the game has ended.
  TemporaryFolder folder;
  ScriptedPlatform* device = nullptr;
  ScriptedTransport* web = nullptr;

  std::int64_t deviceMilliseconds = 1'700'000'000'000;  // runs on with the frames; set it as you like

 private:
  struct Expected {
    std::string part;
    bool seen = false;
  };
  void check(const LogRecord& record);

  std::unique_ptr<Engine> engine_;
  double fraction_ = 0;  // of a millisecond
  std::vector<LogRecord> log_;
  std::vector<Expected> expected_;
  std::vector<std::string> surprises_;
};

}  // namespace engine
