/*
 * Fails a test for each record, other than Log and Warning, that no expectation matched, and for
 * each expectation never met. The listener passes records to check(), which sorts them as they
 * come; TearDown() reports.
 */
#include "engine/testkit/GameTest.h"

namespace engine {

GameTest::GameTest() {
  prepare([this] { Log::listen([this](const LogRecord& record) { check(record); }); });
}

void GameTest::TearDown() {
  // Comes first, so that whatever check() gathers meanwhile is still reported below.
  endGame();
  for (auto& text : surprises_) ADD_FAILURE() << "unexpected in the log: " << text;
  for (auto& expected : expected_) EXPECT_TRUE(expected.seen) << "never logged: " << expected.part;
}

// Must precede the record, which is compared once, on arrival.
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
    // No break: one record meets all expectations whose part it contains.
    wasExpected = expected.seen = true;
  }
  if (wasExpected) return;
  surprises_.push_back(record.text + (record.stackTrace.empty() ? "" : " at " + record.stackTrace));
}

}  // namespace engine
