/*
 * Checks which handlers an event calls when its list changes, when an owner dies and when a
 * handler throws. Handlers are added either as a method with its owner or as a plain function;
 * what they heard is kept in the listener or in the notes.
 */
#include "engine/core/Event.h"

#include "engine/testkit/GameTest.h"

using namespace engine;

class EventTest : public GameTest {};

struct NumberListener : Component {
  std::vector<int> heard;
  void hear(const int& value) { heard.push_back(value); }
};

TEST_F(EventTest, SameHandlerTwiceIsCalledTwiceAndRemovedOneByOne) {
  Event<int> event;
  auto listener = SceneObject::create("a")->add<NumberListener>();
  event.add(listener.get(), &NumberListener::hear);
  event.add(listener.get(), &NumberListener::hear);
  event(1);
  // Takes away one of the two equal entries, so 1 is heard twice and 2 once.
  event.remove(listener.get(), &NumberListener::hear);
  event(2);
  EXPECT_EQ(listener->heard, (std::vector{1, 1, 2}));
}

TEST_F(EventTest, ChangesDuringARaiseCountFromTheNextOne) {
  Event<> event;
  // Declared first and filled in below, because the first handler refers to it before the second
  // one is added.
  HandlerToken second;
  event.add([&] {
    note("first");
    // The raise under way still calls "second". In the next raise the token is already spent, and
    // another "late" is added that is not called yet.
    event.remove(second);
    event.add([&] { note("late"); });
  });
  second = event.add([&] { note("second"); });
  event();
  EXPECT_EQ(takeNotes(), (std::vector<std::string>{"first", "second"}));
  event();
  EXPECT_EQ(takeNotes(), (std::vector<std::string>{"first", "late"}));
}

TEST_F(EventTest, DeadOwnersAreSkippedAtOnceButInactiveOnesAreTold) {
  Event<int> event;
  auto killer = SceneObject::create("killer")->add<NumberListener>();
  auto victim = SceneObject::create("victim")->add<NumberListener>();
  auto sleeper = SceneObject::create("sleeper")->add<NumberListener>();
  // Taken before the raise, as the test looks into the component after its object was destroyed.
  auto* victimItself = victim.get();
  event.add(killer.get(), [&](const int&) { destroy(victim->object); });
  event.add(victim.get(), &NumberListener::hear);
  event.add(sleeper.get(), &NumberListener::hear);
  sleeper->object->setActive(false);
  event(7);
  EXPECT_TRUE(victimItself->heard.empty());
  EXPECT_EQ(sleeper->heard, std::vector{7});
  // The entry of the dead owner is gone from the list; the inactive one keeps its place.
  EXPECT_EQ(event.size(), 2u);
}

TEST_F(EventTest, WhatOneHandlerThrowsIsLoggedAndTheNextOneRuns) {
  expectError("no milk");
  Event<> event;
  event.add([] { throw std::runtime_error("no milk"); });
  event.add([&] { note("next"); });
  event();
  EXPECT_EQ(notes.size(), 1u);
}
