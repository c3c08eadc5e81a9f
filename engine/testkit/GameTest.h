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

// A test of something in the running game: it steps the game by hand, and fails when something logs an error that it
// did not expect.
class GameTest : public testing::Test, protected SteppedGame {
 protected:
  GameTest();
  void TearDown() override;

  // Errors and exceptions whose text contains `part` are wanted from here on; the test fails when none comes.
  void expectError(const std::string& part);
  // How many records of this type hold the text.
  int logged(LogType type, const std::string& part = "") const;
  const std::vector<LogRecord>& log() const { return log_; }

  // Events of all kinds in one ordered list, for checks of order.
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
