/*
 * Tests work on other threads and the ways back to the game's thread. A BackgroundTask runs once
 * started and keeps its result or error, whenDone() hooks on what follows, post() hands a function
 * to the next frame, and delay() does so after some real time. drainTasks() waits for the
 * background work, so the tests can check results without guessing at times.
 */
#include <atomic>
#include <mutex>
#include <thread>

#include "engine/core/BackgroundTask.h"
#include "engine/core/Post.h"
#include "engine/core/Tasks.h"
#include "engine/testkit/GameTest.h"

using namespace engine;

struct TasksTest : GameTest {
  static void sleep(int milliseconds) { std::this_thread::sleep_for(std::chrono::milliseconds(milliseconds)); }
};

TEST_F(TasksTest, RunsOnlyOnceStartedAndKeepsItsResult) {
  std::atomic<int> runs = 0;
  BackgroundTask<std::string> task([&] { return "run " + std::to_string(++runs); });
  drainTasks();
  EXPECT_FALSE(task.isDone());
  EXPECT_THROW(task.result(), std::logic_error);
  // A copy stands for the same task. It is started twice, from two threads, and still runs once.
  const auto copy = task;
  inBackground([copy] { copy.start(); });
  task.start();
  drainTasks();
  EXPECT_EQ(copy.result(), "run 1");
}

TEST_F(TasksTest, KeepsAndLogsWhatTheWorkThrows) {
  expectError("disk full");
  std::atomic<bool> told = false;
  BackgroundTask<> task([] { throw std::runtime_error("disk full"); });
  task.whenDone([&] { told = task.hasFailed(); });
  task.start();
  drainTasks();
  EXPECT_TRUE(told);
  EXPECT_EQ(task.error(), "disk full");
  EXPECT_THROW(task.result(), std::runtime_error);
}

// Saves are written in such a chain: each write starts the next one, and the last is still queued when the game exits.
TEST_F(TasksTest, TheExitWaitsForAChainOfContinuations) {
  std::vector<int> written;
  std::vector<BackgroundTask<>> chain;
  for (int i = 0; i < 5; ++i)
    chain.push_back(BackgroundTask<>([&written, i] {
      sleep(2);
      written.push_back(i);
    }));
  // Each task begins only after the one before has ended, so they can write to the same vector
  // without a lock.
  for (int i = 0; i < 4; ++i) chain[i].whenDone([next = chain[i + 1]] { next.start(); });
  delay(1000, [] { ADD_FAILURE() << "a pending delay held up the exit"; });
  chain[0].start();
  endGame();
  EXPECT_EQ(written, (std::vector{0, 1, 2, 3, 4}));
}

TEST_F(TasksTest, ATaskThatHangsDoesNotHoldUpTheExitForEver) {
  expectError("did not end in time");
  std::mutex hung;
  std::unique_lock lock(hung);
  for (int i = 0; i < 20; ++i) inBackground([&] { std::lock_guard wait(hung); });
  EXPECT_FALSE(Tasks::finishWithin(0.01));
  // The tasks hold a reference to the mutex, so they have to be let go and finished before it is
  // destroyed.
  lock.unlock();
  drainTasks();
}

TEST_F(TasksTest, PostedFunctionsComeInOrderInTheNextFrame) {
  inBackground([this] {
    for (auto* text : {"a", "b"}) post([this, text] { note(text); });
  });
  drainTasks();
  post([this] {
    note("c");
    post([this] { note("next frame"); });
    // The error ends this function alone: "d" still comes in the same frame, while what was posted
    // from within waits for the next.
    throw std::runtime_error("fell over");
  });
  post([this] { note("d"); });
  EXPECT_TRUE(notes.empty());
  expectError("fell over");
  frame();
  EXPECT_EQ(takeNotes(), (std::vector<std::string>{"a", "b", "c", "d"}));
  frame();
  EXPECT_EQ(takeNotes(), (std::vector<std::string>{"next frame"}));
}

TEST_F(TasksTest, DelaysFollowRealTime) {
  // Game time stands still from here on, but delays go on counting.
  Time::setScale(0);
  delay(0.5, [this] { note("half"); });
  delay(0.2, [this] {
    note("fifth");
    delay(0, [this] { note("at once, but later"); });
  });
  run(0.2, 0.05);
  EXPECT_EQ(takeNotes(), (std::vector<std::string>{"fifth"}));
  // Even a frame without length brings a delay of 0 that was set during the frame before.
  frame(0);
  EXPECT_EQ(takeNotes(), (std::vector<std::string>{"at once, but later"}));
  // 0.2 and 0.3 seconds add up to the 0.5 that "half" waits for.
  run(0.3, 0.05);
  EXPECT_EQ(takeNotes(), (std::vector<std::string>{"half"}));
}

TEST_F(TasksTest, TestsHaveAllWorkDoneBeforeTheNextFrame) {
  const auto task = inBackground([this] {
    sleep(5);
    post([this] { note("posted back"); });
  });
  frame();
  EXPECT_TRUE(task.isDone());
  EXPECT_EQ(takeNotes(), (std::vector<std::string>{"posted back"}));
}
