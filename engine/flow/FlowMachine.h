#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/flow/FlowUnit.h"
#include "engine/scene/Component.h"

namespace engine {

// A named value that a graph reads and writes, and that others may set before the graph starts.
struct FlowVariable {
  std::string name;
  std::string type;
  Json initial;
  Argument value;  // none: the initial one holds

  static void describe(Type<FlowVariable>& type);
};

// Runs a story's graph on the object it sits on. The graph starts with the component and lives as long as it.
class FlowMachine : public Component {
 public:
  std::string graph;  // a file below content/flows
  Json inlineGraph;   // or the graph itself
  std::vector<FlowVariable> variables;

  void onCreated() override;
  void onStarted() override;

  // A new flow through the output; nothing when the graph has ended.
  static void run(Ref<FlowMachine> graph, const ControlOutput* output);
  static bool isConnected(const ControlOutput* output) { return output && output->target; }
  void triggerCustomEvent(const std::string& name);
  FlowVariable* variable(const std::string& name);

  const std::vector<std::unique_ptr<FlowUnit>>& units() const { return units_; }
  std::string describeNode(const FlowUnit& unit) const;

  static void describe(Type<FlowMachine>& type);

 private:
  void build(const Json& json);
  void addUnit(const std::string& node, const Json& json);
  void connect(FlowUnit& unit, const Json& json);
  void connectControl(FlowUnit& unit, const std::string& key, const std::string& target);
  void connectValue(FlowUnit& unit, const std::string& key, const Json& source);
  FlowUnit* unit(const std::string& node) const;
  void fault(const FlowUnit& unit, const std::string& what) const;

  std::vector<std::unique_ptr<FlowUnit>> units_;
};

}  // namespace engine
