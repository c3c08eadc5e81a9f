#pragma once

#include "engine/flow/FlowUnit.h"

namespace engine {

// Starts a flow when the graph starts.
class StartUnit : public FlowUnit {
 public:
  const ControlOutput* out = nullptr;
  void define() override { out = controlOutput("Out"); }
  static void describe(Type<StartUnit>& type);
};

// Starts a flow each time the game triggers the event of this name.
class CustomEventUnit : public FlowUnit {
 public:
  std::string name;
  const ControlOutput* out = nullptr;
  void define() override { out = controlOutput("Out"); }
  static void describe(Type<CustomEventUnit>& type);
};

// Writes a variable of the graph, which keeps its value after the flow has ended.
class SetVariableUnit : public FlowUnit {
 public:
  std::string name;
  void define() override;
  static void describe(Type<SetVariableUnit>& type);
};

// A value written in the graph's file once, for several inputs.
class ConstantUnit : public FlowUnit {
 public:
  Json value;
  void define() override;
  static void describe(Type<ConstantUnit>& type);
};

// Makes a vector of three numbers.
class MakeVectorUnit : public FlowUnit {
 public:
  void define() override;
  static void describe(Type<MakeVectorUnit>& type);
};

// Gives the position, rotation and scale of an object.
class GetTransformUnit : public FlowUnit {
 public:
  void define() override;
  static void describe(Type<GetTransformUnit>& type);
};

// Continues at "True" or at "False".
class BranchUnit : public FlowUnit {
 public:
  void define() override;
  static void describe(Type<BranchUnit>& type);
};

}  // namespace engine
