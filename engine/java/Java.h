#pragma once

#include <functional>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <utility>
#include <variant>
#include <vector>

namespace engine {

// An unknown class, method or field, or an error that the Java side threw.
struct JavaError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

class JavaTarget;
struct JavaValue;

// A Java class or object that can be called by the names of its methods. The Java side is released with its last copy.
class JavaObject {
 public:
  JavaObject() = default;
  explicit JavaObject(std::shared_ptr<JavaTarget> target) : target_(std::move(target)) {}
  explicit operator bool() const { return target_ != nullptr; }
  const std::shared_ptr<JavaTarget>& target() const { return target_; }

  // `bridge.call<int>("getCurrentlyUsedMemory")`; a Java null reads as 0, "" or an empty list or object.
  template <class Result = void, class... Arguments>
  Result call(const std::string& method, Arguments&&... arguments) const;
  template <class Result>
  Result get(const std::string& field) const;
  template <class T>
  void set(const std::string& field, T value) const;
  JavaObject create() const;  // a new object of this class, made without arguments

 private:
  JavaTarget& reached(const std::string& what) const;
  std::shared_ptr<JavaTarget> target_;
};

// A value that passes between C++ and Java; the first alternative is null.
struct JavaValue : std::variant<std::monostate, bool, int, std::string, std::vector<std::string>, JavaObject> {
  using variant::variant;
  JavaValue(const char* text) : variant(std::string(text)) {}
  bool isNone() const { return index() == 0; }
  // Writes the value as in source code: "text", 3, true, null.
  std::string describe() const;

  template <class T>
  T as(const std::string& where) const {
    if (isNone()) return T();
    if (auto* value = std::get_if<T>(static_cast<const variant*>(this))) return *value;
    throw JavaError(where + " is of another type: " + describe());
  }
};
using JavaArguments = std::vector<JavaValue>;

// The methods of a Java interface that C++ implements, each called with its texts.
using JavaListener = std::map<std::string, std::function<void(const std::vector<std::string>&)>>;

// One class or object on the Java side.
class JavaTarget {
 public:
  virtual ~JavaTarget() = default;
  virtual JavaValue call(const std::string& method, const JavaArguments& arguments) = 0;
  virtual JavaValue get(const std::string& field) = 0;
  virtual void set(const std::string& field, const JavaValue& value) = 0;
  virtual JavaObject create() = 0;
  virtual std::string describe() const = 0;
};

// How the game reaches the libraries that a device brings. This base class has none: no class can be opened.
class JavaBridge {
 public:
  virtual ~JavaBridge() = default;
  virtual JavaObject open(const std::string& className);
  virtual JavaObject listen(const std::string& interfaceName, JavaListener listener);
};

template <class Result, class... Arguments>
Result JavaObject::call(const std::string& method, Arguments&&... arguments) const {
  const auto result = reached(method).call(method, JavaArguments{JavaValue(std::forward<Arguments>(arguments))...});
  if constexpr (!std::is_void_v<Result>) return result.template as<Result>("the result of " + method);
}

template <class Result>
Result JavaObject::get(const std::string& field) const {
  return reached(field).get(field).template as<Result>("the field " + field);
}

template <class T>
void JavaObject::set(const std::string& field, T value) const {
  reached(field).set(field, JavaValue(value));
}

}  // namespace engine
