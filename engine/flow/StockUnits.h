#pragma once

#include "engine/flow/FlowUnit.h"

namespace engine {

// Fires when the graph starts.
class StartUnit : public FlowUnit {
 public:
  const ControlOutput* out = nullptr;
  void define() override { out = controlOutput("Out"); }
  static void describe(Type<StartUnit>& type);
};

// Fires whenever the game triggers the event of this name.
class CustomEventUnit : public FlowUnit {
 public:
  std::string name;
  const ControlOutput* out = nullptr;
  void define() override { out = controlOutput("Out"); }
  static void describe(Type<CustomEventUnit>& type);
};

// Keeps a value beyond its flow, under the name of a variable.
class SetVariableUnit : public FlowUnit {
 public:
  std::string name;
  void define() override;
  static void describe(Type<SetVariableUnit>& type);
};

// A value that stands in the graph's file, for more than one reader.
class ConstantUnit : public FlowUnit {
 public:
  Json value;
  void define() override;
  static void describe(Type<ConstantUnit>& type);
};

// Three numbers into one vector.
class MakeVectorUnit : public FlowUnit {
 public:
  void define() override;
  static void describe(Type<MakeVectorUnit>& type);
};

// Where an object is.
class GetTransformUnit : public FlowUnit {
 public:
  void define() override;
  static void describe(Type<GetTransformUnit>& type);
};

// Goes on one way or the other.
class BranchUnit : public FlowUnit {
 public:
  void define() override;
  static void describe(Type<BranchUnit>& type);
};

}  // namespace engine
