/*
 * Gives components their enabled state, delayed calls and calls by registered name. The
 * constructor takes the object and transform from `UnderConstruction`, so whoever makes a
 * component must set that place up first.
 */
#include "engine/scene/Component.h"

#include "engine/core/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/UnderConstruction.h"
#include "engine/scene/World.h"

namespace engine {

Component::Component() : object(UnderConstruction::object()), transform(UnderConstruction::transformFor(this)) {}
Component::~Component() = default;

void Component::setEnabled(bool enabled) {
  // The world hears only of real changes, and the flag is set before it is told.
  if (enabled_ == enabled) return;
  enabled_ = enabled;
  World::current().enabledChanged(*this);
}

bool Component::isActive() const { return isAlive() && enabled_ && object->isActiveInHierarchy(); }

RoutineHandle Component::start(Routine routine) { return Routines::start(this, std::move(routine)); }
void Component::stopRoutines() { Routines::stopAllOf(this); }

// Both parameters are values because the coroutine outlives the caller's arguments; a reference
// could dangle after the wait.
Routine Component::callLater(float delay, std::function<void()> call) {
  co_await seconds(delay);
  call();
}

RoutineHandle Component::after(float delay, std::function<void()> call) { return start(callLater(delay, std::move(call))); }

RoutineHandle Component::after(float delay, const std::string& method) {
  // The name is looked up when the delay has passed, so a misspelt one is reported only then.
  return after(delay, [this, method] {
    if (!call(method)) Log::error("There is no method \"" + method + "\" to call later: " + describePlace("delayed call"));
  });
}

bool Component::call(const std::string& method, const std::vector<Argument>& arguments) {
  const auto* info = type().method(method);
  return info && info->invoke(this, arguments);
}

std::string Component::describePlace(const std::string& moment) const { return object->path() + ", " + type_->name + "::" + moment; }

}  // namespace engine
