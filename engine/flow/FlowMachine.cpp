/*
 * Turns the JSON of a graph into connected units and sends flows through them. When the component
 * is created, `build` makes the units and then joins their ports; faults in the text are logged
 * and the rest of the graph is kept. When it starts, the Start units run first, then the custom
 * events that came too early. A flow moves forward by entering a control input, whose handler
 * returns the next output, while values are pulled on demand through the sources that
 * `connectValue` stored.
 */
#include "engine/flow/FlowMachine.h"

#include <algorithm>

#include "engine/data/Content.h"
#include "engine/flow/FlowUnits.h"
#include "engine/flow/StockUnits.h"

namespace engine {

Ref<SceneObject> Flow::owner() const { return graph_ ? Ref<SceneObject>(graph_->object) : Ref<SceneObject>(); }

const Argument* Flow::value(const ValueOutputPort& port) const {
  const auto found = values_.find(&port);
  return found == values_.end() ? nullptr : &found->second;
}

// With targets A, B and C, the chains behind A and B are followed to their end by recursion, then
// C is followed by this loop. A long chain with single connections therefore does not deepen the
// stack.
void Flow::run(const ControlOutput* output) {
  while (output && !output->targets.empty() && graph_) {
    const auto& targets = output->targets;
    // A handler can end the graph, and `targets` belongs to a unit that the graph owns, so
    // `graph_` is tested before the size is read.
    for (std::size_t i = 0; graph_ && i + 1 < targets.size(); ++i) run(enter(*targets[i]));
    output = graph_ ? enter(*targets.back()) : nullptr;
  }
}

// `next` is assigned only when the handler returns. A handler that throws leaves it null, which
// `run` takes as the end of this chain.
const ControlOutput* Flow::enter(const ControlInput& input) {
  const ControlOutput* next = nullptr;
  guarded([&] { next = input.handler(*this); },
          [&] { return graph_ ? graph_->describeNode(*input.unit) : std::string("a flow whose graph has ended"); });
  return next;
}

// The value is kept as Json and is converted only when an input with a known type reads it.
FlowVariable FlowVariable::fromJson(const Json& json) {
  if (json.isText()) return {json.text(), {}};
  return {json["name"].text(), json.has("value") ? Argument(json["value"]) : Argument()};
}

// Only a value that is still held as Json can be written back. For any other value, such as one
// that a unit has computed, the name alone is saved.
Json FlowVariable::toJson() const {
  const auto* written = value.exactly<Json>();
  return written ? Json::object().set("name", name).set("value", *written) : Json(name);
}

void FlowMachine::describe(Type<FlowMachine>& type) {
  type.field("graph", &FlowMachine::graph).field("nodes", &FlowMachine::inlineGraph).field("variables", &FlowMachine::variables);
  type.method("triggerCustomEvent", &FlowMachine::triggerCustomEvent);
}

std::string FlowMachine::describeNode(const FlowUnit& unit) const { return describeGraph() + ", node \"" + unit.node + "\""; }

std::string FlowMachine::describeGraph() const { return graph.empty() ? "Graph of " + object->path() : "flows/" + graph + ".json"; }

void FlowMachine::fault(const FlowUnit& unit, const std::string& what) const { Log::error(describeNode(unit) + ": " + what); }

// An inline graph takes precedence over a named file. A file that is not found is reported only if
// a name was given.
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
  // Set only after the Start units have run, so events that they trigger meanwhile are queued too.
  // It must be set before the queue is delivered, or `triggerCustomEvent` would put each event
  // back into it.
  hasStarted_ = true;
  for (auto& event : std::exchange(earlyEvents_, {})) triggerCustomEvent(event);
}

void FlowMachine::run(Ref<FlowMachine> graph, const ControlOutput* output) {
  if (graph) Flow(graph).run(output);
}

// Runs each unit that has this name, in the order of the units. `self` becomes empty when one of
// these flows destroys the component, and the loop then stops before it touches `units_` again.
void FlowMachine::triggerCustomEvent(const std::string& name) {
  if (!hasStarted_) return earlyEvents_.push_back(name);
  const Ref<FlowMachine> self = this;
  for (std::size_t i = 0; self && i < units_.size(); ++i)
    if (auto* event = dynamic_cast<CustomEventUnit*>(units_[i].get()); event && event->name == name) run(self, event->out);
}

bool FlowMachine::hears(const std::string& event) const {
  return std::any_of(units_.begin(), units_.end(), [&](auto& unit) {
    const auto* custom = dynamic_cast<const CustomEventUnit*>(unit.get());
    return custom && custom->name == event && isConnected(custom->out);
  });
}

// The pointer leads into the `variables` vector, so adding a variable can invalidate it. Look the
// name up again instead of keeping it.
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

// Two passes, because a node may connect to one that stands later in the text. Nodes whose unit is
// unknown were reported in the first pass and are skipped in the second.
void FlowMachine::build(const Json& json) {
  for (auto& [node, content] : json.members()) addUnit(node, content);
  for (auto& [node, content] : json.members())
    if (auto* made = unit(node)) connect(*made, content);
}

void FlowMachine::addUnit(const std::string& node, const Json& json) {
  const auto* type = FlowUnits::find(json["unit"].text());
  if (!type) {
    Log::error(describeGraph() + ", node \"" + node + "\": there is no unit \"" + json["unit"].text() + "\"");
    return;
  }
  auto made = type->create();
  auto& unit = *units_.emplace_back(dynamic_cast<FlowUnit*>(made.release()));
  // The name and machine must be set before `flowReader` is called, which uses both to describe
  // the node and to find objects.
  unit.node = node;
  unit.machine = this;
  auto fields = json;
  // What is left after the connections are removed are the unit's own fields, such as the name of
  // a custom event.
  for (auto* connections : {"unit", "in", "out"}) fields.remove(connections);
  readRecord(*type, type->self(&unit), fields, *flowReader(unit));
  unit.define();
  // Setting a variable also declares it. This happens in the first pass, so that "$name" is known
  // to every node in the second, and the handler of the unit relies on finding it.
  if (auto* setter = dynamic_cast<SetVariableUnit*>(&unit); setter && !variable(setter->name)) variables.push_back({setter->name, {}});
}

// Connects the ports of a node as its text says:
// {"unit": "Delay Action", "in": {"Time": 2, "Who": "cat.Value"}, "out": {"OnComplete": "next.In"}}
void FlowMachine::connect(FlowUnit& unit, const Json& json) {
  const auto& out = json["out"];
  for (auto& port : unit.controlOutputs()) {
    const auto& targets = out[port->key];
    if (targets.isText()) connectControl(unit, *port, targets.text());
    for (auto& target : targets.items()) connectControl(unit, *port, target.text());
  }
  const auto& in = json["in"];
  for (auto& port : unit.valueInputs()) {
    if (const auto* given = in.find(port->key)) {
      connectValue(*port, *given);
    } else if (!port->hasDefault) {
      fault(unit, "nothing is connected to \"" + port->key + "\"");
    }
  }
  const auto has = [](auto& ports, const std::string& key) {
    return std::any_of(ports.begin(), ports.end(), [&](auto& port) { return port->key == key; });
  };
  // Catches misspelled keys, which the loops over the ports above do not see.
  for (auto& [key, target] : out.members())
    if (!has(unit.controlOutputs(), key)) fault(unit, "has no control output \"" + key + "\"");
  for (auto& [key, given] : in.members())
    if (!has(unit.valueInputs(), key)) fault(unit, "has no value input \"" + key + "\"");
}

// The node's name ends at the first dot. "next.Stop" leads to the input "Stop" of "next"; plain
// "next" means "next.In".
void FlowMachine::connectControl(const FlowUnit& from, ControlOutput& output, const std::string& target) {
  const auto dot = target.find('.');
  const auto* to = unit(target.substr(0, dot));
  if (!to) return fault(from, "\"" + output.key + "\" leads to the unknown node \"" + target + "\"");
  const auto inputKey = dot == std::string::npos ? "In" : target.substr(dot + 1);
  for (auto& port : to->controlInputs())
    if (port->key == inputKey) return output.targets.push_back(port.get());
  fault(from, "\"" + output.key + "\" leads to \"" + target + "\", which has no such control input");
}

// Written values and set variables can be read without a running flow, so an empty one serves to
// convert them now and report a misfit early. For {"Time": 2} on a float port, `written` becomes
// 2.0f and `source` stays empty, so later reads need no conversion. A variable is only tested here
// and keeps its `source`, because its value may change before it is read.
void FlowMachine::connectValue(ValueInputPort& to, const Json& given) {
  const auto source = sourceOf(to, given);
  Flow loading(this);
  const auto value = source.kind == Source::Connected ? std::any() : to.fit(source.read(loading), *flowReader(*to.unit));
  if (source.kind == Source::Written) {
    to.written = value;
  } else {
    to.source = source.read;
  }
  if (source.kind != Source::Connected && !value.has_value()) fault(*to.unit, "\"" + to.key + "\" cannot be " + given.dump().substr(0, 60));
}

// Decides by the form of the text: "$moon" is a variable, and "cat.Value" is an output if a node
// "cat" exists. Text such as "Well. Yes" stays a written value when no node is called "Well".
FlowMachine::Source FlowMachine::sourceOf(const ValueInputPort& to, const Json& given) {
  if (given.isArray()) return listSource(to, given);
  const auto& text = given.text();
  if (text.starts_with("$")) return variableSource(to, text.substr(1));
  const auto dot = text.find('.');
  const auto* from = dot == std::string::npos ? nullptr : unit(text.substr(0, dot));
  // A constant is replaced by its own value, which may in turn be a variable or a list, so it can
  // be checked while the graph is read.
  if (auto* constant = dynamic_cast<const ConstantUnit*>(from)) return sourceOf(to, constant->value);
  if (!from) return {Source::Written, [given](Flow&) { return Argument(given); }};
  for (auto& port : from->valueOutputs()) {
    if (port->key != text.substr(dot + 1)) continue;
    // A mismatch is only logged; the connection is still made.
    if (!FlowUnits::canConnect(port->type, to.type)) fault(*to.unit, "\"" + to.key + "\" cannot take what \"" + text + "\" gives");
    return {Source::Connected, [output = port.get()](Flow& flow) { return output->read(flow); }};
  }
  fault(*to.unit, "\"" + to.key + "\" wants \"" + text + "\", which is no value output");
  // The fault is already logged. Calling the source connected keeps `connectValue` from testing
  // the empty value and logging a second one.
  return {Source::Connected, [](Flow&) { return Argument(); }};
}

FlowMachine::Source FlowMachine::variableSource(const ValueInputPort& to, const std::string& name) {
  const auto* declared = variable(name);
  if (!declared) fault(*to.unit, "\"" + to.key + "\" wants the unknown variable \"" + name + "\"");
  // An unknown or still empty variable has nothing to check yet, so it is treated like a
  // connection.
  const auto kind = declared && !declared->value.isNone() ? Source::Variable : Source::Connected;
  // Looks the variable up by name at each read, so that the flow sees the latest value even if the
  // vector has moved.
  return {kind, [this, name](Flow&) {
            const auto* known = variable(name);
            return known ? known->value : Argument();
          }};
}

// A list can be read as early as the last of its elements can: a connected element makes the whole list connected.
FlowMachine::Source FlowMachine::listSource(const ValueInputPort& to, const Json& given) {
  auto latest = Source::Written;
  std::vector<std::function<Argument(Flow&)>> elements;
  for (auto& item : given.items()) {
    auto element = sourceOf(to, item);
    // Relies on the order of the enum, Written < Variable < Connected. [1, "$count", "cat.Value"]
    // ends as Connected if "cat" is an ordinary unit with that output.
    latest = std::max(latest, element.kind);
    elements.push_back(std::move(element.read));
  }
  if (latest == Source::Written) return {latest, [given](Flow&) { return Argument(given); }};
  return {latest, [elements](Flow& flow) {
            std::vector<Argument> list;
            for (auto& element : elements) list.push_back(element(flow));
            return Argument(list);
          }};
}

}  // namespace engine
