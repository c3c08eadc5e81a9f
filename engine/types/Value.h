#pragma once

#include <any>
#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

#include "engine/core/Ref.h"
#include "engine/data/Json.h"
#include "engine/types/Argument.h"
#include "engine/types/Colour.h"

namespace engine {

class DataAsset;
class TypeInfo;
template <class T>
class Type;

// Finds the objects that texts in a content file refer to, and knows which file is being read, for clear log lines.
class ValueReader {
 public:
  explicit ValueReader(std::string where) : where(std::move(where)) {}
  virtual ~ValueReader() = default;
  // Returns a scene object, component or template; null when there is nothing of that name.
  virtual Mortal* resolve(const std::string& reference);
  virtual Mortal* resolveAsset(const std::string& name, bool (*fits)(Mortal*));
  void complain(const std::string& what) const;

  std::string where;
};

// Copies values from an object to its clone: references to things inside the original then point into the clone.
class ValueCopier {
 public:
  void pair(const Mortal* original, Mortal* copy) { copies_[original->id()] = copy; }
  Mortal* copyOf(std::uint64_t originalId) const {
    const auto found = copies_.find(originalId);
    return found == copies_.end() ? nullptr : found->second;
  }

 private:
  std::unordered_map<std::uint64_t, Mortal*> copies_;
};

// How values of one C++ type are read from content, written to text and copied. Specialise it for a type of your own,
// or give that type `static void describe(Type<T>&)`, which makes it a record with named members.
template <class T>
struct Value;

template <class T>
concept Described = requires(Type<T>& type) {
  T::describe(type);
};
template <class T>
concept FromText = requires(const Json& json, T& value) {
  { T::fromJson(json) } -> std::convertible_to<T>;
  { value.toJson() } -> std::convertible_to<Json>;
};

// The names of an enumeration's values, in the order in which they were registered.
class EnumInfo {
 public:
  std::string name;
  std::vector<std::pair<std::string, std::int64_t>> values;

  const std::string* nameOf(std::int64_t value) const;
  std::optional<std::int64_t> parse(const std::string& nameOrNumber) const;
  static const EnumInfo* of(std::type_index type);
};

bool readRecord(const TypeInfo& type, void* record, const Json& json, ValueReader& reader);
Json writeRecord(const TypeInfo& type, const void* record);
void copyRecord(const TypeInfo& type, void* to, const void* from, ValueCopier& copier);
template <class T>
const TypeInfo& typeOf();

// Returns the first that `matches` of an object itself and its components.
Mortal* firstMatching(Mortal* target, bool (*matches)(Mortal*));

template <class T>
T* seenAs(Mortal* target) {
  return dynamic_cast<T*>(firstMatching(target, [](Mortal* m) { return dynamic_cast<T*>(m) != nullptr; }));
}

template <class T>
struct Value {
  static bool read(T& value, const Json& json, ValueReader& reader) {
    if constexpr (std::is_same_v<T, bool>) {
      if (!json.isBool()) return false;
      value = json.boolean();
    } else if constexpr (std::is_enum_v<T>) {
      if (json.isNumber()) {
        value = static_cast<T>(json.integer());
        return true;
      }
      const auto* names = EnumInfo::of(typeid(T));
      const auto parsed = names && json.isText() ? names->parse(json.text()) : std::nullopt;
      if (!parsed) return false;
      value = static_cast<T>(*parsed);
    } else if constexpr (std::is_integral_v<T>) {
      if (!json.isNumber()) return false;
      value = static_cast<T>(json.integer());
    } else if constexpr (std::is_floating_point_v<T>) {
      if (!json.isNumber()) return false;
      value = static_cast<T>(json.number());
    } else if constexpr (std::is_same_v<T, std::string>) {
      if (!json.isText()) return false;
      value = json.text();
    } else if constexpr (std::is_same_v<T, Json>) {
      value = json;
    } else if constexpr (FromText<T>) {
      if (json.isNull()) return false;
      value = T::fromJson(json);
    } else {
      static_assert(Described<T>, "give this type a describe function, or specialise Value for it");
      return readRecord(typeOf<T>(), &value, json, reader);
    }
    return true;
  }

  static Json write(const T& value) {
    if constexpr (std::is_enum_v<T>) {
      const auto* names = EnumInfo::of(typeid(T));
      const auto* name = names ? names->nameOf(static_cast<std::int64_t>(value)) : nullptr;
      return name ? Json(*name) : Json(static_cast<std::int64_t>(value));
    } else if constexpr (std::is_integral_v<T> && !std::is_same_v<T, bool>) {
      return static_cast<std::int64_t>(value);
    } else if constexpr (std::is_arithmetic_v<T> || std::is_same_v<T, std::string> || std::is_same_v<T, Json>) {
      return value;
    } else if constexpr (FromText<T>) {
      return value.toJson();
    } else {
      return writeRecord(typeOf<T>(), &value);
    }
  }

  static void copy(T& to, const T& from, ValueCopier& copier) {
    if constexpr (Described<T>) {
      copyRecord(typeOf<T>(), &to, &from, copier);
    } else {
      to = from;
    }
  }
};

// Vectors are written as a list of numbers, rotations as Euler degrees. Colours may also be written as "#FFCC00".
template <int N>
struct Value<glm::vec<N, float>> {
  using V = glm::vec<N, float>;
  static bool read(V& value, const Json& json, ValueReader&) {
    if (json.isNumber()) {
      value = V(static_cast<float>(json.number()));
      return true;
    }
    if constexpr (N >= 3) {
      if (json.isText()) {
        const auto colour = parseColour(json.text());
        if (colour) value = V(*colour);
        return colour.has_value();
      }
    }
    if (!json.isArray() || json.size() > N) return false;
    for (std::size_t i = 0; i < json.size(); ++i) value[static_cast<int>(i)] = static_cast<float>(json[i].number());
    return true;
  }
  static Json write(const V& value) {
    auto json = Json::array();
    for (int i = 0; i < N; ++i) json.add(value[i]);
    return json;
  }
  static void copy(V& to, const V& from, ValueCopier&) { to = from; }
};

template <class T>
struct Value<std::vector<T>> {
  static bool read(std::vector<T>& value, const Json& json, ValueReader& reader) {
    if (!json.isArray()) return false;
    std::vector<T> items(json.size());
    for (std::size_t i = 0; i < items.size(); ++i) {
      T item{};
      if (!Value<T>::read(item, json[i], reader) && !json[i].isNull()) reader.complain("element " + std::to_string(i));
      items[i] = std::move(item);
    }
    value = std::move(items);
    return true;
  }
  static Json write(const std::vector<T>& value) {
    auto json = Json::array();
    for (std::size_t i = 0; i < value.size(); ++i) json.add(Value<T>::write(value[i]));
    return json;
  }
  static void copy(std::vector<T>& to, const std::vector<T>& from, ValueCopier& copier) {
    to.clear();
    to.resize(from.size());
    for (std::size_t i = 0; i < from.size(); ++i) {
      T item{};
      Value<T>::copy(item, from[i], copier);
      to[i] = std::move(item);
    }
  }
};

template <class T>
struct Value<std::map<std::string, T>> {
  static bool read(std::map<std::string, T>& value, const Json& json, ValueReader& reader) {
    if (!json.isObject()) return false;
    value.clear();
    for (auto& [name, member] : json.members()) Value<T>::read(value[name], member, reader);
    return true;
  }
  static Json write(const std::map<std::string, T>& value) {
    auto json = Json::object();
    for (auto& [name, member] : value) json.set(name, Value<T>::write(member));
    return json;
  }
  static void copy(std::map<std::string, T>& to, const std::map<std::string, T>& from, ValueCopier& copier) {
    to.clear();
    for (auto& [name, member] : from) Value<T>::copy(to[name], member, copier);
  }
};

// Keeps an absent value apart from an empty one.
template <class T>
struct Value<std::optional<T>> {
  static bool read(std::optional<T>& value, const Json& json, ValueReader& reader) {
    if (json.isNull()) return false;
    T item{};
    if (!Value<T>::read(item, json, reader)) return false;
    value = std::move(item);
    return true;
  }
  static Json write(const std::optional<T>& value) { return value ? Value<T>::write(*value) : Json(); }
  static void copy(std::optional<T>& to, const std::optional<T>& from, ValueCopier& copier) {
    to.reset();
    if (from) Value<T>::copy(to.emplace(), *from, copier);
  }
};

// References to objects, components, interfaces, templates and data assets are written as their name or path.
template <class T>
struct Value<Ref<T>> {
  static bool read(Ref<T>& value, const Json& json, ValueReader& reader) {
    if (json.isNull()) return true;
    if (!json.isText()) return false;
    if (json.text().empty()) {
      value = nullptr;
      return true;
    }
    const auto fits = [](Mortal* mortal) { return dynamic_cast<T*>(mortal) != nullptr; };
    auto* target = std::is_base_of_v<DataAsset, T> ? reader.resolveAsset(json.text(), fits) : reader.resolve(json.text());
    value = target ? Ref<T>(seenAs<T>(target)) : Ref<T>();
    if (!value) reader.complain("nothing fitting is called \"" + json.text() + "\"");
    return true;
  }
  static Json write(const Ref<T>&) { return {}; }
  static void copy(Ref<T>& to, const Ref<T>& from, ValueCopier& copier) {
    auto* copy = copier.copyOf(from.id());
    to = copy ? Ref<T>(dynamic_cast<T*>(copy)) : from;
  }
};

// A value of any type stays as it was written until code asks for a certain type.
template <>
struct Value<Argument> {
  static bool read(Argument& value, const Json& json, ValueReader&) {
    value = Argument(json);
    return true;
  }
  static Json write(const Argument& value) { return value.exactly<Json>() ? *value.exactly<Json>() : Json(); }
  static void copy(Argument& to, const Argument& from, ValueCopier&) { to = from; }
};

// Pictures, sounds and other resources are shared, and written as the name of their file.
template <class T>
struct Value<std::shared_ptr<T>>;

// Reads, writes and copies a field without knowing its type.
class FieldInfo {
 public:
  explicit FieldInfo(std::string name, std::type_index type) : name(std::move(name)), type(type) {}
  virtual ~FieldInfo() = default;
  // `owner` points to an object of the described class.
  virtual bool read(void* owner, const Json& json, ValueReader& reader) const = 0;
  virtual Json write(const void* owner) const = 0;
  virtual void copy(void* to, const void* from, ValueCopier& copier) const = 0;
  virtual void* address(void* owner) const = 0;  // null for a property
  virtual std::optional<double> number(const void* owner) const = 0;
  virtual bool setNumber(void* owner, double value) const = 0;
  // `parse` and `assign` are for a value that is read once and set often; the result of `parse` is empty when the value
  // cannot be read.
  virtual std::any parse(const Json& json, ValueReader& reader) const = 0;
  virtual void assign(void* owner, const std::any& parsed) const = 0;

  std::string name;
  std::type_index type;
};

template <class V>
std::optional<double> valueAsNumber(const V& value) {
  if constexpr (std::is_arithmetic_v<V>) return static_cast<double>(value);
  return std::nullopt;
}

template <class V>
std::any parseValue(const Json& json, ValueReader& reader) {
  if constexpr (std::is_default_constructible_v<V> && std::is_copy_constructible_v<V>) {
    V value{};
    if (Value<V>::read(value, json, reader)) return value;
  }
  return {};
}

template <class T, class V, class Owner>
class MemberField : public FieldInfo {
 public:
  MemberField(std::string name, V Owner::*member) : FieldInfo(std::move(name), typeid(V)), member_(member) {}
  bool read(void* owner, const Json& json, ValueReader& reader) const override { return Value<V>::read(in(owner), json, reader); }
  Json write(const void* owner) const override { return Value<V>::write(in(const_cast<void*>(owner))); }
  void copy(void* to, const void* from, ValueCopier& copier) const override { Value<V>::copy(in(to), in(const_cast<void*>(from)), copier); }
  void* address(void* owner) const override { return &in(owner); }
  std::optional<double> number(const void* owner) const override { return valueAsNumber(in(const_cast<void*>(owner))); }
  bool setNumber(void* owner, double value) const override {
    if constexpr (std::is_arithmetic_v<V>) {
      in(owner) = static_cast<V>(value);
      return true;
    }
    return false;
  }
  std::any parse(const Json& json, ValueReader& reader) const override { return parseValue<V>(json, reader); }
  void assign(void* owner, const std::any& parsed) const override {
    if constexpr (std::is_copy_assignable_v<V>)
      if (auto* value = std::any_cast<V>(&parsed)) in(owner) = *value;
  }

 private:
  V& in(void* owner) const { return static_cast<T*>(owner)->*member_; }
  V Owner::*member_;
};

// A field behind a getter and a setter, for values whose change has an effect.
template <class T, class V>
class PropertyField : public FieldInfo {
 public:
  using Get = std::function<V(const T&)>;
  using Set = std::function<void(T&, V)>;
  PropertyField(std::string name, Get get, Set set) : FieldInfo(std::move(name), typeid(V)), get_(get), set_(set) {}
  bool read(void* owner, const Json& json, ValueReader& reader) const override {
    V value = get_(*static_cast<const T*>(owner));
    if (!Value<V>::read(value, json, reader)) return false;
    set_(*static_cast<T*>(owner), std::move(value));
    return true;
  }
  Json write(const void* owner) const override { return Value<V>::write(get_(*static_cast<const T*>(owner))); }
  void copy(void* to, const void* from, ValueCopier& copier) const override {
    V value{};
    Value<V>::copy(value, get_(*static_cast<const T*>(from)), copier);
    set_(*static_cast<T*>(to), std::move(value));
  }
  void* address(void*) const override { return nullptr; }
  std::optional<double> number(const void* owner) const override { return valueAsNumber(get_(*static_cast<const T*>(owner))); }
  bool setNumber(void* owner, double value) const override {
    if constexpr (std::is_arithmetic_v<V>) {
      set_(*static_cast<T*>(owner), static_cast<V>(value));
      return true;
    }
    return false;
  }
  std::any parse(const Json& json, ValueReader& reader) const override { return parseValue<V>(json, reader); }
  void assign(void* owner, const std::any& parsed) const override {
    if (auto* value = std::any_cast<V>(&parsed)) set_(*static_cast<T*>(owner), *value);
  }

 private:
  Get get_;
  Set set_;
};

}  // namespace engine
