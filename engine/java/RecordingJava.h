#pragma once

#include "engine/java/Java.h"

namespace engine {

// For tests: any class can be opened, and every call is recorded with its exact class, method and arguments.
class RecordingJava : public JavaBridge {
 public:
  // Written as in source code: `com.example.Bridge.setValue("key", 3, <com.example.Offset x=10>)`.
  std::vector<std::string> calls;
  std::vector<std::string> takeCalls() { return std::exchange(calls, {}); }

  // Sets what "class.method" returns or "class.field" holds from now on; without a script that is null.
  void script(const std::string& what, JavaValue result) { results_[what] = std::move(result); }
  void fail(const std::string& what, const std::string& message) { errors_[what] = message; }
  // Makes an object of that class, to be returned by a script.
  JavaObject object(const std::string& className);
  // Calls the listener of this Java interface, as the device would.
  void tell(const std::string& interfaceName, const std::string& method, const std::vector<std::string>& texts);

  JavaObject open(const std::string& className) override { return object(className); }
  JavaObject listen(const std::string& interfaceName, JavaListener listener) override;

 private:
  class Target;
  JavaValue resultOf(const std::string& what) const;

  std::map<std::string, JavaValue> results_;
  std::map<std::string, std::string> errors_;
  std::map<std::string, JavaListener> listeners_;
};

}  // namespace engine
