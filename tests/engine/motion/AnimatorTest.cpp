/*
 * Drives an Animator with machines written as JSON and checks, frame by frame, what it does to the
 * scene. A machine's states play clips, clips write keyed values to the object and its children
 * and call events on its components, and parameters decide when a state is left. Most timings
 * follow from frames of 0.1 seconds, so changing a step or a key means working out the expected
 * values again. Events come back through two globals, which the fixture sets anew for each test.
 */
#include "engine/data/Content.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/files/Files.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tintable.h"
#include "engine/motion/TweenMaker.h"
#include "engine/platform/ProjectFolder.h"
#include "engine/scene/Scenes.h"
#include "engine/testkit/GameTest.h"
#include "engine/testkit/TemporaryFolder.h"

using namespace engine;

namespace {

// Items have no link to the fixture, so they write here. It must point to the notes of the running
// test before an event is called.
std::vector<std::string>* heard = nullptr;
std::function<void()> onEvent;

// Stands for the component of a house item, with methods and fields that clips use.
struct Item : Component {
  float displayScale = 1;
  std::string look = "plain";
  glm::vec2 size{1, 1};
  void landed() { told("landed"); }
  void ended() { told("ended"); }
  // The note is written before the hook runs, so a hook can look at it. The hook may destroy this
  // very item, so nothing of the item may be used after it.
  void told(const char* what) {
    heard->push_back(what);
    if (onEvent) onEvent();
  }
  // Clips use these names, which need not be those of the C++ members.
  static void describe(Type<Item>& type) {
    type.field("displayScale", &Item::displayScale).field("look", &Item::look).field("size", &Item::size);
    type.method("LandingEvent", &Item::landed).method("EndEvent", &Item::ended);
  }
};

struct Shape : Component, Tintable {
  glm::vec4 now{1};
  glm::vec4 colour() const override { return now; }
  void setColour(glm::vec4 colour) override { now = colour; }
};

}  // namespace

class AnimatorTest : public GameTest {
 protected:
  // A hook left by an earlier test would refer to locals that are gone, so it is cleared. The
  // types are registered here, before play reads a machine that may name them.
  AnimatorTest() {
    heard = &notes;
    onEvent = {};
    Types::add<Item>("Item");
    Types::add<Shape>("Shape");
  }

  void play(const std::string& machine) { animator->setMachine(AnimatorMachine::read(Json::parse(machine, true), "test")); }
  void frames(int count, double seconds = 0.1) {
    for (int i = 0; i < count; ++i) frame(seconds);
  }

  // Each of these may use the ones above it, so their order matters.
  Ref<SceneObject> object = SceneObject::create("item");
  Ref<Transform> lid = SceneObject::create("Lid", object->transform)->transform;
  Ref<Animator> animator = object->add<Animator>();
  Ref<Item> item = object->add<Item>();
};

using Strings = std::vector<std::string>;

TEST_F(AnimatorTest, ATriggerPlaysAClipOnceAndItsEventsReachAllComponents) {
  // With a second Item, each event is noted twice.
  object->add<Item>();
  play(R"({"parameters": {"Click": "trigger"},
    "clips": {"rest": {"keys": {"Lid": {"x": 0}}},
              "shake": {"keys": {"Lid": {"x": [[0, 0], [0.2, 2], [0.4, 4]]}},
                        "events": [[0.2, "LandingEvent"], [0.4, "EndEvent"]]}},
    "states": {"rest": {"go": [{"to": "shake", "if": "Click"}]},
               "shake": {"go": [{"to": "rest", "atEnd": true}]}}})");
  frames(2);
  animator->setTrigger("Click");
  frames(1);
  EXPECT_EQ(animator->state(), "shake");
  // The state changes and the clip advances in the same frame: 0.1 seconds into a rise from 0 to 2
  // over 0.2 seconds gives 1.
  EXPECT_FLOAT_EQ(lid->localPosition().x, 1);
  frames(2);
  EXPECT_EQ(takeNotes(), (Strings{"landed", "landed"}));
  frames(1);
  EXPECT_EQ(takeNotes(), (Strings{"ended", "ended"}));
  // The clip ends at 0.4 seconds, and in that same frame its last event is called and the pose of
  // the next state is written.
  EXPECT_EQ(animator->state(), "rest");
  EXPECT_EQ(lid->localPosition().x, 0);
  frames(10);
  EXPECT_TRUE(notes.empty());

  animator->setTrigger("Click");
  animator->resetTrigger("Click");
  frames(1);
  EXPECT_EQ(animator->state(), "rest");
}

// The stroller works like this: the event at the end of each loop lowers the count that decides whether another loop follows.
TEST_F(AnimatorTest, EventsOfAPassComeBeforeTheConditionsAlsoInLongFrames) {
  play(R"({"parameters": {"MovementLoops": 3},
    "clips": {"move": {"length": 0.1, "events": [[0, "LandingEvent"], [0.1, "EndEvent"]]}},
    "states": {"move": {"loop": true, "go": [{"to": "stand", "if": "MovementLoops <= 0", "atEnd": true}]},
               "stand": {}}})");
  // The count goes 3, 2, 1, 0 with the end events. If the condition were looked at before the
  // event, a fourth pass would follow.
  onEvent = [&] {
    if (notes.back() == "ended") animator->setInt("MovementLoops", animator->getInt("MovementLoops") - 1);
  };
  // Lets the single frame of 2 seconds count in full. It has room for 20 passes of 0.1 seconds, of
  // which three may happen.
  Time::setMaximumDelta(10);
  frame(2);
  EXPECT_EQ(takeNotes(), (Strings{"landed", "ended", "landed", "ended", "landed", "ended"}));
  EXPECT_EQ(animator->state(), "stand");
}

TEST_F(AnimatorTest, AllLayersSeeATriggerBeforeItIsGone) {
  play(R"({"parameters": {"Click": "trigger", "LeftFlower": false},
    "clips": {"shake": {"length": 0.2}},
    "layers": {
      "leaves": {"states": {"rest": {}, "shake": {"go": [{"to": "rest", "atEnd": true}]}}, "any": [{"to": "shake", "if": "Click"}]},
      "pot":    {"states": {"rest": {}, "shake": {"go": [{"to": "rest", "atEnd": true}]}}, "any": [{"to": "shake", "if": "Click"}]},
      "left":   {"states": {"closed": {"go": [{"to": "open", "if": "LeftFlower"}]},
                            "open": {"go": [{"to": "closed", "if": "!LeftFlower"}]}}}}})");
  animator->setTrigger("Click");
  animator->setBool("LeftFlower", true);
  frames(1);
  EXPECT_EQ(animator->state(0), "shake");
  EXPECT_EQ(animator->state(1), "shake");
  EXPECT_EQ(animator->state(2), "open");
  // The shaking has run for 0.1 of its 0.2 seconds. Without a restart it would be back at rest
  // after the next frame; with one it lasts a frame longer.
  animator->setTrigger("Click");  // restarts the shaking
  frames(1);
  EXPECT_EQ(animator->state(0), "shake");
  frames(1);
  EXPECT_EQ(animator->state(0), "rest");
  frames(1);
  EXPECT_EQ(animator->state(0), "rest");
}

TEST_F(AnimatorTest, WritesOnlyWhatIsKeyedAndWinsOverTweens) {
  play(R"({"clips": {"pose": {"keys": {"Lid": {"position": [5, 6], "rotation": 45}}}}, "states": {"pose": {}}})");
  lid->setLocalPosition({1, 2, 3});
  tween(lid).moveLocalTo({9, 9, 9}, 0.2f);
  tween(lid).scaleTo(3, 0.2f);
  frames(2);
  // The position has two keyed numbers, so the clip holds x and y at 5 and 6 while the tween
  // brings z to 9. The scale is not keyed at all and follows its tween.
  EXPECT_EQ(lid->localPosition(), glm::vec3(5, 6, 9));
  EXPECT_EQ(lid->localScale(), glm::vec3(3));
  EXPECT_NEAR(lid->localEuler().z, 45, 1e-3f);
}

TEST_F(AnimatorTest, KeysAnythingThatIsRegistered) {
  auto shape = lid->object->add<Shape>();
  auto other = lid->object->add<Item>();
  // A target is a path from the animator's object, with "." for the object itself, and a name
  // after "@" picks one of the components there.
  play(R"({"clips": {"all": {"length": 1, "keys": {
      ".": {"displayScale": [[0, 1], [1, 3]], "look": [[0, "red"], [0.5, "blue"]], "size": [[0, [2, 2]], [1, [4, 0]]]},
      "Lid": {"opacity": [[0, 1], [1, 0]], "colour": [1, 0, 0]},
      "Lid@Shape": {"enabled": [[0, true], [0.5, false]]},
      "Lid@Item": {"displayScale": 7}}}},
    "states": {"all": {}}})");
  // Half of the clip: numbers and vectors are mixed, so 1 to 3 gives 2, while text and truth
  // values jump at their key. The colour has three numbers and leaves the alpha to the opacity
  // key.
  frames(5);
  EXPECT_NEAR(item->displayScale, 2, 1e-5f);
  EXPECT_EQ(item->look, "blue");
  EXPECT_LT(glm::length(item->size - glm::vec2(3, 1)), 1e-5f);
  EXPECT_NEAR(shape->now.a, 0.5f, 1e-5f);
  EXPECT_EQ(glm::vec3(shape->now), glm::vec3(1, 0, 0));
  EXPECT_FALSE(shape->isEnabled());
  EXPECT_EQ(other->displayScale, 7);
}

TEST_F(AnimatorTest, PicturesOfAClipAreLoadedOnce) {
  TemporaryFolder folder;
  for (auto* name : {"open", "shut"})
    Files::write(folder / (std::string(name) + ".svg"),
                 R"(<svg xmlns="http://www.w3.org/2000/svg" width="4" height="4"><rect width="4" height="4"/></svg>)");
  Content::setFolder(folder.path);
  auto eye = lid->object->add<SpriteRenderer>();
  play(R"({"clips": {"blink": {"length": 0.4, "keys": {"Lid": {"sprite": [[0, "open"], [0.2, "shut"]]}}}},
    "states": {"blink": {"loop": true}}})");
  frames(1);
  ASSERT_TRUE(eye->sprite);
  EXPECT_EQ(eye->sprite->name, "open");
  // A weak pointer does not keep the picture alive. That it still exists when the other one is
  // shown proves that something else holds it, so the next loop need not load it again.
  const std::weak_ptr<Sprite> open = eye->sprite;
  frames(1);
  EXPECT_EQ(eye->sprite->name, "shut");
  EXPECT_FALSE(open.expired());
}

TEST_F(AnimatorTest, FadesFromWhereThingsAreAndTurnsTheShortWay) {
  play(R"({"parameters": {"Open": false},
    "clips": {"closed": {"keys": {"Lid": {"rotation": 350, "x": 0}}}, "open": {"keys": {"Lid": {"rotation": 10, "x": 1}}}},
    "states": {"closed": {"go": [{"to": "open", "if": "Open", "fade": 0.4}]}, "open": {}}})");
  frames(1);
  animator->setBool("Open", true);
  frames(1);
  // From 350 to 10 degrees is 20 the short way, and a quarter of the fade makes 5 of them. The
  // long way would already be at 265.
  EXPECT_NEAR(lid->localEuler().z, 355, 1e-2f);
  frames(2);
  EXPECT_NEAR(lid->localPosition().x, 0.75f, 1e-4f);
  frames(1);
  EXPECT_EQ(lid->localPosition().x, 1);
}

TEST_F(AnimatorTest, ANumberChoosesThePoseBetweenTwoClips) {
  play(R"({"parameters": {"Blend": 0},
    "clips": {"long": {"keys": {"Lid": {"scale": [1, 2, 1], "y": 4}}}, "short": {"keys": {"Lid": {"scale": [1, 0, 1]}}}},
    "states": {"spring": {"blend": {"by": "Blend", "from": "long", "to": "short"}}}})");
  animator->setFloat("Blend", 0.25f);
  frames(1);
  // A quarter of the way from 2 to 0. The y position is keyed in one of the two clips and is taken
  // from it unmixed, and a number above 1, such as 7, counts as 1.
  EXPECT_FLOAT_EQ(lid->localScale().y, 1.5f);
  EXPECT_EQ(lid->localPosition().y, 4);
  animator->setFloat("Blend", 7);
  frames(1);
  EXPECT_EQ(lid->localScale().y, 0);
}

TEST_F(AnimatorTest, SurvivesBeingSwitchedOffUnlessItShallStartAfresh) {
  const char* machine = R"({"parameters": {"Show": false, "Big": false},
    "clips": {"shown": {"length": 1, "events": [[0.3, "LandingEvent"]]}},
    "states": {"hidden": {"go": [{"to": "shown", "if": "Show"}]}, "shown": {"go": [{"to": "big", "if": "Big"}]}, "big": {}}})";
  play(machine);
  animator->setBool("Show", true);
  frames(2);
  animator->setEnabled(false);
  // The clip stands at 0.2 seconds. Had it gone on while switched off, the event at 0.3 would have
  // come here; instead it comes in the first frame after.
  frames(5);
  EXPECT_TRUE(notes.empty());
  animator->setEnabled(true);
  frames(1);
  EXPECT_EQ(notes.size(), 1u);
  object->setActive(false);
  animator->setBool("Big", true);
  // The parameter is kept while the object is inactive, but the state does not change until it is
  // active again.
  frames(2);
  EXPECT_EQ(animator->state(), "shown");
  object->setActive(true);
  frames(1);
  EXPECT_EQ(animator->state(), "big");

  // Starting afresh concerns the object being switched off and on, not the component alone. It
  // puts back the first state and the parameters' own values.
  animator->startsAfresh = true;
  animator->setEnabled(false);
  animator->setEnabled(true);
  frames(1);
  EXPECT_EQ(animator->state(), "big");
  object->setActive(false);
  object->setActive(true);
  frames(1);
  EXPECT_EQ(animator->state(), "hidden");
  EXPECT_FALSE(animator->getBool("Show"));
}

TEST_F(AnimatorTest, AnEventMayEndEverything) {
  // Both events fall into one frame, and a second layer would call them too. A single "landed"
  // therefore shows that nothing of the old machine runs on after the hook has ended it.
  const std::string machine = R"({"clips": {"pop": {"length": 0.1, "keys": {"Lid": {"x": 5}},
      "events": [[0.05, "LandingEvent"], [0.06, "EndEvent"]]}},
    "layers": {"a": {"states": {"pop": {"loop": true}}}, "b": {"states": {"pop": {"loop": true}}}}})";
  const std::function<void()> ends[] = {
      [&] { object->setActive(false); },
      [&] { object->setActive(false), animator->startsAfresh = true, object->setActive(true), object->setActive(false); },
      [&] { play(R"({"states": {"other": {}}})"); },
      [&] { destroyNow(Ref<Component>(animator)); },
      [&] { destroyNow(object); },
  };
  for (auto& end : ends) {
    // The endings destroy or change what they work on, so each gets a new object. They capture the
    // fixture, not its objects, and so reach the ones assigned here.
    object = SceneObject::create("item");
    SceneObject::create("Lid", object->transform);
    animator = object->add<Animator>();
    object->add<Item>();
    play(machine);
    onEvent = end;
    frames(1);
    EXPECT_EQ(takeNotes(), Strings{"landed"});
    onEvent = {};
  }
}

TEST_F(AnimatorTest, TellsWhatIsWrongAndGoesOnWithTheRest) {
  for (auto* fault : {"there is no clip \"dance\"", "there is no state \"moon\"", "no condition: \"Opened\"", "[\"now\"]", "\"x\" of \"Lid\"",
                      "there is no ease \"Fast\""})
    expectError(fault);
  // Holds each of the faults above once, beside parts that are right: the third way out of
  // "closed" and the y keys must still work.
  play(R"({"parameters": {"Open": false},
    "clips": {"open": {"keys": {"Lid": {"y": [[0, 0], [1, 1, "Fast"]], "x": [[1, 0], [0, 1]]}, "Gone": {"x": 1}},
                       "events": [["now"], [0.1, "MissingEvent"]]}},
    "states": {"closed": {"clip": "dance", "go": [{"to": "moon", "if": "Open"}, {"to": "open", "if": "Opened"},
                                                  {"to": "open", "if": "Open"}]},
               "open": {"loop": true}}})");
  animator->setBool("Open", true);
  animator->setBool("Opened", true);
  animator->setTrigger("Open");
  EXPECT_FALSE(animator->getBool("Opened"));
  frames(15);
  EXPECT_EQ(animator->state(), "open");
  // After 1.5 seconds the loop of 1 second is halfway through its second pass.
  EXPECT_NEAR(lid->localPosition().y, 0.5f, 1e-3f);
  // Setting and reading the unknown parameter give one warning together, and the event that is
  // missed in both passes also gives one.
  EXPECT_EQ(logged(LogType::Warning, "\"Opened\""), 1);
  EXPECT_EQ(logged(LogType::Warning, "trigger \"Open\""), 1);
  EXPECT_EQ(logged(LogType::Warning, "MissingEvent"), 1);
  EXPECT_EQ(logged(LogType::Warning, "Gone"), 1);
}

TEST_F(AnimatorTest, StatesThatLeadInACircleDoNotHangTheGame) {
  // Both conditions stay true, so following them within a frame would never come to an end. Two
  // frames give one warning.
  play(R"({"parameters": {"On": true}, "states": {"a": {"go": [{"to": "b", "if": "On"}]}, "b": {"go": [{"to": "a", "if": "On"}]}}})");
  frames(2);
  EXPECT_EQ(logged(LogType::Warning, "circle"), 1);
}

TEST_F(AnimatorTest, TheExampleForAuthorsWorks) {
  const auto text = Content::readText(projectFolder() + "/content/README.md");
  const auto start = text.find("{\n  \"parameters\"");
  // Cuts the machine out of the text, from its opening brace to the end of the code block. The
  // example and the numbers expected below must be changed together.
  play(text.substr(start, text.find("```", start) - start));
  // The example moves a child of this name. The machine is already set here, so its targets must
  // be looked up later than that.
  lid->object->name = "Leaves";
  animator->setTrigger("Click");
  frames(3, 0.05);
  EXPECT_NEAR(lid->localEuler().z, 12, 1e-3f);
  EXPECT_EQ(lid->localScale(), glm::vec3(1.1f, 0.9f, 1));
  run(1);
  EXPECT_EQ(animator->state(), "rest");
  EXPECT_EQ(lid->localEuler().z, 0);
}

TEST_F(AnimatorTest, IsSetUpByAScene) {
  Content::put("animators/bench.animator.json", R"({"clips": {"up": {"keys": {"Lid": {"y": 2}}}}, "states": {"up": {}}})");
  Scenes::open("house", Json::parse(R"({"objects": [{"name": "Bench", "components": [{"type": "Animator", "machine": "bench"}],
                                         "children": [{"name": "Lid"}]}]})"));
  frames(1);
  const auto bench = findObject("Bench");
  ASSERT_TRUE(bench);
  EXPECT_EQ(bench->transform->child(0)->localPosition().y, 2);
  // The copy's animator must move the copy's own child, which is put back to 0 to show it.
  const auto copy = instantiate(bench);
  copy->transform->child(0)->setLocalPosition({0, 0, 0});
  frames(1);
  EXPECT_EQ(copy->transform->child(0)->localPosition().y, 2);
}
