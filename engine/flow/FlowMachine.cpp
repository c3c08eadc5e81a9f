#include "engine/flow/FlowMachine.h"

#include "engine/data/Content.h"
#include "engine/flow/FlowUnits.h"
#include "engine/flow/StockUnits.h"

namespace engine {

Ref<SceneObject> Flow::owner() const { return graph_ ? Ref<SceneObject>(graph_->object) : Ref<SceneObject>(); }

const Argument* Flow::value(const ValueOutputPort& port) const {
  const auto found = values_.find(&port);
  return found == values_.end() ? nullptr : &found->second;
}

void Flow::run(const ControlOutput* output) {
  while (output && output->target && graph_) {
    const auto& input = *output->target;
    output = nullptr;
    guarded([&] { output = input.handler(*this); }, [&] {
      return graph_ ? graph_->describeNode(*input.unit) : "a flow whose graph has ended, node " + input.unit->node;
    });
  }
}

void FlowVariable::describe(Type<FlowVariable>& type) {
  type.field("name", &FlowVariable::name).field("type", &FlowVariable::type).field("value", &FlowVariable::initial);
}

void FlowMachine::describe(Type<FlowMachine>& type) {
  type.field("graph", &FlowMachine::graph).field("nodes", &FlowMachine::inlineGraph).field("variables", &FlowMachine::variables);
  type.method("triggerCustomEvent", &FlowMachine::triggerCustomEvent);
}

std::string FlowMachine::describeNode(const FlowUnit& unit) const {
  return "graph " + (graph.empty() ? "of " + object->path() : graph + " on " + object->path()) + ", node \"" + unit.node + "\"";
}

void FlowMachine::fault(const FlowUnit& unit, const std::string& what) const { Log::error(describeNode(unit) + ": " + what); }

void FlowMachine::onCreated() {
  if (inlineGraph.isObject()) {
    build(inlineGraph);
  } else if (const auto file = Content::find(graph, {".json"}, "flows"); !file.empty()) {
    build(Content::readJson(file));
  } else if (!graph.empty()) {
    Log::error("There is no flow graph \"" + graph + "\" for " + object->path());
  }
}

void FlowMachine::onStarted() {
  for (std::size_t i = 0; i < units_.size(); ++i)
    if (auto* start = dynamic_cast<StartUnit*>(units_[i].get())) run(this, start->out);
}

void FlowMachine::run(Ref<FlowMachine> graph, const ControlOutput* output) {
  if (graph) Flow(graph).run(output);
}

void FlowMachine::triggerCustomEvent(const std::string& name) {
  const Ref<FlowMachine> self = this;
  for (std::size_t i = 0; self && i < units_.size(); ++i)
    if (auto* event = dynamic_cast<CustomEventUnit*>(units_[i].get()); event && event->name == name) run(self, event->out);
}

FlowVariable* FlowMachine::variable(const std::string& name) {
  for (auto& variable : variables)
    if (variable.name == name) return &variable;
  return nullptr;
}

FlowUnit* FlowMachine::unit(const std::string& node) const {
  for (auto& unit : units_)
    if (unit->node == node) return unit.get();
  return nullptr;
}

void FlowMachine::build(const Json& json) {
  for (auto& [node, content] : json.members()) addUnit(node, content);
  for (auto& [node, content] : json.members())
    if (auto* made = unit(node)) connect(*made, content);
}

void FlowMachine::addUnit(const std::string& node, const Json& json) {
  const auto* type = FlowUnits::find(json["unit"].text());
  if (!type) {
    Log::error("Graph of " + object->path() + ", node \"" + node + "\": there is no unit \"" + json["unit"].text() + "\"");
    return;
  }
  auto made = type->create();
  auto& unit = *units_.emplace_back(dynamic_cast<FlowUnit*>(made.release()));
  unit.node = node;
  unit.machine = this;
  unit.configure(json);
  unit.define();
}

// {"unit": "Delay Action", "in": {"Time": 2, "Who": "cat.Value"}, "out": {"OnComplete": "next.In"}}
void FlowMachine::connect(FlowUnit& unit, const Json& json) {
  for (auto& [key, target] : json["out"].members()) connectControl(unit, key, target.text());
  for (auto& [key, source] : json["in"].members()) connectValue(unit, key, source);
}

void FlowMachine::connectControl(FlowUnit& from, const std::string& key, const std::string& target) {
  ControlOutput* output = nullptr;
  for (auto& port : from.controlOutputs())
    if (port->key == key) output = port.get();
  if (!output) return fault(from, "has no control output \"" + key + "\"");
  const auto dot = target.find('.');
  const auto* to = unit(target.substr(0, dot));
  if (!to) return fault(from, "\"" + key + "\" leads to the unknown node \"" + target + "\"");
  const auto inputKey = dot == std::string::npos ? "In" : target.substr(dot + 1);
  for (auto& port : to->controlInputs())
    if (port->key == inputKey) output->target = port.get();
  if (!output->target) fault(from, "\"" + key + "\" leads to \"" + target + "\", which has no such control input");
}

// "cat.Value" is a connection when there is a node "cat"; anything else is the value itself.
void FlowMachine::connectValue(FlowUnit& to, const std::string& key, const Json& source) {
  ValueInputPort* input = nullptr;
  for (auto& port : to.valueInputs())
    if (port->key == key) input = port.get();
  if (!input) return fault(to, "has no value input \"" + key + "\"");
  const auto& text = source.text();
  const auto dot = text.find('.');
  const auto* from = dot == std::string::npos ? nullptr : unit(text.substr(0, dot));
  if (!from) {
    input->written = source;
    return;
  }
  const auto outputKey = text.substr(dot + 1);
  for (auto& port : from->valueOutputs())
    if (port->key == outputKey) input->source = port.get();
  if (!input->source) return fault(to, "\"" + key + "\" wants \"" + text + "\", which is no value output");
  if (FlowUnits::canConnect(input->source->type, input->type)) return;
  input->source = nullptr;
  fault(to, "\"" + key + "\" cannot take what \"" + text + "\" gives");
}

}  // namespace engine
