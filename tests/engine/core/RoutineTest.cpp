/*
 * Tests routines, which are coroutines that a component starts and that the game's frames carry
 * on. The routines of Actor write notes as they go, so a test reads from the order and number of
 * notes how far one has come. Starting a routine runs it up to its first wait, and frame() or
 * run() then brings the later parts.
 */
#include "engine/core/Routine.h"

#include "engine/testkit/GameTest.h"

using namespace engine;
using Notes = std::vector<std::string>;

struct Actor : Component {
  Notes* notes = nullptr;
  void say(const std::string& text) { notes->push_back(text); }

  Routine twoSteps() {
    say("one");
    co_await nextFrame();
    say("two");
  }
  Routine waits(double time) {
    co_await seconds(time);
    say("over");
  }
  Routine nested() {
    say("outer");
    co_await twoSteps();
    co_await alreadyOver();
    say("outer again");
  }
  Routine alreadyOver() {
    say("nothing to wait for");
    co_return;
  }
  Routine throws() {
    co_await nextFrame();
    throw std::runtime_error("fell over");
  }
  Routine catches() {
    try {
      co_await throws();
    } catch (const std::runtime_error& error) {
      say(error.what());
    }
  }
  Routine physics() {
    for (int i = 0; i < 3; ++i) {
      co_await physicsStep();
      say("step");
    }
  }
  // The routine gets a pointer because its handle exists only after start() has returned. The
  // first wait gives the caller time to store it.
  Routine stopsItself(RoutineHandle* handle) {
    co_await nextFrame();
    handle->stop();
    say("still running");
    co_await nextFrame();
    say("never");
  }
  Routine waitsFor(std::string text) {
    // The condition keeps its own copy of the text, as it is asked again in later frames.
    auto condition = [this, text] { return !notes->empty() && notes->back() == text; };
    co_await until(condition);
    say("heard " + text);
  }
  Routine lastBreath() {
    // The guard's destructor shows that a routine ended from outside still cleans up its local
    // variables.
    struct Guard {
      Actor* actor;
      ~Guard() { actor->say("unwound"); }
    } guard{this};
    co_await seconds(100);
    say("never");
  }
};

class RoutineTest : public GameTest {
 protected:
  RoutineTest() : actor(SceneObject::create("actor")->add<Actor>()) { actor->notes = &notes; }
  Ref<Actor> actor;
};

TEST_F(RoutineTest, RunsAtOnceToItsFirstWaitAndGoesOnInTheNextFrame) {
  auto handle = actor->start(actor->twoSteps());
  EXPECT_EQ(notes, Notes{"one"});
  EXPECT_TRUE(handle.isRunning());
  frame();
  EXPECT_EQ(notes, (Notes{"one", "two"}));
  EXPECT_FALSE(handle.isRunning());
}

TEST_F(RoutineTest, WaitedTimesEndInTheFirstFrameThatReachesThem) {
  // Times are in seconds, with frames of 0.1. A wait of 0.25 ends in the third frame, at 0.3, and
  // a wait of zero or less still takes one frame.
  const struct {
    double wait;
    int frames;
  } cases[] = {{0, 1}, {-1, 1}, {0.05, 1}, {0.1, 1}, {0.25, 3}, {0.3, 3}};
  for (auto& c : cases) {
    notes.clear();
    actor->start(actor->waits(c.wait));
    int frames = 0;
    while (notes.empty() && frames < 10) {
      frame(0.1);
      ++frames;
    }
    EXPECT_EQ(frames, c.frames) << c.wait;
  }
}

TEST_F(RoutineTest, InnerRoutinesRunInsideWithoutLosingAFrame) {
  actor->start(actor->nested());
  EXPECT_EQ(notes, (Notes{"outer", "one"}));
  frame();
  // The frame that ends the inner wait also runs all that follows, as alreadyOver() has nothing to
  // wait for.
  EXPECT_EQ(notes, (Notes{"outer", "one", "two", "nothing to wait for", "outer again"}));
}

TEST_F(RoutineTest, ErrorsReachTheOuterRoutineElseTheLog) {
  actor->start(actor->catches());
  frame();
  EXPECT_EQ(notes, Notes{"fell over"});
  // Nobody catches this second error, so it has to turn up in the log.
  expectError("fell over");
  actor->start(actor->throws());
  frame();
}

TEST_F(RoutineTest, PhysicsWaitsEndOncePerStep) {
  actor->start(actor->physics());
  // 0.04 seconds hold two physics steps, so two waits end within a single frame; the next 0.02
  // seconds bring the third.
  frame(0.04);
  EXPECT_EQ(notes.size(), 2u);
  frame(0.02);
  EXPECT_EQ(notes.size(), 3u);
}

TEST_F(RoutineTest, StoppingItselfTakesEffectAtTheNextWait) {
  RoutineHandle handle;
  handle = actor->start(actor->stopsItself(&handle));
  // Several frames pass here, enough for "never" to be written if the stop had no effect.
  run(0.1);
  EXPECT_EQ(notes, Notes{"still running"});
}

TEST_F(RoutineTest, ConditionsMayHoldTexts) {
  actor->start(actor->waitsFor("bell"));
  frame();
  note("bell");
  frame();
  EXPECT_EQ(notes.back(), "heard bell");
}

TEST_F(RoutineTest, EndsWithItsObjectButNotWithItsComponentsFlag) {
  const struct {
    const char* what;
    std::function<void(Actor&)> change;
    bool ends;
  } cases[] = {
      {"deactivated",
       [](Actor& a) {
         // Switching the object back on at once does not bring the routine back.
         a.object->setActive(false);
         a.object->setActive(true);
       },
       true},
      {"disabled", [](Actor& a) { a.setEnabled(false); }, false},
      {"destroyed", [](Actor& a) { destroy(a.object); }, true},
  };
  for (auto& c : cases) {
    auto other = SceneObject::create("other")->add<Actor>();
    other->notes = &notes;
    notes.clear();
    auto handle = other->start(other->lastBreath());
    c.change(*other);
    EXPECT_EQ(handle.isRunning(), !c.ends) << c.what;
    // An ended routine leaves the single note "unwound", a running one none.
    EXPECT_EQ(notes.size(), c.ends ? 1u : 0u) << c.what;
    // A disabled component's routine is still waiting here and must not run on into the next case.
    handle.stop();
  }
}

TEST_F(RoutineTest, StartingOnAnInactiveObjectStartsNothing) {
  actor->object->setActive(false);
  expectError("not active");
  EXPECT_FALSE(actor->start(actor->twoSteps()).isRunning());
  EXPECT_TRUE(notes.empty());
}

TEST_F(RoutineTest, DelayedCallsNeverComeWithinTheCallingFrame) {
  actor->after(0, [this] { note("called"); });
  EXPECT_TRUE(notes.empty());
  frame();
  EXPECT_EQ(notes.size(), 1u);
}
