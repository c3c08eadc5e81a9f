/*
 * Implements Java classes as maps from names to C++ functions and values. StandInJava keeps one
 * shared object per class; open() hands out that object itself, while create() makes a separate
 * copy of it. Unknown names throw JavaError.
 */
#include "engine/java/JavaStandIn.h"

namespace engine {

JavaValue JavaStandIn::call(const std::string& method, const JavaArguments& arguments) {
  // Methods are found by name alone, so there are no overloads, and checking the arguments is left
  // to the function.
  const auto found = methods.find(method);
  if (found == methods.end()) throw JavaError(name + " has no method \"" + method + "\"");
  return found->second(arguments);
}

JavaValue& JavaStandIn::existing(const std::string& field) {
  const auto found = fields.find(field);
  if (found == fields.end()) throw JavaError(name + " has no field \"" + field + "\"");
  return found->second;
}

JavaValue JavaStandIn::get(const std::string& field) { return existing(field); }

void JavaStandIn::set(const std::string& field, const JavaValue& value) {
  auto& kept = existing(field);
  // A field holding null takes any type. After that the type is fixed, and null is refused too: a
  // field holding 0 accepts 3 but not "3".
  if (!kept.isNone() && kept.index() != value.index()) throw JavaError(name + "." + field + " is of another type than " + value.describe());
  kept = value;
}

// The maps are copied, so methods or fields added to the class later do not reach objects made
// before.
JavaObject JavaStandIn::create() {
  auto object = std::make_shared<JavaStandIn>(name);
  object->methods = methods;
  object->fields = fields;
  return JavaObject(std::move(object));
}

std::string JavaStandIn::describe() const {
  std::string result = name;
  for (auto& [field, value] : fields) result += " " + field + "=" + value.describe();
  return "<" + result + ">";
}

// Replaces a method that already has one of these names.
void JavaStandIn::ignore(const std::vector<std::string>& names) {
  for (auto& method : names) methods[method] = [](const JavaArguments&) { return JavaValue(); };
}

JavaListenerObject::JavaListenerObject(const std::string& interfaceName, JavaListener listener) : JavaStandIn(interfaceName) {
  for (auto& [method, callback] : listener)
    methods[method] = [callback = callback](const JavaArguments& arguments) {
      std::vector<std::string> texts;
      // Null arrives as "", and any other value that is no text throws before the callback runs.
      for (auto& argument : arguments) texts.push_back(argument.as<std::string>("a listener's text"));
      callback(texts);
      return JavaValue();
    };
}

void JavaListenerObject::tell(const JavaObject& listener, const std::string& method, const std::vector<std::string>& texts) {
  // An empty listener is skipped, but one that lacks the method throws.
  if (listener) listener.target()->call(method, JavaArguments(texts.begin(), texts.end()));
}

JavaStandIn& StandInJava::add(const std::string& className) {
  auto& made = classes_[className];
  // Adding a class twice returns the first one with its methods intact.
  if (!made) made = std::make_shared<JavaStandIn>(className);
  return *made;
}

JavaObject StandInJava::open(const std::string& className) {
  const auto found = classes_.find(className);
  return found == classes_.end() ? JavaBridge::open(className) : JavaObject(found->second);
}

JavaObject StandInJava::listen(const std::string& interfaceName, JavaListener listener) {
  return JavaObject(std::make_shared<JavaListenerObject>(interfaceName, std::move(listener)));
}

}  // namespace engine
