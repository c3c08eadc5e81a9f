#pragma once

#include <string>
#include <unordered_map>

#include "engine/core/Ref.h"
#include "engine/scene/SceneObject.h"
#include "engine/types/Argument.h"

namespace engine {

class FlowMachine;
class FlowUnit;
struct ControlInput;
struct ControlOutput;
struct ValueOutputPort;

// One run through a graph, from unit to unit, with the values that its units have set so far.
class Flow {
 public:
  explicit Flow(Ref<FlowMachine> graph) : graph_(graph) {}

  // The running graph, on which a unit can start another flow later.
  Ref<FlowMachine> graph() const { return graph_; }
  Ref<SceneObject> owner() const;  // none when the object that carries the graph has been destroyed

  // Follows the output's connections one after the other, each until a unit returns no further output.
  void run(const ControlOutput* output);

  void set(const ValueOutputPort& port, Argument value) { values_[&port] = std::move(value); }
  const Argument* value(const ValueOutputPort& port) const;

 private:
  const ControlOutput* enter(const ControlInput& input);

  Ref<FlowMachine> graph_;
  std::unordered_map<const ValueOutputPort*, Argument> values_;
};

}  // namespace engine
