#pragma once

#include <array>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <typeindex>
#include <vector>

#include "engine/core/PlainName.h"
#include "engine/types/Argument.h"
#include "engine/types/Hook.h"
#include "engine/types/Value.h"

namespace engine {

class Component;
class SceneObject;

using Attributes = std::map<std::string, std::string>;

// A method that content, messages and animations may call by its name.
class MethodInfo {
 public:
  using Arguments = std::vector<Argument>;
  using Invoke = std::function<bool(Mortal*, const Arguments&)>;

  std::string name;
  std::vector<std::type_index> parameterTypes;
  std::vector<std::string> parameterNames;
  std::map<std::string, Attributes> attributes;
  Invoke invoke;  // returns false when the arguments do not fit
};

// Describes a class at run time: its name in scene files, its fields and methods, its place in the order of calls, and
// how to make an object of it.
class TypeInfo {
 public:
  explicit TypeInfo(std::type_index index) : index(index) {}

  std::string name;
  std::type_index index;
  std::vector<const TypeInfo*> bases;
  std::vector<std::shared_ptr<FieldInfo>> fields;  // inherited ones first
  std::vector<MethodInfo> methods;                 // only its own, in the order of the description
  std::map<std::string, Attributes> attributes;
  std::array<int, static_cast<int>(Hook::Count)> order{};
  unsigned hooks = 0;                               // a bit for each hook that the class overrides
  std::function<std::unique_ptr<Mortal>()> create;  // none for abstract classes and plain records
  void* (*self)(Mortal*) = nullptr;                 // converts an object to this class, for access to its fields

  bool overrides(Hook hook) const { return hooks >> static_cast<int>(hook) & 1; }
  bool isA(const TypeInfo& other) const;
  const FieldInfo* field(const std::string& name) const;
  const MethodInfo* method(const std::string& name) const;  // inherited ones too

  // Converts a component to a T like a `dynamic_cast`, but remembers the result for each class.
  template <class T>
  T* cast(Mortal* mortal) const {
    static const std::size_t place = countCasts_++;
    if (place >= casts_.size()) casts_.resize(place + 1, kUnknown);
    auto& offset = casts_[place];
    if (offset == kUnknown) {
      const T* found = dynamic_cast<T*>(mortal);
      offset = found ? reinterpret_cast<const char*>(found) - reinterpret_cast<const char*>(mortal) : kNotA;
    }
    return offset == kNotA ? nullptr : reinterpret_cast<T*>(reinterpret_cast<char*>(mortal) + offset);
  }

 private:
  static constexpr std::ptrdiff_t kNotA = PTRDIFF_MAX, kUnknown = PTRDIFF_MAX - 1;
  static inline std::size_t countCasts_ = 0;  // each class that anything was converted to has an index in `casts_`
  mutable std::vector<std::ptrdiff_t> casts_;
};

// All classes that scene files, flow graphs and messages may name.
class Types {
 public:
  // Registers T under its full name, as in "JumperV3.GameManager".
  template <class T>
  static TypeInfo& add(const std::string& name) {
    auto& info = const_cast<TypeInfo&>(typeOf<T>());
    insert(info, name);
    return info;
  }
  template <class E>
  static void enumeration(const std::string& name, std::vector<std::pair<std::string, E>> values) {
    EnumInfo info{name, {}};
    for (auto& [text, value] : values) info.values.emplace_back(text, static_cast<std::int64_t>(value));
    insert(typeid(E), std::move(info));
  }

  static const TypeInfo* find(const std::string& name);
  static const std::vector<const TypeInfo*>& all();  // in the order in which they were added

  // All classes of which objects can be made and that are a T, in the order in which they were added.
  template <class T>
  static std::vector<const TypeInfo*> implementing() {
    std::vector<const TypeInfo*> result;
    for (auto* type : all())
      if (type->create && type->isA(typeOf<T>())) result.push_back(type);
    return result;
  }

 private:
  static void insert(TypeInfo& info, const std::string& name);
  static void insert(std::type_index type, EnumInfo info);
};

// Describes what content may set and call. The engine hands it to the class's own `static void describe(Type<Bed>&
// type)`.
template <class T>
class Type {
 public:
  explicit Type(TypeInfo& info) : info_(info) {}

  // Takes over the fields, order and methods of a base class or an interface.
  template <class Base>
  Type& base() {
    static_assert(std::is_base_of_v<Base, T>);
    const auto& base = typeOf<Base>();
    info_.bases.push_back(&base);
    for (auto& field : base.fields) info_.fields.push_back(std::make_shared<InheritedField<Base>>(field));
    for (std::size_t i = 0; i < base.order.size(); ++i)
      if (base.order[i]) info_.order[i] = base.order[i];
    return *this;
  }

  template <class V, class Owner>
  Type& field(std::string name, V Owner::*member) {
    info_.fields.push_back(std::make_shared<MemberField<T, V, Owner>>(std::move(name), member));
    return *this;
  }
  template <class V, class Owner, class Set>
  Type& property(std::string name, V (Owner::*get)() const, Set set) {
    using Plain = std::decay_t<V>;
    info_.fields.push_back(std::make_shared<PropertyField<T, Plain>>(
        std::move(name), [get](const T& owner) -> Plain { return (owner.*get)(); },
        [set](T& owner, Plain value) { (owner.*set)(std::move(value)); }));
    return *this;
  }

  template <class R, class Owner, class... Parameters>
  Type& method(std::string name, R (Owner::*method)(Parameters...), std::vector<std::string> parameterNames = {}) {
    MethodInfo info;
    info.name = std::move(name);
    info.parameterTypes = {std::type_index(typeid(Parameters))...};
    info.parameterNames = std::move(parameterNames);
    info.invoke = [method](Mortal* target, const MethodInfo::Arguments& arguments) {
      auto* owner = dynamic_cast<Owner*>(target);
      return owner && call(owner, method, arguments, std::index_sequence_for<Parameters...>());
    };
    info_.methods.push_back(std::move(info));
    return *this;
  }

  // Adds an attribute to the method that was described last; to the class if there is none yet.
  Type& attribute(const std::string& name, Attributes values = {}) {
    (info_.methods.empty() ? info_.attributes : info_.methods.back().attributes)[name] = std::move(values);
    return *this;
  }

  // Components with a smaller number are called earlier; the default is 0.
  Type& order(Hook hook, int place) {
    info_.order[static_cast<int>(hook)] = place;
    return *this;
  }

 private:
  template <class Base>
  class InheritedField : public FieldInfo {
   public:
    explicit InheritedField(std::shared_ptr<FieldInfo> field) : FieldInfo(field->name, field->type), field_(std::move(field)) {}
    bool read(void* owner, const Json& json, ValueReader& reader) const override { return field_->read(up(owner), json, reader); }
    Json write(const void* owner) const override { return field_->write(up(owner)); }
    void copy(void* to, const void* from, ValueCopier& copier) const override { field_->copy(up(to), up(from), copier); }
    void* address(void* owner) const override { return field_->address(up(owner)); }
    std::optional<double> number(const void* owner) const override { return field_->number(up(owner)); }
    bool setNumber(void* owner, double value) const override { return field_->setNumber(up(owner), value); }
    std::any parse(const Json& json, ValueReader& reader) const override { return field_->parse(json, reader); }
    void assign(void* owner, const std::any& parsed) const override { field_->assign(up(owner), parsed); }

   private:
    static void* up(const void* owner) { return static_cast<Base*>(static_cast<T*>(const_cast<void*>(owner))); }
    std::shared_ptr<FieldInfo> field_;
  };

  template <class Owner, class M, std::size_t... I>
  static bool call(Owner* owner, M method, const MethodInfo::Arguments& arguments, std::index_sequence<I...>) {
    return callWith(owner, method, arguments, std::index_sequence<I...>());
  }
  template <class Owner, class R, class Class, class... Parameters, std::size_t... I>
  static bool callWith(Owner* owner, R (Class::*method)(Parameters...), const MethodInfo::Arguments& arguments, std::index_sequence<I...>) {
    // A parameter without an argument gets its empty value.
    std::tuple<std::optional<std::decay_t<Parameters>>...> values{(I < arguments.size() && !arguments[I].isNone()
                                                                       ? arguments[I].template as<std::decay_t<Parameters>>()
                                                                       : std::optional<std::decay_t<Parameters>>(std::decay_t<Parameters>()))...};
    if (!(std::get<I>(values).has_value() && ...)) return false;
    (owner->*method)(*std::get<I>(values)...);
    return true;
  }

  TypeInfo& info_;
};

// Finds out which hooks a class overrides, so that only those are ever called.
template <class T, class C = Component>
constexpr unsigned overriddenHooks() {
  const auto bit = [](Hook hook, bool overridden) { return overridden ? 1u << static_cast<int>(hook) : 0u; };
  using Plain = void (C::*)();
  return bit(Hook::Started, !std::is_same_v<decltype(&T::onStarted), Plain>) | bit(Hook::Frame, !std::is_same_v<decltype(&T::onFrame), Plain>) |
         bit(Hook::Physics, !std::is_same_v<decltype(&T::onPhysicsStep), Plain>) | bit(Hook::Late, !std::is_same_v<decltype(&T::onLate), Plain>);
}

// A class without a `describe` of its own is described like its base.
template <class T, class Base>
void describeAsBase(TypeInfo& info, void (*)(Type<Base>&)) {
  Type<T>(info).template base<Base>();
}

template <class T>
const TypeInfo& typeOf() {
  static const std::unique_ptr<TypeInfo> info = [] {
    auto made = std::make_unique<TypeInfo>(typeid(T));
    made->name = plainName(typeid(T));
    if constexpr (std::is_base_of_v<Mortal, T>) {
      made->self = [](Mortal* mortal) -> void* { return dynamic_cast<T*>(mortal); };
      if constexpr (std::is_default_constructible_v<T>) made->create = [] { return std::make_unique<T>(); };
    }
    if constexpr (std::is_base_of_v<Component, T>) made->hooks = overriddenHooks<T>();
    if constexpr (Described<T>) {
      Type<T> type(*made);
      T::describe(type);
    } else if constexpr (requires { &T::describe; }) {
      describeAsBase<T>(*made, &T::describe);
    }
    return made;
  }();
  return *info;
}

// These read and write plain records as JSON: missing, null and wrongly typed members keep their default, unknown ones
// are ignored, and members are written in the order of the description.
template <class T>
T fromJson(const Json& json) {
  ValueReader reader("");
  T value{};
  Value<T>::read(value, json, reader);
  return value;
}
template <class T>
Json toJson(const T& value) {
  return Value<T>::write(value);
}

}  // namespace engine
