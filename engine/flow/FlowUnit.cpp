/*
 * Stores the ports that units declare, and reads values for them while a graph is loaded or run.
 * Units add ports in `define`, `FlowMachine` connects them, and flows then read and set values
 * through pointers to them. The reader made here resolves object names relative to the machine's
 * object.
 */
#include "engine/flow/FlowUnit.h"

#include "engine/flow/FlowMachine.h"
#include "engine/scene/ContentReader.h"
#include "engine/scene/SceneReader.h"

namespace engine {
namespace {

// Finds objects for the values written in a graph: first below the graph's object, then anywhere in the scene.
class GraphReader : public ContentReader {
 public:
  GraphReader(std::string where, const FlowMachine* machine) : ContentReader(std::move(where)), machine_(machine) {}
  // "." is the graph's own object. A name found below it wins over the same name elsewhere in the
  // scene.
  Mortal* resolve(const std::string& reference) override {
    if (reference == ".") return machine_->object;
    if (auto below = machine_->transform->find(reference)) return below->object;
    for (auto* root : sceneRoots())
      if (auto* found = SceneReader::findBelow(*root->object, reference)) return found;
    return ContentReader::resolve(reference);
  }

 private:
  const FlowMachine* machine_;
};

// Each port has its own allocation, so its address stays the same while the vector grows.
// Connections, unit handlers and the values of a `Flow` all refer to ports by address.
template <class Port>
Port* addPort(std::vector<std::unique_ptr<Port>>& ports, Port port) {
  return ports.emplace_back(std::make_unique<Port>(std::move(port))).get();
}

}  // namespace

std::unique_ptr<ValueReader> flowReader(const FlowUnit& unit) {
  return std::make_unique<GraphReader>(unit.machine->describeNode(unit), unit.machine);
}

// Throwing leaves the handler that asked for the value, so `Flow::enter` gets no next output. A
// value that does not fit is milder: it is logged, and the input yields T{}.
void missingValue(const ValueInputPort& port) { throw std::runtime_error("nothing is connected to \"" + port.key + "\""); }

void unfittingValue(const ValueInputPort& port) {
  Log::error(port.unit->machine->describeNode(*port.unit) + ": the value for \"" + port.key + "\" does not fit");
}

const ControlInput* FlowUnit::controlInput(const std::string& key, Handler handler) {
  return addPort(controlInputs_, ControlInput{key, this, std::move(handler)});
}

const ControlOutput* FlowUnit::controlOutput(const std::string& key) { return addPort(controlOutputs_, ControlOutput{key, this, {}}); }

ValueInputPort* FlowUnit::addValueInput(ValueInputPort port) { return addPort(valueInputs_, std::move(port)); }

ValueOutputPort* FlowUnit::addValueOutput(const std::string& key, std::type_index type, std::function<Argument(Flow&)> compute) {
  return addPort(valueOutputs_, ValueOutputPort{key, this, type, std::move(compute)});
}

// A computed output is evaluated anew at each read. Others give what their unit has set in this
// same flow, since values are not shared between flows.
Argument ValueOutputPort::read(Flow& flow) const {
  if (compute) return compute(flow);
  if (auto* value = flow.value(*this)) return *value;
  Log::error(unit->machine->describeNode(*unit) + ": \"" + key + "\" was not set in this flow");
  return {};
}

}  // namespace engine
