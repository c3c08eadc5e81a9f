/*
 * Defines the basic units for variables, constants, vectors, transforms and branching, and
 * registers them with the machine's type. `describe` gives each its title and the fields read from
 * its node; `define` then creates its ports. Handlers and compute functions run long after
 * `define` has returned, so they capture ports and inputs by value.
 */
#include "engine/flow/StockUnits.h"

#include "engine/flow/FlowMachine.h"
#include "engine/flow/FlowUnits.h"

namespace engine {
namespace {

template <class Unit>
Type<Unit>& entitle(Type<Unit>& type, const std::string& title) {
  return type.template base<FlowUnit>().attribute("unit", {{"category", "Graph"}, {"title", title}});
}

}  // namespace

void StartUnit::describe(Type<StartUnit>& type) { entitle(type, "Start"); }
void CustomEventUnit::describe(Type<CustomEventUnit>& type) { entitle(type, "Custom Event").field("name", &CustomEventUnit::name); }
void SetVariableUnit::describe(Type<SetVariableUnit>& type) { entitle(type, "Set Variable").field("name", &SetVariableUnit::name); }
void ConstantUnit::describe(Type<ConstantUnit>& type) { entitle(type, "Constant").field("value", &ConstantUnit::value); }
void MakeVectorUnit::describe(Type<MakeVectorUnit>& type) { entitle(type, "Make Vector"); }
void GetTransformUnit::describe(Type<GetTransformUnit>& type) { entitle(type, "Get Transform"); }
void BranchUnit::describe(Type<BranchUnit>& type) { entitle(type, "Branch"); }

void SetVariableUnit::define() {
  const auto* out = controlOutput("Out");
  const auto value = valueInput<Argument>("Value");
  // The name is looked up when the flow arrives, and must exist by then; `FlowMachine::addUnit`
  // declares it. The value is stored as it comes, without conversion. With nothing connected to
  // "Value", reading it throws and the variable keeps its old value.
  controlInput("In", [this, out, value](Flow& flow) {
    machine->variable(name)->value = value(flow);
    return out;
  });
}

void ConstantUnit::define() {
  valueOutput<Argument>("Value", [this](Flow&) { return Argument(value); });
}

void MakeVectorUnit::define() {
  // Axes that are not given count as 0, so {"X": 2} alone makes (2, 0, 0).
  const auto x = valueInput<float>("X", 0), y = valueInput<float>("Y", 0), z = valueInput<float>("Z", 0);
  valueOutput<glm::vec3>("Vector", [=](Flow& flow) { return glm::vec3(x(flow), y(flow), z(flow)); });
}

void GetTransformUnit::define() {
  // Has no default, so reading an output throws when nothing is connected. Each output reads the
  // object again and so gives its state at that moment.
  const auto object = valueInput<Ref<Transform>>("Object");
  valueOutput<Ref<Transform>>("Transform", [=](Flow& flow) { return object(flow); });
  valueOutput<glm::vec3>("Position", [=](Flow& flow) { return object(flow)->position(); });
  valueOutput<glm::vec3>("Rotation", [=](Flow& flow) { return object(flow)->euler(); });
  valueOutput<glm::vec3>("Scale", [=](Flow& flow) { return object(flow)->localScale(); });
}

void BranchUnit::define() {
  const auto* yes = controlOutput("True");
  const auto* no = controlOutput("False");
  const auto condition = valueInput<bool>("Condition");
  // The condition is read once for each entry, and only the chosen output is returned for the flow
  // to follow.
  controlInput("In", [=](Flow& flow) { return condition(flow) ? yes : no; });
}

// Has to run before a graph is read, because `FlowUnits::find` looks for units among the
// registered types. A new unit in this group needs its own line here.
void registerFlowTypes() {
  Types::add<FlowMachine>("FlowMachine");
  Types::add<StartUnit>("StartUnit");
  Types::add<CustomEventUnit>("CustomEventUnit");
  Types::add<SetVariableUnit>("SetVariableUnit");
  Types::add<ConstantUnit>("ConstantUnit");
  Types::add<MakeVectorUnit>("MakeVectorUnit");
  Types::add<GetTransformUnit>("GetTransformUnit");
  Types::add<BranchUnit>("BranchUnit");
}

}  // namespace engine
