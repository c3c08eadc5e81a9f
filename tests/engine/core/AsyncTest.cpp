/*
 * Tries out coroutines that wait for time, for a signal, for a frame or for one another. The
 * functions of the fixture leave notes, from which a test reads how far they have got; waits go on
 * as frames pass.
 */
#include "engine/core/Async.h"

#include "engine/testkit/GameTest.h"

using namespace engine;
using Notes = std::vector<std::string>;

class AsyncTest : public GameTest {
 protected:
  Async<int> answer(int value) {
    note("asked");
    co_await milliseconds(250);
    co_return value;
  }
  Async<> asks() {
    const int value = co_await answer(7);
    note("got " + std::to_string(value));
  }
  // Both parameters are taken by value, since the coroutine goes on after the caller's temporaries
  // are gone. The copy of the signal still hears what is set on the original.
  Async<> hears(Signal<std::string> signal, std::string who) {
    auto text = co_await signal;
    note(who + " heard " + text);
  }
  Async<int> fails() {
    // Throws only after a frame, when the caller is already waiting or has let the result go.
    co_await anotherFrame();
    throw std::runtime_error("no answer");
  }
  Async<> copes() {
    try {
      co_await fails();
    } catch (const std::runtime_error& error) {
      note(error.what());
    }
  }
};

TEST_F(AsyncTest, RunsAtOnceToItsFirstWaitAndOnInRealTime) {
  asks();
  EXPECT_EQ(takeNotes(), Notes{"asked"});
  // With game time standing still, the wait of 250 milliseconds has to end in real time: not after
  // 0.2 seconds, but after 0.3.
  Time::setScale(0);
  run(0.2, 0.1);
  EXPECT_TRUE(notes.empty());
  frame(0.1);
  EXPECT_EQ(notes, Notes{"got 7"});
}

TEST_F(AsyncTest, ASignalWakesAllWhoWaitAndCountsOnce) {
  Signal<std::string> signal;
  hears(signal, "cat");
  hears(signal, "dog");
  signal.set("bell");
  // The second set has no effect; even the one who comes later hears "bell", and at once.
  signal.set("horn");
  hears(signal, "late one");
  EXPECT_EQ(notes, (Notes{"cat heard bell", "dog heard bell", "late one heard bell"}));
}

TEST_F(AsyncTest, ErrorsGoToWhoeverWaitsElseToTheLog) {
  copes();
  frame();
  EXPECT_EQ(notes, Notes{"no answer"});
  expectError("no answer");
  fails();
  frame();
}

TEST_F(AsyncTest, EndsSilentlyWithItsOwnerAndWithTheEngine) {
  auto owner = SceneObject::create("owner");
  asks().untilDeathOf(owner.get());
  owner->setActive(false);
  destroy(owner);
  // Far longer than the wait of 0.25 seconds, so "got 7" would be noted if the coroutine were
  // still there.
  run(1);
  EXPECT_EQ(notes, Notes{"asked"});
  asks();
  endGame();
  EXPECT_EQ(notes, (Notes{"asked", "asked"}));
}
