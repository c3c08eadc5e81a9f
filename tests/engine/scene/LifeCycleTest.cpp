/*
 * Pins down the order in which components receive their hooks, and what destroying, pausing,
 * searching and cloning do to objects and to references to them. Teller components write each hook
 * as a line such as "1A created" into the notes of the fixture, and the tests compare these lines
 * as a whole, emptying them with takeNotes between steps. Activating runs created and enabled at
 * once, whereas started, frame and late wait for a call of frame.
 */
#include "engine/testkit/GameTest.h"

using namespace engine;
using Notes = std::vector<std::string>;

// Set anew by each fixture, which must exist before the first Teller runs a hook.
static Notes* told;

struct Teller : Component {
  // Takes the last character of the type's name, so a component A on object "1" is "1A".
  std::string me() const { return object->name + type().name.back(); }
  void tell(const char* hook) { told->push_back(me() + " " + hook); }
  // Both run after the hook has written its own line, so whatever they set off is noted behind it.
  std::function<void()> whenCreated, whenStarted;
  void onCreated() override {
    tell("created");
    if (whenCreated) whenCreated();
  }
  void onEnabled() override { tell("enabled"); }
  void onStarted() override {
    tell("started");
    if (whenStarted) whenStarted();
  }
  void onFrame() override { tell("frame"); }
  void onLate() override { tell("late"); }
  void onDisabled() override { tell("disabled"); }
  void onDestroyed() override { tell("destroyed"); }
  void onPaused(bool paused) override { tell(paused ? "paused" : "back"); }
  void onQuit() override { tell("quit"); }
};
struct A : Teller {};
struct B : Teller {  // its hooks run before those of all other types
  static void describe(Type<B>& type) { type.order(Hook::Created, -1).order(Hook::Started, -1).order(Hook::Frame, -1); }
};
struct Quiet : Component {};

class LifeCycleTest : public GameTest {
 protected:
  LifeCycleTest() { told = &notes; }
  // An inactive object "1" with a child "2"; both have a component of type A, the child also one of type B.
  Ref<SceneObject> family() {
    auto top = SceneObject::create("1");
    // Switched off before anything is added, so no hook runs until a test activates the object.
    top->setActive(false);
    top->add<A>();
    auto child = SceneObject::create("2", top->transform);
    child->add<A>();
    child->add<B>();
    return top;
  }
};

TEST_F(LifeCycleTest, HooksComeInClassOrderThenFileOrder) {
  auto top = family();
  EXPECT_TRUE(notes.empty());
  top->setActive(true);
  // Each component is enabled right after its own created, not after everyone else's.
  EXPECT_EQ(takeNotes(), (Notes{"2B created", "2B enabled", "1A created", "1A enabled", "2A created", "2A enabled"}));
  frame();
  // Each step passes through all components before the next begins. B leads in late too, although
  // it names no order for that hook.
  EXPECT_EQ(takeNotes(), (Notes{"2B started", "1A started", "2A started", "2B frame", "1A frame", "2A frame", "2B late", "1A late", "2A late"}));
  top->setActive(false);
  // Here B has no precedence: the parent comes first, then the child's components as they were
  // added.
  EXPECT_EQ(takeNotes(), (Notes{"1A disabled", "2A disabled", "2B disabled"}));
  top->setActive(true);
  frame();
  // Switching on again repeats neither created nor started, but frames go on.
  EXPECT_EQ(std::count(notes.begin(), notes.end(), "1A created") + std::count(notes.begin(), notes.end(), "1A started"), 0);
  EXPECT_EQ(std::count(notes.begin(), notes.end(), "1A frame"), 1);
}

TEST_F(LifeCycleTest, DestroyingFixesTheSubtreeAndKeepsIdentity) {
  auto top = family();
  top->setActive(true);
  frame();
  takeNotes();
  auto child = Ref<SceneObject>(top->transform->child(0)->object);
  auto a = top->get<A>();
  const auto sameAsA = a;
  destroy(top);
  EXPECT_FALSE(a);
  EXPECT_FALSE(child);
  EXPECT_EQ(a, nullptr);
  // Dead references equal nullptr, and two that meant the same component still equal each other.
  EXPECT_EQ(a, sameAsA);
  EXPECT_THAT([&] { child->setActive(true); }, testing::ThrowsMessage<DeadReference>(testing::EndsWith(" to engine::SceneObject")));
  EXPECT_TRUE(notes.empty());
  // A second destroy of the same object is allowed and must not double the hooks, which run in the
  // next frame: first disabled for the whole subtree, then destroyed.
  destroy(top);
  frame();
  EXPECT_EQ(takeNotes(), (Notes{"1A disabled", "2A disabled", "2B disabled", "1A destroyed", "2A destroyed", "2B destroyed"}));
  EXPECT_FALSE(find<Teller>());
}

TEST_F(LifeCycleTest, WhatMovedAwayBeforeTheCallSurvivesAndChildrenLeaveAtOnce) {
  auto parent = SceneObject::create("parent");
  auto kept = SceneObject::create("kept", parent->transform);
  // The loop after this one ends only because a destroyed child leaves its parent within the call.
  // If it stayed until the next frame, childCount would never reach 0.
  for (int i = 0; i < 3; ++i) SceneObject::create("child", parent->transform);
  kept->transform->setParent(nullptr);
  while (parent->transform->childCount() > 0) destroy(parent->transform->child(0)->object);
  SceneObject::create("new", parent->transform);
  EXPECT_EQ(parent->transform->childCount(), 1);
  destroy(parent);
  frame();
  EXPECT_TRUE(kept);
}

TEST_F(LifeCycleTest, AnObjectMayEndOrSwitchOffItselfInItsFirstHooks) {
  const struct {
    const char* what;
    bool inCreated;
    bool destroys;
    // A component that was never enabled gets no disabled either, so "destroyed in created" goes
    // straight from created to destroyed.
    Notes expected;
  } cases[] = {
      {"off in created", true, false, {"xA created"}},
      {"destroyed in created", true, true, {"xA created", "xA destroyed"}},
      {"off in started", false, false, {"xA created", "xA enabled", "xA started", "xA disabled"}},
      {"destroyed in started", false, true, {"xA created", "xA enabled", "xA started", "xA disabled", "xA destroyed"}},
  };
  for (auto& c : cases) {
    auto object = SceneObject::create("x");
    // Created would run inside add on an active object, before whenCreated could be set.
    object->setActive(false);
    auto a = object->add<A>();
    auto end = [&] {
      if (c.destroys)
        destroy(object);
      else
        object->setActive(false);
    };
    if (c.inCreated)
      a->whenCreated = end;
    else
      a->whenStarted = end;
    object->setActive(true);
    frame();
    EXPECT_EQ(takeNotes(), c.expected) << c.what;
    // Created is not repeated here, but enabled and started, which the first activation never
    // reached, now follow.
    if (!c.destroys && c.inCreated) {
      object->setActive(true);
      frame();
      EXPECT_EQ(takeNotes(), (Notes{"xA enabled", "xA started", "xA frame", "xA late"}));
    }
    destroy(object);
    frame();
    takeNotes();
  }
}

TEST_F(LifeCycleTest, StartedWaitsForTheFrameSoThatTheMakerCanSetFields) {
  auto first = SceneObject::create("1")->add<A>();
  // An object made inside a started hook is itself started before the frame hooks begin, so 2A
  // gets its first frame together with 1A.
  first->whenStarted = [] { SceneObject::create("2")->add<A>(); };
  frame();
  EXPECT_EQ(takeNotes(), (Notes{"1A created", "1A enabled", "1A started", "2A created", "2A enabled", "2A started", "1A frame", "2A frame", "1A late",
                                "2A late"}));
}

TEST_F(LifeCycleTest, DestroyNowRunsTheLastHooksInsideTheCall) {
  auto a = SceneObject::create("1")->add<A>();
  takeNotes();
  destroyNow(a->object);
  EXPECT_EQ(takeNotes(), (Notes{"1A disabled", "1A destroyed"}));
}

TEST_F(LifeCycleTest, EndingTellsPausedThenQuitThenEndsAll) {
  SceneObject::create("1")->add<A>();
  frame();
  takeNotes();
  endGame();
  EXPECT_EQ(notes, (Notes{"1A paused", "1A quit", "1A disabled", "1A destroyed"}));
}

TEST_F(LifeCycleTest, PauseReasonsDoNotStackAndNoFramesRunMeanwhile) {
  SceneObject::create("1")->add<A>();
  frame();
  takeNotes();
  // Reasons are kept apart by name: the second one brings no further "paused", and lifting
  // "minimised" changes nothing while "hidden" still holds. Neither frame in between leaves a
  // note.
  Engine::setPaused(true, "minimised");
  Engine::setPaused(true, "hidden");
  frame();
  Engine::setPaused(false, "minimised");
  frame();
  Engine::setPaused(false, "hidden");
  EXPECT_EQ(takeNotes(), (Notes{"1A paused", "1A back"}));
}

TEST_F(LifeCycleTest, LookUpsFindByBaseClassInTreeOrder) {
  auto top = family();
  top->setActive(true);
  EXPECT_EQ(find<Teller>()->me(), "1A");
  EXPECT_EQ(findAll<Teller>().size(), 3u);
  // The search begins at the object itself, which is where B sits.
  EXPECT_EQ(top->transform->child(0)->object->getInParents<B>()->me(), "2B");
  top->setActive(false);
  EXPECT_FALSE(find<B>());
  EXPECT_TRUE(find<B>(Inactive::Include));
  EXPECT_FALSE(findObject("2"));
  top->setActive(true);
  EXPECT_EQ(findObject("1/2"), findObject("2"));
  EXPECT_FALSE(find<Quiet>());
}

struct Holder : Component {
  int number = 0;
  Ref<SceneObject> inside, outside;
  std::vector<Ref<Holder>> list;
  // Not named in describe, so a clone keeps the initial 0 instead of the original's 6.
  int notCopied = 0;
  static void describe(Type<Holder>& type) {
    type.field("number", &Holder::number).field("inside", &Holder::inside).field("outside", &Holder::outside);
    type.field("list", &Holder::list);
  }
};

TEST_F(LifeCycleTest, ClonesPointIntoThemselves) {
  auto original = SceneObject::create("original");
  auto child = SceneObject::create("child", original->transform);
  auto other = SceneObject::create("other");
  auto holder = original->add<Holder>();
  holder->number = 5;
  holder->notCopied = 6;
  holder->inside = child;
  holder->outside = other;
  holder->list = {holder, nullptr};
  original->transform->setLocalPosition({1, 2, 3});
  // Cloning a component copies its whole object with the children. References to something inside
  // that tree are turned to the copies, as with inside and list, while outside still points to the
  // same object as before.
  auto copy = instantiate(holder, other->transform);
  ASSERT_TRUE(copy);
  EXPECT_EQ(copy->number, 5);
  EXPECT_EQ(copy->notCopied, 0);
  EXPECT_EQ(copy->inside->transform->parent(), copy->transform);
  EXPECT_EQ(copy->outside, other);
  EXPECT_EQ(copy->list.at(0), copy);
  EXPECT_EQ(copy->transform->localPosition(), glm::vec3(1, 2, 3));
  EXPECT_EQ(copy->object->name, "original");
}
