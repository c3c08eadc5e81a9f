/*
 * Calls the method that a row names on its target, with values that the row chooses. `invoke` gets
 * them from `argumentsFor`, then calls the target itself if it is a component, or goes through
 * `callFirst` if it is a whole object.
 */
#include "engine/types/BoundEvent.h"

#include "engine/core/Log.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

Argument constantArgument(const Json& json) {
  if (json.isBool()) return json.boolean();
  if (json.isInteger()) return json.integer();
  if (json.isNumber()) return json.number();
  if (json.isText()) return json.text();
  return {};
}

}  // namespace

void Binding::describe(Type<Binding>& type) {
  type.field("target", &Binding::target).field("method", &Binding::method).field("constant", &Binding::constant).field("object", &Binding::object);
}

MethodInfo::Arguments Binding::argumentsFor(const MethodInfo::Arguments& ofEvent) const {
  // An object wins over a constant, and either replaces all of the event's values: with the
  // constant 3, an event of (0.5, 7) passes on just 3.
  if (object) return {object};
  return constant.isNull() ? ofEvent : MethodInfo::Arguments{constantArgument(constant)};
}

void Binding::invoke(const MethodInfo::Arguments& arguments) const {
  if (!target) return;
  const auto given = argumentsFor(arguments);
  auto* component = dynamic_cast<Component*>(target.get());
  auto* object = component ? component->object : dynamic_cast<SceneObject*>(target.get());
  if (!object) return;
  // Taken before the call, since the called method may destroy the object that the error names.
  const auto path = object->path();
  const bool isCalled = component ? component->call(method, given) : object->callFirst(method, given);
  if (!isCalled) Log::error("An event cannot call \"" + method + "\" of " + path + ": there is no such method, or it takes other values");
}

}  // namespace engine
