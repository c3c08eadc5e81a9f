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
  std::vector<const ControlInput*> targets;  // are entered one after the other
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
  std::function<Argument(Flow&)> compute;  // for units that compute their value at each read

  Argument read(Flow& flow) const;
};

struct ValueInputPort {
  std::string key;
  FlowUnit* unit;
  std::type_index type;
  bool hasDefault;
  // Converts a value to the type of this port; empty when that is impossible.
  std::any (*fit)(const Argument& given, ValueReader& reader);

  std::function<Argument(Flow&)> source;  // reads a connection, a variable, or a list that contains some
  std::any written;                       // a value from the graph's file, converted when the graph was read
};

// Converts a value of a graph to a T. Values written in the graph's file are read from their text, lists element by
// element; an object gives its position where a vector is wanted.
template <class T>
std::optional<T> flowValue(const Argument& given, ValueReader& reader) {
  if constexpr (std::is_same_v<T, Argument>) return given;
  if (auto* written = given.exactly<Json>()) {
    T value{};
    return Value<T>::read(value, *written, reader) ? std::optional(std::move(value)) : std::nullopt;
  }
  if constexpr (IsList<T>::value) {
    if (auto* elements = given.exactly<std::vector<Argument>>()) {
      T list;
      for (auto& element : *elements) {
        auto value = flowValue<typename T::value_type>(element, reader);
        if (!value) return std::nullopt;
        list.push_back(std::move(*value));
      }
      return list;
    }
  }
  if constexpr (std::is_same_v<T, glm::vec3>)
    if (const auto place = given.as<Ref<Transform>>(); place && *place) return (*place)->position();
  return given.as<T>();
}

// Reads a value input in a flow: the value that the graph gives it, else the default.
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
  // Described fields, such as the name of a custom event, are read from the node before `define` is called.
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
    const auto fit = [](const Argument& given, ValueReader& reader) {
      auto value = flowValue<T>(given, reader);
      return value ? std::any(std::move(*value)) : std::any();
    };
    return {addValueInput({key, this, typeid(T), otherwise.has_value(), fit, {}, {}}), std::move(otherwise)};
  }
  template <class T>
  ValueOutput<T> valueOutput(const std::string& key) {
    return ValueOutput<T>(addValueOutput(key, typeid(T), {}));
  }
  template <class T>
  void valueOutput(const std::string& key, std::function<T(Flow&)> compute) {
    addValueOutput(key, typeid(T), [compute](Flow& flow) { return Argument(compute(flow)); });
  }
  ValueInputPort* addValueInput(ValueInputPort port);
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
    if (auto value = flowValue<T>(port_->source(flow), *flowReader(*port_->unit))) return *value;
    unfittingValue(*port_);
    return T{};
  }
  if (auto* written = std::any_cast<T>(&port_->written)) return *written;
  if (!otherwise_) missingValue(*port_);
  return *otherwise_;
}

}  // namespace engine
