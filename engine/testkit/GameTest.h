#pragma once

#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "engine/testkit/Hand.h"
#include "engine/testkit/SteppedGame.h"

namespace engine {

// A test of the running game. It steps the game by hand, and fails when the game logs an error that the test did not
// expect.
class GameTest : public testing::Test, protected SteppedGame {
 protected:
  GameTest();
  void TearDown() override;

  // Expects an error or exception whose text contains `part` from here on; the test fails when there is none.
  void expectError(const std::string& part);
  // Counts the records of this type that contain `part`.
  int logged(LogType type, const std::string& part = "") const;
  const std::vector<LogRecord>& log() const { return log_; }

  // A list of events of all kinds, for tests that check their order.
  void note(const std::string& event) { notes.push_back(event); }
  std::vector<std::string> notes;
  std::vector<std::string> takeNotes() { return std::exchange(notes, {}); }

  Hand hand{*this};  // the player's

 private:
  struct Expected {
    std::string part;
    bool seen = false;
  };
  void check(const LogRecord& record);

  std::vector<LogRecord> log_;
  std::vector<Expected> expected_;
  std::vector<std::string> surprises_;
};

}  // namespace engine
