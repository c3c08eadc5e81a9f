/*
 * Builds small graphs from JSON, runs them and compares the notes that their units leave.
 * `machine` loads a graph by activating its object, and the Start unit runs in the next frame. A
 * flow follows the control output that each unit returns, and nullptr ends it. Say and Gather
 * write through `told` into the notes of the fixture. LaterUnit puts itself into `waiting`
 * instead, until the test continues behind it with FlowMachine::run, which begins a new flow.
 */
#include "engine/flow/FlowMachine.h"

#include "engine/flow/FlowUnits.h"
#include "engine/testkit/GameTest.h"

using namespace engine;
using Notes = std::vector<std::string>;

// The notes of the running test. The graph makes the units itself, so they cannot be handed the
// fixture. It is valid only as long as the FlowTest that set it.
static Notes* told;

class SayUnit : public FlowUnit {
 public:
  void define() override {
    auto out = controlOutput("Out");
    // Without a default, an input has to be connected or the graph is faulty when loaded. "Times"
    // may be left out and is then 1.
    auto text = valueInput<std::string>("Text");
    auto times = valueInput<int>("Times", 1);
    // The ports are captured by value, because the locals of define are gone when the flow
    // arrives. Both inputs are asked anew in each round of the loop.
    controlInput("In", [=](Flow& flow) {
      for (int i = 0; i < times(flow); ++i) told->push_back(text(flow));
      return out;
    });
  }
  // The title is the name under which graphs ask for the unit. LaterUnit has none and goes by the
  // name of its type.
  static void describe(Type<SayUnit>& type) { type.base<FlowUnit>().attribute("unit", {{"title", "Say"}, {"category", "Test"}}); }
};

// A unit that ends its flow at once, and continues in a new one when the test says so.
class LaterUnit : public FlowUnit {
 public:
  const ControlOutput* done = nullptr;
  ValueOutput<Ref<SceneObject>> made;
  Ref<FlowMachine> graph;
  // Plain pointers to units that belong to their graphs. The fixture empties the list, so that no
  // test finds those of the one before.
  static inline std::vector<LaterUnit*> waiting;
  void define() override {
    done = controlOutput("OnComplete");
    made = valueOutput<Ref<SceneObject>>("Made");
    controlInput("In", &LaterUnit::enter);
  }
  // Keeps what is needed to continue later. `made` is set for this flow only, so a flow started
  // from `done` afterwards does not see the value.
  const ControlOutput* enter(Flow& flow) {
    graph = flow.graph();
    made.set(flow, SceneObject::create("made"));
    waiting.push_back(this);
    return nullptr;
  }
};

class GatherUnit : public FlowUnit {
 public:
  void define() override {
    auto things = valueInput<std::vector<Ref<SceneObject>>>("Things");
    auto place = valueInput<glm::vec3>("Place", glm::vec3(0));
    controlInput("In", [=](Flow& flow) -> const ControlOutput* {
      for (auto& thing : things(flow)) told->push_back(thing->name);
      // The z of the place alone tells whether the right position arrived: {1, 2, 3} is noted as
      // "3".
      told->push_back(std::to_string(static_cast<int>(place(flow).z)));
      return nullptr;
    });
  }
  static void describe(Type<GatherUnit>& type) { type.base<FlowUnit>().attribute("unit", {{"title", "Gather"}, {"category", "Test"}}); }
};

class FlowTest : public GameTest {
 protected:
  FlowTest() {
    // Graphs find units by name, so the types have to be known before `machine` loads one.
    Types::add<SayUnit>("SayUnit");
    Types::add<LaterUnit>("LaterUnit");
    Types::add<GatherUnit>("GatherUnit");
    told = &notes;
    LaterUnit::waiting.clear();
  }
  Ref<FlowMachine> machine(const std::string& nodes, std::vector<FlowVariable> variables = {}) {
    auto object = SceneObject::create("story");
    // The component must not load before its graph and variables are set, so the object stays
    // inactive until then. Faults in the graph are logged during the second setActive, which is
    // why tests call expectError before this function.
    object->setActive(false);
    auto machine = object->add<FlowMachine>();
    machine->inlineGraph = Json::parse(nodes, true);
    machine->variables = std::move(variables);
    object->setActive(true);
    return machine;
  }
};

TEST_F(FlowTest, StartsAfterTheActivatingCallAndRunsAllConnectionsInOrder) {
  machine(R"({
    "start": {"unit": "Start", "out": {"Out": ["one", "two"]}},
    "one": {"unit": "Say", "in": {"Text": "one", "Times": 2}, "out": {"Out": "more"}},
    "more": {"unit": "Say", "in": {"Text": "word.Value"}},
    "word": {"unit": "Constant", "value": "more"},
    "two": {"unit": "Say", "in": {"Text": "two"}}})");
  EXPECT_TRUE(notes.empty());
  frame();
  // The first connection is followed to its end before the second one starts, so "more", which
  // comes behind "one", is told before "two".
  EXPECT_EQ(notes, (Notes{"one", "one", "more", "two"}));
}

TEST_F(FlowTest, ValuesLiveInTheirFlowAndVariablesLonger) {
  machine(R"({
    "start": {"unit": "Start", "out": {"Out": "later"}},
    "later": {"unit": "LaterUnit", "out": {"OnComplete": "place"}},
    "place": {"unit": "Branch", "in": {"Condition": "$open"}, "out": {"True": "yes", "False": "no"}},
    "yes": {"unit": "Say", "in": {"Text": "yes"}, "out": {"Out": "close"}},
    "close": {"unit": "Set Variable", "name": "open", "in": {"Value": false}},
    "no": {"unit": "Say", "in": {"Text": "no"}, "out": {"Out": "where"}},
    "position": {"unit": "Get Transform", "in": {"Object": "later.Made"}},
    "where": {"unit": "Set Variable", "name": "place", "in": {"Value": "position.Position"}}})",
          {{"open", true}});
  frame();
  auto* unit = LaterUnit::waiting.at(0);
  // The first flow ended in LaterUnit. This one finds $open true, says "yes" and sets the variable
  // to false, which outlives the flow and sends the next one to "no". "later.Made" is not missed
  // yet, since inputs are asked only when their unit runs.
  FlowMachine::run(unit->graph, unit->done);
  EXPECT_EQ(takeNotes(), Notes{"yes"});
  // In the second run, "where" asks for the position, "position" asks for the object, and that was
  // set in a flow long ended. So there is one complaint about the value and one about the empty
  // reference that stands in for it. "no" was said before that.
  expectError("\"Made\" was not set in this flow");
  expectError("empty reference");
  FlowMachine::run(unit->graph, unit->done);
  EXPECT_EQ(takeNotes(), Notes{"no"});
}

// A variable that holds an object serves as a value, alone and in lists. Where a unit wants a place, it gets the object's
// position.
TEST_F(FlowTest, VariablesAreValuesWhereverOneIsWanted) {
  const auto moon = SceneObject::create("moon"), star = SceneObject::create("star");
  star->transform->setPosition({1, 2, 3});
  machine(R"({
    "start": {"unit": "Start", "out": {"Out": "gather"}},
    "gather": {"unit": "Gather", "in": {"Things": ["$moon", "$star", "moon"], "Place": "$star"}}})",
          {{"moon", moon}, {"star", star}});
  frame();
  EXPECT_EQ(notes, (Notes{"moon", "star", "moon", "3"}));
}

TEST_F(FlowTest, NothingRunsOnceTheGraphHasGone) {
  auto story = machine(R"({"start": {"unit": "Start", "out": {"Out": "later"}},
    "later": {"unit": "LaterUnit", "out": {"OnComplete": "say"}}, "say": {"unit": "Say", "in": {"Text": "x"}}})");
  frame();
  auto* unit = LaterUnit::waiting.at(0);
  // The test holds on to the graph and the output, as a unit with work still under way would.
  // Running them after the destroy must do nothing.
  const auto graph = unit->graph;
  const auto* done = unit->done;
  destroy(story->object);
  FlowMachine::run(graph, done);
  EXPECT_TRUE(notes.empty());
}

TEST_F(FlowTest, CustomEventsRunAllTheirNodes) {
  auto story = machine(R"({
    "a": {"unit": "Custom Event", "name": "Skip", "out": {"Out": "one"}},
    "b": {"unit": "Custom Event", "name": "Skip", "out": {"Out": "two"}},
    "one": {"unit": "Say", "in": {"Text": "one"}}, "two": {"unit": "Say", "in": {"Text": "two"}}})");
  // The event is kept until the graph has started and then reaches both nodes, in the order of the
  // graph. Once the graph runs, an event is handled within the call, so the last check needs no
  // frame.
  story->triggerCustomEvent("Skip");
  EXPECT_TRUE(notes.empty());  // the graph starts in the next frame
  frame();
  EXPECT_EQ(takeNotes(), (Notes{"one", "two"}));
  story->triggerCustomEvent("Skip");
  EXPECT_EQ(notes, (Notes{"one", "two"}));
}

// Each fault is logged in a line of its own, before the graph does anything.
TEST_F(FlowTest, WhatIsWrongInAGraphIsToldWhileItIsLoaded) {
  // Each pair is the inside of the node "bad" and a part of the complaint it must cause.
  // Connections mostly lead back to "bad" itself, which spares a further node. "number.Value" and
  // "vector.Vector" fail in different ways: the first is a constant whose text is no number, the
  // second an output of the wrong type.
  const std::pair<const char*, const char*> faults[] = {
      {R"("unit": "Fly")", "there is no unit \"Fly\""},
      {R"("unit": "Say", "in": {"Text": "x"}, "out": {"Up": "bad"})", "has no control output \"Up\""},
      {R"("unit": "Say", "in": {"Text": "x"}, "out": {"Out": ["bad", "nowhere"]})", "leads to the unknown node \"nowhere\""},
      {R"("unit": "Say", "in": {"Text": "x"}, "out": {"Out": "bad.Stop"})", "which has no such control input"},
      {R"("unit": "Say", "in": {"Text": "x", "Loud": true})", "has no value input \"Loud\""},
      {R"("unit": "Say")", "nothing is connected to \"Text\""},
      {R"("unit": "Say", "in": {"Text": 3})", "\"Text\" cannot be 3"},
      {R"("unit": "Say", "in": {"Text": "x", "Times": "number.Value"})", "\"Times\" cannot be \"number.Value\""},
      {R"("unit": "Say", "in": {"Text": "x", "Times": "vector.Vector"})", "\"Times\" cannot take what"},
      {R"("unit": "Say", "in": {"Text": "x", "Times": "$moon"})", "\"Times\" cannot be \"$moon\""},
      {R"("unit": "Say", "in": {"Text": "$sun"})", "unknown variable \"sun\""},
      {R"("unit": "Say", "in": {"Text": "vector.Size"})", "which is no value output"},
      {R"("unit": "Say", "in": {"Text": "x"}, "name": "y")", "has no field \"name\""},
      {R"("unit": "Gather", "in": {"Things": ["$moon", "sun"]})", "nothing fitting is called \"sun\""},
      {R"("unit": "Gather", "in": {"Things": [], "Place": "nowhere"})", "\"Place\" cannot be \"nowhere\""}};
  const auto moon = SceneObject::create("moon");
  for (auto& [node, complaint] : faults) {
    // Every complaint has to name the node it is about, so that it can be found in a large graph.
    expectError("node \"bad\": ");
    expectError(complaint);
    machine(
        std::string("{\"vector\": {\"unit\": \"Make Vector\"}, \"number\": {\"unit\": \"Constant\", \"value\": \"one\"}, \"bad\": {") + node + "}}",
        {{"moon", moon}});
    // Told once, not again by a later step of loading. No frame has run, so it does not come from
    // running the graph.
    EXPECT_EQ(logged(LogType::Error, complaint), 1) << node;
  }
}
