/*
 * Checks how log records reach listeners, other threads, guarded calls and the log file. The log
 * is shared by the whole process, so the fixture resets it before and after each test. Most tests
 * collect what a listener hears and compare both content and order.
 */
#include <gmock/gmock.h>

#include <fstream>
#include <thread>

#include "engine/core/Log.h"
#include "engine/testkit/TemporaryFolder.h"

namespace engine {
namespace {

using testing::ElementsAre;

class LogTest : public testing::Test {
 protected:
  LogTest() {
    Log::reset();
    Log::toErrorStream(false);
  }
  // The listeners refer to members of the fixture or to locals of a test, so they must be gone
  // before a later message is logged.
  ~LogTest() override { Log::reset(); }
  std::vector<std::string> heard;
};

// A listener that hears its own messages would send an error report about each error report that failed, without end.
TEST_F(LogTest, WhatAListenerWritesComesAfterwardsAndToTheOthersOnly) {
  Log::listen([&](const LogRecord& record) {
    heard.push_back("first " + record.text);
    // "b" is written while "a" is being delivered. It waits until the second listener has heard
    // "a", and then skips the first one, which wrote it.
    if (record.text == "a") Log::warning("b");
  });
  Log::listen([&](const LogRecord& record) { heard.push_back("second " + record.text); });
  Log::info("a");
  EXPECT_THAT(heard, ElementsAre("first a", "second a", "second b"));
}

TEST_F(LogTest, OtherThreadsAreHeardOnTheMainOneInTheirOrder) {
  Log::listen([&](const LogRecord& record) { heard.push_back(record.text); });
  std::thread worker([] {
    for (auto* text : {"1", "2", "3"}) Log::error(text);
  });
  // After the join all three messages are written, yet none is heard: they wait in a queue until
  // the main thread delivers them.
  worker.join();
  EXPECT_TRUE(heard.empty());
  Log::deliverQueued();
  EXPECT_THAT(heard, ElementsAre("1", "2", "3"));
}

TEST_F(LogTest, ExceptionsAreToldWithTheirTypeAndPlaceAndWorkGoesOn) {
  std::vector<LogRecord> records;
  Log::listen([&](const LogRecord& record) { records.push_back(record); });
  // The second function tells the place, which becomes the stack trace of the record. guarded()
  // returns false instead of passing the exception on.
  EXPECT_FALSE(guarded([] { throw std::out_of_range("no such room"); }, [] { return std::string("House/Door"); }));
  // A thrown number has no message, so its type is the whole text. As the place is empty too,
  // something else has to fill the stack trace.
  EXPECT_FALSE(guarded([] { throw 5; }, [] { return std::string(); }));
  ASSERT_EQ(records.size(), 2u);
  EXPECT_EQ(records[0].type, LogType::Exception);
  EXPECT_EQ(records[0].text, "std::out_of_range: no such room");
  EXPECT_EQ(records[0].stackTrace, "House/Door");
  EXPECT_EQ(records[1].text, "int");
  EXPECT_FALSE(records[1].stackTrace.empty());
}

TEST_F(LogTest, TheFileDoesNotGrowForEver) {
  const TemporaryFolder folder;
  const auto path = folder / "game.log";
  // The file may hold 1000 bytes at most. The newest line has to survive, so room can only be made
  // at the expense of older ones.
  Log::toFile(path, 1000);
  for (int i = 0; i < 100; ++i) Log::info("line " + std::to_string(i));
  std::ifstream file(path);
  const std::string text((std::istreambuf_iterator<char>(file)), {});
  EXPECT_LE(text.size(), 1000u);
  EXPECT_NE(text.find("line 99"), std::string::npos);
}

}  // namespace
}  // namespace engine
