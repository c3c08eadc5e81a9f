/*
 * Holds the parts of the Java interface that need no template: the check for an empty object, the
 * text form of values for error messages, and a bridge without classes, whose methods throw.
 */
#include "engine/java/Java.h"

namespace engine {
namespace {

std::string quoted(const std::string& text) { return '"' + text + '"'; }

std::string describeList(const std::vector<std::string>& texts) {
  std::string result;
  for (auto& text : texts) result += (result.empty() ? "" : ", ") + quoted(text);
  return "{" + result + "}";
}

}  // namespace

// Calls, field access and create() all pass through here, so using a Java null throws a JavaError
// that names the member.
JavaTarget& JavaObject::reached(const std::string& what) const {
  if (!target_) throw JavaError("no object to reach " + what + " of");
  return *target_;
}

JavaObject JavaObject::create() const { return reached("a new object").create(); }

std::string JavaValue::describe() const {
  if (auto* flag = std::get_if<bool>(this)) return *flag ? "true" : "false";
  if (auto* number = std::get_if<int>(this)) return std::to_string(*number);
  if (auto* text = std::get_if<std::string>(this)) return quoted(*text);
  if (auto* texts = std::get_if<std::vector<std::string>>(this)) return describeList(*texts);
  // An object without a target falls through and is written as "null".
  if (auto* object = std::get_if<JavaObject>(this); object && *object) return object->target()->describe();
  return "null";
}

JavaObject JavaBridge::open(const std::string& className) { throw JavaError("there is no Java class \"" + className + "\""); }
JavaObject JavaBridge::listen(const std::string& interfaceName, JavaListener) {
  throw JavaError("there is no Java interface \"" + interfaceName + "\"");
}

}  // namespace engine
