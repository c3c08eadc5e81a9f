#include "engine/flow/StockUnits.h"

#include "engine/flow/FlowMachine.h"
#include "engine/flow/FlowUnits.h"

namespace engine {
namespace {

template <class Unit>
void entitle(Type<Unit>& type, const std::string& title) {
  type.template base<FlowUnit>().attribute("unit", {{"category", "Graph"}, {"title", title}});
}

}  // namespace

void StartUnit::describe(Type<StartUnit>& type) { entitle(type, "Start"); }
void CustomEventUnit::describe(Type<CustomEventUnit>& type) { entitle(type, "Custom Event"); }
void GetVariableUnit::describe(Type<GetVariableUnit>& type) { entitle(type, "Get Variable"); }
void SetVariableUnit::describe(Type<SetVariableUnit>& type) { entitle(type, "Set Variable"); }
void ConstantUnit::describe(Type<ConstantUnit>& type) { entitle(type, "Constant"); }
void MakeListUnit::describe(Type<MakeListUnit>& type) { entitle(type, "Make List"); }
void MakeVectorUnit::describe(Type<MakeVectorUnit>& type) { entitle(type, "Make Vector"); }
void GetTransformUnit::describe(Type<GetTransformUnit>& type) { entitle(type, "Get Transform"); }
void SequenceUnit::describe(Type<SequenceUnit>& type) { entitle(type, "Sequence"); }
void BranchUnit::describe(Type<BranchUnit>& type) { entitle(type, "Branch"); }

void GetVariableUnit::define() {
  valueOutput<Argument>("Value", [this](Flow&) -> Argument {
    const auto* variable = machine->variable(name);
    if (!variable) throw std::runtime_error("there is no variable \"" + name + "\"");
    return variable->value.isNone() ? Argument(variable->initial) : variable->value;
  });
}

void SetVariableUnit::define() {
  const auto* out = controlOutput("Out");
  const auto value = valueInput<Argument>("Value");
  controlInput("In", [this, out, value](Flow& flow) {
    auto* variable = machine->variable(name);
    if (!variable) variable = &machine->variables.emplace_back(FlowVariable{name, {}, {}, {}});
    variable->value = value(flow);
    return out;
  });
}

void ConstantUnit::define() {
  valueOutput<Argument>("Value", [this](Flow&) { return Argument(value); });
}

void MakeListUnit::define() {
  std::vector<ValueInput<Argument>> items;
  for (int i = 0; i < count; ++i) items.push_back(valueInput<Argument>(std::to_string(i)));
  valueOutput<std::vector<Argument>>("List", [items](Flow& flow) {
    std::vector<Argument> list;
    for (auto& item : items) list.push_back(item(flow));
    return list;
  });
}

void MakeVectorUnit::define() {
  const auto x = valueInput<float>("X", 0), y = valueInput<float>("Y", 0), z = valueInput<float>("Z", 0);
  valueOutput<glm::vec3>("Vector", [=](Flow& flow) { return glm::vec3(x(flow), y(flow), z(flow)); });
}

void GetTransformUnit::define() {
  const auto object = valueInput<Ref<Transform>>("Object");
  valueOutput<Ref<Transform>>("Transform", [=](Flow& flow) { return object(flow); });
  valueOutput<glm::vec3>("Position", [=](Flow& flow) { return object(flow)->position(); });
  valueOutput<glm::vec3>("Rotation", [=](Flow& flow) { return object(flow)->euler(); });
  valueOutput<glm::vec3>("Scale", [=](Flow& flow) { return object(flow)->localScale(); });
}

void SequenceUnit::define() {
  std::vector<const ControlOutput*> outputs;
  for (int i = 0; i < count; ++i) outputs.push_back(controlOutput(std::to_string(i)));
  controlInput("In", [outputs](Flow& flow) -> const ControlOutput* {
    for (auto* output : outputs) flow.run(output);
    return nullptr;
  });
}

void BranchUnit::define() {
  const auto* yes = controlOutput("True");
  const auto* no = controlOutput("False");
  const auto condition = valueInput<bool>("Condition");
  controlInput("In", [=](Flow& flow) { return condition(flow) ? yes : no; });
}

void registerFlowTypes() {
  Types::add<FlowMachine>("FlowMachine");
  Types::add<StartUnit>("StartUnit");
  Types::add<CustomEventUnit>("CustomEventUnit");
  Types::add<GetVariableUnit>("GetVariableUnit");
  Types::add<SetVariableUnit>("SetVariableUnit");
  Types::add<ConstantUnit>("ConstantUnit");
  Types::add<MakeListUnit>("MakeListUnit");
  Types::add<MakeVectorUnit>("MakeVectorUnit");
  Types::add<GetTransformUnit>("GetTransformUnit");
  Types::add<SequenceUnit>("SequenceUnit");
  Types::add<BranchUnit>("BranchUnit");
}

}  // namespace engine
