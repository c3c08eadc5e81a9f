/*
 * Carries scene objects through their life: making, activating, copying, destroying and finding
 * them. The functions that make or copy an object first put it in its place and call the world's
 * `goLive` last, so that hooks meet an object that is already placed. Destruction goes through the
 * world too, at once or after a wait in a free routine. Searches by name walk the tree down from
 * the scene's roots.
 */
#include "engine/scene/SceneObject.h"

#include "engine/core/Log.h"
#include "engine/scene/UnderConstruction.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

Transform* makeTransform(SceneObject* object) {
  // A transform is itself a component and asks `UnderConstruction` for its object. There is no
  // transform to hand over yet, hence the null.
  UnderConstruction place(object, nullptr);
  return new Transform;
}

Routine destroyLater(Ref<SceneObject> object, float delay) {
  // The reference is checked again by `destroy` after the wait, so an object that has gone by then
  // does no harm.
  co_await seconds(delay);
  destroy(object);
}

Routine destroyLater(Ref<Component> component, float delay) {
  co_await seconds(delay);
  destroy(component);
}

}  // namespace

SceneObject::SceneObject() : transform(makeTransform(this)) {
  // The transform does not pass through `World::attach`, so its type is set by hand. It joins the
  // list only here because `components_` is initialised after `transform`, and so it has place 0.
  transform->type_ = &typeOf<Transform>();
  components_.emplace_back(transform);
}

SceneObject::~SceneObject() {
  while (!components_.empty()) components_.pop_back();  // destroys the transform last, since the other components use it
}

Ref<SceneObject> SceneObject::create(const std::string& name, Ref<Transform> parent) {
  auto& world = World::current();
  auto* object = world.make(name, parent.get());
  world.goLive(*object);
  return object;
}

bool SceneObject::isActiveInHierarchy() const {
  // Climbs to the root and stops at the first object that is switched off.
  for (const auto* object = this; object;) {
    if (!object->active_) return false;
    const auto* parent = object->transform->parent();
    object = parent ? parent->object : nullptr;
  }
  return true;
}

void SceneObject::setActive(bool active) {
  if (active_ == active) return;
  active_ = active;
  // A template or a destroyed object only records the flag; no hooks run for it.
  if (!isAlive() || template_) return;
  if (transform->parent()) transform->parent()->childrenChanged();
  // Below an inactive parent nothing changes in effect, so no hooks run. The flag counts once the
  // parent becomes active.
  if (transform->parent() && !transform->parent()->object->isActiveInHierarchy()) return;
  if (active)
    World::current().goLive(*this);
  else
    World::current().stopLiving(*this);
}

Component* World::attach(SceneObject& object, const TypeInfo& type) {
  if (!type.create) {
    Log::error("A component of type " + type.name + " cannot be made");
    return nullptr;
  }
  // Must stand before `create`, since the constructor of `Component` reads its object and
  // transform from here.
  UnderConstruction place(&object, object.transform);
  auto made = type.create();
  auto* component = dynamic_cast<Component*>(made.get());
  if (!component) {
    Log::error(type.name + " is no component");
    return nullptr;
  }
  // Ownership moves to the object only after the cast has succeeded; until then `made` frees a
  // thing of the wrong kind. No hooks run in here: the caller follows with `goLive`, as `add`
  // does.
  made.release();
  component->type_ = &type;
  object.components_.emplace_back(component);
  return component;
}

Component* SceneObject::add(const TypeInfo& type) {
  if (!isAlive()) {
    Log::error("A component was added to a destroyed object: " + type.name + " on " + path());
    return nullptr;
  }
  auto* component = World::current().attach(*this, type);
  if (component) World::current().goLive(*component);
  return component;
}

bool SceneObject::callFirst(const std::string& method, const std::vector<Argument>& arguments) {
  // The first component with the method decides. If the arguments do not fit it, the result is
  // false and later components are not tried.
  for (auto& component : components_)
    if (component->type().method(method)) return component->call(method, arguments);
  return false;
}

void SceneObject::surviveSceneChanges() {
  // `survivesSceneChanges` asks the topmost parent, so the flag would have no effect on a child.
  if (transform->parent()) {
    Log::warning("Only an object without a parent can survive scene changes: " + path());
    return;
  }
  survives_ = true;
}

std::string SceneObject::path() const {
  const auto* parent = transform->parent();
  return parent ? parent->object->path() + "/" + name : name;
}

void destroy(Ref<SceneObject> object, float afterSeconds) {
  if (!object) return;
  // A free routine belongs to no component, so deactivating the object does not cancel its end. A
  // delay of zero or less takes the other branch.
  if (afterSeconds > 0)
    Routines::startFree(destroyLater(object, afterSeconds));
  else
    World::current().destroy(object.get());
}

void destroy(Ref<Component> component, float afterSeconds) {
  if (!component) return;
  if (afterSeconds > 0)
    Routines::startFree(destroyLater(component, afterSeconds));
  else
    World::current().destroy(component.get());
}

void destroyNow(Ref<SceneObject> object) {
  if (auto* target = object.get()) {
    World::current().destroy(target);
    // `destroy` alone leaves the last hooks for the end of the frame; `bury` runs them now.
    World::current().bury(target);
  }
}

void destroyNow(Ref<Component> component) {
  if (auto* target = component.get()) {
    World::current().destroy(target);
    World::current().bury(target);
  }
}

Ref<SceneObject> instantiate(Ref<SceneObject> original, Ref<Transform> parent, bool keepWorld) {
  if (!original) {
    Log::error("Nothing to instantiate: the template is missing");
    return {};
  }
  auto& world = World::current();
  // With `keepWorld` the copy is made without a parent and then moved below it, which preserves
  // its place in the world. Otherwise it is cloned directly under the parent, and its local values
  // count from there.
  auto* copy = world.clone(*original, keepWorld ? nullptr : parent.get());
  if (keepWorld && parent) copy->transform->setParent(parent, true);
  world.goLive(*copy);
  return copy;
}

Ref<SceneObject> instantiate(Ref<SceneObject> original, glm::vec3 position, glm::quat rotation, Ref<Transform> parent) {
  // Passes the missing original on, to get the same error and empty result.
  if (!original) return instantiate(original);
  auto& world = World::current();
  auto* copy = world.clone(*original, parent.get());
  // Placed before `goLive`, so that `onCreated` and `onEnabled` already see the final position and
  // rotation.
  copy->transform->setPosition(position);
  copy->transform->setRotation(rotation);
  world.goLive(*copy);
  return copy;
}

Mortal* firstMatching(Mortal* target, bool (*matches)(Mortal*)) {
  // A null target comes back as null. The target itself has precedence over its components, which
  // are tried in order.
  if (!target || matches(target)) return target;
  if (auto* object = dynamic_cast<SceneObject*>(target))
    for (auto& component : object->components())
      if (matches(component.get())) return component.get();
  return nullptr;
}

Mortal* relatedMatching(Mortal* target, bool (*matches)(Mortal*)) {
  if (!target || matches(target)) return target;
  // Unlike `firstMatching`, this also reaches the siblings of a component, by going on from its
  // object.
  if (auto* component = dynamic_cast<Component*>(target)) target = component->object;
  return firstMatching(target, matches);
}

// Together with `componentAt` this finds the counterpart of a component in a copy: number 2 of the
// original is number 2 of the copy. It relies on cloning to keep the order. The -1 for a component
// that is not listed becomes null there.
int componentPlace(const Component* component) {
  const auto& components = component->object->components();
  for (std::size_t i = 0; i < components.size(); ++i)
    if (components[i].get() == component) return static_cast<int>(i);
  return -1;
}

Component* componentAt(const SceneObject* object, int place) {
  const auto& components = object->components();
  return place >= 0 && place < static_cast<int>(components.size()) ? components[place].get() : nullptr;
}

const std::vector<Transform*>& sceneRoots() { return World::current().roots(); }

Ref<SceneObject> findObject(const std::string& nameOrPath) {
  // The search starts at 1 so that a leading slash does not divide. "/House/Bed" gives "/House"
  // and "Bed" and looks for House among the roots only; "House/Bed" accepts a House at whatever
  // depth.
  const auto slash = nameOrPath.find('/', 1);
  const auto first = nameOrPath.substr(0, slash);
  const bool fromRoot = !first.empty() && first[0] == '/';
  // A lambda cannot name itself, so it receives itself as `self` to recurse.
  const auto search = [&](auto& self, SceneObject& object) -> SceneObject* {
    // The object's own flag is enough, since the walk comes down from the root and leaves out the
    // whole branch below an inactive object.
    if (!object.isActiveItself()) return nullptr;
    if (object.name == (fromRoot ? first.substr(1) : first)) {
      if (slash == std::string::npos) return &object;
      const auto below = object.transform->find(nameOrPath.substr(slash + 1));
      // The path below may lead through inactive objects, so the whole chain is checked. If it
      // fails, the search goes on to other objects with the first name.
      if (below && below->object->isActiveInHierarchy()) return below->object;
    }
    if (fromRoot) return nullptr;
    for (auto* child : object.transform->children())
      if (auto* found = self(self, *child->object)) return found;
    return nullptr;
  };
  for (auto* root : sceneRoots())
    if (auto* found = search(search, *root->object)) return found;
  return {};
}

}  // namespace engine
