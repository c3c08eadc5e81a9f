#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/flow/FlowUnit.h"
#include "engine/scene/Component.h"

namespace engine {

// A named value that a graph reads as "$name", and that other code may set before the graph starts.
struct FlowVariable {
  std::string name;
  Argument value;

  // "moon", or {"name": "count", "value": 3}
  static FlowVariable fromJson(const Json& json);
  Json toJson() const;
};

// Runs a story's graph on the object it sits on. The graph is read, and checked from end to end, when the object
// becomes active for the first time. It starts before the next frame and lives as long as the component.
class FlowMachine : public Component {
 public:
  std::string graph;  // a file below content/flows
  Json inlineGraph;   // or the graph itself
  std::vector<FlowVariable> variables;

  void onCreated() override;
  void onStarted() override;

  // Starts a new flow at the output; does nothing when the graph has ended.
  static void run(Ref<FlowMachine> graph, const ControlOutput* output);
  static bool isConnected(const ControlOutput* output) { return output && !output->targets.empty(); }
  void triggerCustomEvent(const std::string& name);  // an event that comes before the graph's start is delivered then
  bool hears(const std::string& event) const;        // whether a custom event of this name leads anywhere
  FlowVariable* variable(const std::string& name);

  const std::vector<std::unique_ptr<FlowUnit>>& units() const { return units_; }
  std::string describeNode(const FlowUnit& unit) const;

  static void describe(Type<FlowMachine>& type);

 private:
  // Where an input gets its value from. Written values, and variables that are set, are checked when the graph is read;
  // values of connected units exist only in a running flow.
  struct Source {
    enum Kind { Written, Variable, Connected } kind;
    std::function<Argument(Flow&)> read;
  };

  void build(const Json& json);
  void addUnit(const std::string& node, const Json& json);
  void connect(FlowUnit& unit, const Json& json);
  void connectControl(const FlowUnit& from, ControlOutput& output, const std::string& target);
  void connectValue(ValueInputPort& to, const Json& given);
  Source sourceOf(const ValueInputPort& to, const Json& given);
  Source variableSource(const ValueInputPort& to, const std::string& name);
  Source listSource(const ValueInputPort& to, const Json& given);
  std::string describeGraph() const;
  FlowUnit* unit(const std::string& node) const;
  void fault(const FlowUnit& unit, const std::string& what) const;

  std::vector<std::unique_ptr<FlowUnit>> units_;
  bool hasStarted_ = false;
  std::vector<std::string> earlyEvents_;
};

}  // namespace engine
