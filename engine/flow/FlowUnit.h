#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Log.h"
#include "engine/flow/Flow.h"
#include "engine/types/Type.h"

namespace engine {

struct ControlInput;

struct ControlOutput {
  std::string key;
  FlowUnit* unit;
  const ControlInput* target = nullptr;
};

struct ControlInput {
  std::string key;
  FlowUnit* unit;
  std::function<const ControlOutput*(Flow&)> handler;
};

struct ValueOutputPort {
  std::string key;
  FlowUnit* unit;
  std::type_index type;
  std::function<Argument(Flow&)> compute;  // for units that work their value out at each read
};

struct ValueInputPort {
  std::string key;
  FlowUnit* unit;
  std::type_index type;
  const ValueOutputPort* source = nullptr;
  Json written;  // a value that stands in the graph's file instead of a connection

  Argument sourceValue(Flow& flow) const;
};

// Reads a value input in a flow: the connected value, else the written one, else the default. It is an error when
// there is none of them.
template <class T>
class ValueInput {
 public:
  ValueInput() = default;
  ValueInput(const ValueInputPort* port, std::optional<T> otherwise) : port_(port), otherwise_(std::move(otherwise)) {}
  T operator()(Flow& flow) const;

 private:
  const ValueInputPort* port_ = nullptr;
  std::optional<T> otherwise_;
};

template <class T>
class ValueOutput {
 public:
  ValueOutput() = default;
  explicit ValueOutput(const ValueOutputPort* port) : port_(port) {}
  void set(Flow& flow, const T& value) const { flow.set(*port_, Argument(value)); }

 private:
  const ValueOutputPort* port_ = nullptr;
};

// One operation that a graph can perform. A unit names its ports in `define` (base class first) and does its work in
// the handlers of its control inputs. There is one instance for each node of a running graph, shared by all its flows.
class FlowUnit : public Mortal {
 public:
  virtual void define() = 0;
  // Fields of the node in the graph's file that are no ports, such as the name of a custom event.
  virtual void configure(const Json&) {}
  static void describe(Type<FlowUnit>&) {}

  std::string node;  // the node's name in its graph
  FlowMachine* machine = nullptr;

  const std::vector<std::unique_ptr<ControlInput>>& controlInputs() const { return controlInputs_; }
  const std::vector<std::unique_ptr<ControlOutput>>& controlOutputs() const { return controlOutputs_; }
  const std::vector<std::unique_ptr<ValueInputPort>>& valueInputs() const { return valueInputs_; }
  const std::vector<std::unique_ptr<ValueOutputPort>>& valueOutputs() const { return valueOutputs_; }

 protected:
  using Handler = std::function<const ControlOutput*(Flow&)>;

  const ControlInput* controlInput(const std::string& key, Handler handler);
  template <class Unit>
  const ControlInput* controlInput(const std::string& key, const ControlOutput* (Unit::*handler)(Flow&)) {
    return controlInput(key, [this, handler](Flow& flow) { return (static_cast<Unit*>(this)->*handler)(flow); });
  }
  const ControlOutput* controlOutput(const std::string& key);
  template <class T>
  ValueInput<T> valueInput(const std::string& key, std::optional<T> otherwise = std::nullopt) {
    return {addValueInput(key, typeid(T)), std::move(otherwise)};
  }
  template <class T>
  ValueOutput<T> valueOutput(const std::string& key) {
    return ValueOutput<T>(addValueOutput(key, typeid(T), {}));
  }
  template <class T>
  void valueOutput(const std::string& key, std::function<T(Flow&)> compute) {
    addValueOutput(key, typeid(T), [compute](Flow& flow) { return Argument(compute(flow)); });
  }
  ValueInputPort* addValueInput(const std::string& key, std::type_index type);
  ValueOutputPort* addValueOutput(const std::string& key, std::type_index type, std::function<Argument(Flow&)> compute);

 private:
  std::vector<std::unique_ptr<ControlInput>> controlInputs_;
  std::vector<std::unique_ptr<ControlOutput>> controlOutputs_;
  std::vector<std::unique_ptr<ValueInputPort>> valueInputs_;
  std::vector<std::unique_ptr<ValueOutputPort>> valueOutputs_;
};

std::unique_ptr<ValueReader> flowReader(const FlowUnit& unit);
[[noreturn]] void missingValue(const ValueInputPort& port);
void unfittingValue(const ValueInputPort& port);

template <class T>
T ValueInput<T>::operator()(Flow& flow) const {
  if (port_->source) {
    const auto given = port_->sourceValue(flow);
    if (auto* written = given.exactly<Json>()) {
      T value{};
      if (Value<T>::read(value, *written, *flowReader(*port_->unit))) return value;
    } else if (auto value = given.as<T>()) {
      return *value;
    }
    unfittingValue(*port_);
    return T{};
  }
  if (!port_->written.isNull()) {
    T value{};
    if (Value<T>::read(value, port_->written, *flowReader(*port_->unit))) return value;
    unfittingValue(*port_);
  }
  if (!otherwise_) missingValue(*port_);
  return *otherwise_;
}

}  // namespace engine
