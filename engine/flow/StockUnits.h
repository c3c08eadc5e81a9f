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
  void configure(const Json& node) override { name = node["name"].text(); }
  void define() override { out = controlOutput("Out"); }
  static void describe(Type<CustomEventUnit>& type);
};

// Reads one of the graph's variables.
class GetVariableUnit : public FlowUnit {
 public:
  std::string name;
  void configure(const Json& node) override { name = node["name"].text(); }
  void define() override;
  static void describe(Type<GetVariableUnit>& type);
};

// Keeps a value beyond its flow, under the name of a variable.
class SetVariableUnit : public FlowUnit {
 public:
  std::string name;
  void configure(const Json& node) override { name = node["name"].text(); }
  void define() override;
  static void describe(Type<SetVariableUnit>& type);
};

// A value that stands in the graph's file, for more than one reader.
class ConstantUnit : public FlowUnit {
 public:
  Json value;
  void configure(const Json& node) override { value = node["value"]; }
  void define() override;
  static void describe(Type<ConstantUnit>& type);
};

// Gathers values into one list.
class MakeListUnit : public FlowUnit {
 public:
  int count = 0;
  void configure(const Json& node) override { count = static_cast<int>(node["count"].integer()); }
  void define() override;
  static void describe(Type<MakeListUnit>& type);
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

// Runs each of its outputs to the end, one after the other.
class SequenceUnit : public FlowUnit {
 public:
  int count = 0;
  void configure(const Json& node) override { count = static_cast<int>(node["count"].integer()); }
  void define() override;
  static void describe(Type<SequenceUnit>& type);
};

// Goes on one way or the other.
class BranchUnit : public FlowUnit {
 public:
  void define() override;
  static void describe(Type<BranchUnit>& type);
};

}  // namespace engine
