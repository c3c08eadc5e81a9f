#pragma once

#include "engine/java/Java.h"

namespace engine {

// A Java class that is really written in C++: its methods and fields by their Java names. New objects start with the
// fields of the class and share its methods, since static methods are called through objects, too.
class JavaStandIn : public JavaTarget {
 public:
  using Method = std::function<JavaValue(const JavaArguments&)>;

  explicit JavaStandIn(std::string name) : name(std::move(name)) {}

  JavaValue call(const std::string& method, const JavaArguments& arguments) override;
  JavaValue get(const std::string& field) override;
  void set(const std::string& field, const JavaValue& value) override;
  JavaObject create() override;
  std::string describe() const override;

  // Adds methods of these names that do nothing.
  void ignore(const std::vector<std::string>& methods);

  const std::string name;
  std::map<std::string, Method> methods;
  std::map<std::string, JavaValue> fields;

 private:
  JavaValue& existing(const std::string& field);
};

// A Java interface that C++ implements. The stand-in that the listener was given to calls `tell`.
class JavaListenerObject : public JavaStandIn {
 public:
  JavaListenerObject(const std::string& interfaceName, JavaListener listener);
  static void tell(const JavaObject& listener, const std::string& method, const std::vector<std::string>& texts);
};

// The bridge of the running game, whose Java classes are all written in C++.
class StandInJava : public JavaBridge {
 public:
  JavaStandIn& add(const std::string& className);
  JavaObject open(const std::string& className) override;
  JavaObject listen(const std::string& interfaceName, JavaListener listener) override;

 private:
  std::map<std::string, std::shared_ptr<JavaStandIn>> classes_;
};

}  // namespace engine
