#include "engine/flow/FlowMachine.h"

#include "engine/flow/FlowUnits.h"
#include "engine/testkit/GameTest.h"

using namespace engine;
using Notes = std::vector<std::string>;

static Notes* told;

class SayUnit : public FlowUnit {
 public:
  void define() override {
    auto out = controlOutput("Out");
    auto text = valueInput<std::string>("Text");
    auto times = valueInput<int>("Times", 1);
    controlInput("In", [=](Flow& flow) {
      for (int i = 0; i < times(flow); ++i) told->push_back(text(flow));
      return out;
    });
  }
  static void describe(Type<SayUnit>& type) { type.base<FlowUnit>().attribute("unit", {{"title", "Say"}, {"category", "Test"}}); }
};

// Ends its flow at once and goes on in a new one when it is told to.
class LaterUnit : public FlowUnit {
 public:
  const ControlOutput* done = nullptr;
  ValueOutput<Ref<SceneObject>> made;
  Ref<FlowMachine> graph;
  static inline std::vector<LaterUnit*> waiting;
  void define() override {
    done = controlOutput("OnComplete");
    made = valueOutput<Ref<SceneObject>>("Made");
    controlInput("In", &LaterUnit::enter);
  }
  const ControlOutput* enter(Flow& flow) {
    graph = flow.graph();
    made.set(flow, SceneObject::create("made"));
    waiting.push_back(this);
    return nullptr;
  }
};

class FlowTest : public GameTest {
 protected:
  FlowTest() {
    Types::add<SayUnit>("SayUnit");
    Types::add<LaterUnit>("LaterUnit");
    told = &notes;
    LaterUnit::waiting.clear();
  }
  Ref<FlowMachine> machine(const std::string& nodes) {
    auto object = SceneObject::create("story");
    object->setActive(false);
    auto machine = object->add<FlowMachine>();
    machine->inlineGraph = Json::parse(nodes, true);
    object->setActive(true);
    return machine;
  }
};

TEST_F(FlowTest, StartsAfterTheActivatingCallAndRunsSequencesInOrder) {
  machine(R"({
    "start": {"unit": "Start", "out": {"Out": "both"}},
    "both": {"unit": "Sequence", "count": 2, "out": {"0": "one", "1": "two"}},
    "one": {"unit": "Say", "in": {"Text": "one", "Times": 2}, "out": {"Out": "more"}},
    "more": {"unit": "Say", "in": {"Text": "word.Value"}},
    "word": {"unit": "Constant", "value": "more"},
    "two": {"unit": "Say", "in": {"Text": "two"}}})");
  EXPECT_TRUE(notes.empty());
  frame();
  EXPECT_EQ(notes, (Notes{"one", "one", "more", "two"}));
}

TEST_F(FlowTest, ValuesLiveInTheirFlowAndVariablesLonger) {
  auto story = machine(R"({
    "start": {"unit": "Start", "out": {"Out": "later"}},
    "later": {"unit": "LaterUnit", "out": {"OnComplete": "place"}},
    "place": {"unit": "Branch", "in": {"Condition": "flag.Value"}, "out": {"True": "yes", "False": "no"}},
    "flag": {"unit": "Get Variable", "name": "open"},
    "yes": {"unit": "Say", "in": {"Text": "yes"}, "out": {"Out": "close"}},
    "close": {"unit": "Set Variable", "name": "open", "in": {"Value": false}},
    "no": {"unit": "Say", "in": {"Text": "no"}, "out": {"Out": "where"}},
    "position": {"unit": "Get Transform", "in": {"Object": "later.Made"}},
    "where": {"unit": "Set Variable", "name": "place", "in": {"Value": "position.Position"}}})");
  story->variables.push_back({"open", "bool", true, {}});
  frame();
  auto* unit = LaterUnit::waiting.at(0);
  FlowMachine::run(unit->graph, unit->done);
  EXPECT_EQ(takeNotes(), Notes{"yes"});
  expectError("\"Made\" was not set in this flow");
  expectError("empty reference");
  FlowMachine::run(unit->graph, unit->done);
  EXPECT_EQ(takeNotes(), Notes{"no"});
}

TEST_F(FlowTest, NothingRunsOnceTheGraphHasGone) {
  auto story = machine(R"({"start": {"unit": "Start", "out": {"Out": "later"}},
    "later": {"unit": "LaterUnit", "out": {"OnComplete": "say"}}, "say": {"unit": "Say", "in": {"Text": "x"}}})");
  frame();
  auto* unit = LaterUnit::waiting.at(0);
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
  story->triggerCustomEvent("Skip");
  EXPECT_EQ(notes, (Notes{"one", "two"}));
}

TEST_F(FlowTest, FaultsAreToldWithTheirNode) {
  for (auto* part : {"no unit \"Fly\"", "no control output \"Up\"", "unknown node \"nowhere\"", "no value input \"Loud\"",
                     "\"Times\" cannot take", "nothing is connected to \"Text\""})
    expectError(part);
  machine(R"({
    "start": {"unit": "Start", "out": {"Out": "say", "Up": "say"}},
    "fly": {"unit": "Fly"},
    "vector": {"unit": "Make Vector"},
    "say": {"unit": "Say", "in": {"Loud": true, "Times": "vector.Vector"}, "out": {"Out": "nowhere"}}})");
  frame();
}
