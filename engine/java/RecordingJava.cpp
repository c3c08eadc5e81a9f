/*
 * Stands in for Java by noting calls as text and answering them from a script. Each object handed
 * out is a Target that keeps its own fields but refers back to the RecordingJava that made it for
 * the list of calls and the answers, so that one has to outlive its objects.
 */
#include "engine/java/RecordingJava.h"

namespace engine {

class RecordingJava::Target : public JavaTarget {
 public:
  Target(RecordingJava& java, std::string name) : java_(java), name_(std::move(name)) {}

  JavaValue call(const std::string& method, const JavaArguments& arguments) override {
    std::string texts;
    for (auto& argument : arguments) texts += (texts.empty() ? "" : ", ") + argument.describe();
    // Noted before the answer is looked up, so a call that is scripted to fail is in the list too.
    java_.calls.push_back(name_ + "." + method + "(" + texts + ")");
    return java_.resultOf(name_ + "." + method);
  }
  JavaValue get(const std::string& field) override {
    const auto found = fields_.find(field);
    // A field that was set on this object hides the scripted one.
    return found == fields_.end() ? java_.resultOf(name_ + "." + field) : found->second;
  }
  void set(const std::string& field, const JavaValue& value) override { fields_[field] = value; }
  JavaObject create() override { return java_.object(name_); }
  std::string describe() const override {
    std::string result = name_;
    // The map sorts by name, so the text does not depend on the order of setting.
    for (auto& [field, value] : fields_) result += " " + field + "=" + value.describe();
    return "<" + result + ">";
  }

 private:
  RecordingJava& java_;
  std::string name_;
  std::map<std::string, JavaValue> fields_;
};

JavaObject RecordingJava::object(const std::string& className) { return JavaObject(std::make_shared<Target>(*this, className)); }

JavaObject RecordingJava::listen(const std::string& interfaceName, JavaListener listener) {
  listeners_[interfaceName] = std::move(listener);
  return object(interfaceName);
}

void RecordingJava::tell(const std::string& interfaceName, const std::string& method, const std::vector<std::string>& texts) {
  // Throws std::out_of_range when nobody listens to the interface or the listener lacks the
  // method.
  listeners_.at(interfaceName).at(method)(texts);
}

JavaValue RecordingJava::resultOf(const std::string& what) const {
  // A scripted failure wins over a scripted result.
  if (const auto error = errors_.find(what); error != errors_.end()) throw JavaError(error->second);
  const auto result = results_.find(what);
  return result == results_.end() ? JavaValue() : result->second;
}

}  // namespace engine
