/*
 * Takes components through their life, from the created hook to the destroyed one. `goLive` and
 * `enabledChanged` lead to `bringUp`, which queues a new component for `runStarted`; from there it
 * enters the lists that `run` walks. Taking down and destroying leave stale entries in those lists
 * and mark them untidy, so hooks may change the world while it is being walked. `buryDestroyed`
 * calls the last hooks and frees memory only after the lists and the start queue have dropped the
 * dead.
 */
#include "engine/scene/World.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Static.h"
#include "engine/scene/UnderConstruction.h"

namespace engine {
namespace {

Static<World> world;

// Calls `visit` for `top` and all objects below it, each before its children.
template <class Visit>
void forEachBelow(SceneObject& top, Visit&& visit) {
  visit(top);
  for (std::size_t i = 0; i < top.transform->children().size(); ++i) forEachBelow(*top.transform->children()[i]->object, visit);
}

template <class Call>
void callHook(Component& component, const char* hook, Call&& call) {
  guarded([&] { call(component); }, [&] { return component.describePlace(hook); });
}

}  // namespace

World& World::current() { return *world; }

void World::inClassOrder(std::vector<Component*>& components, Hook hook) {
  const auto place = [hook](const Component* c) { return c->type().order[static_cast<int>(hook)]; };
  // The sort is stable, so components of equal order keep the sequence in which they were
  // gathered: orders 5, 0, 5 become 0 and then both fives as they stood.
  std::stable_sort(components.begin(), components.end(), [&](auto* a, auto* b) { return place(a) < place(b); });
}

// Links the new object below its parent or among the roots and calls no hook. A template without a
// parent enters neither list, so `endRoots` does not find it and `freeTemplate` has to release it.
SceneObject* World::make(const std::string& name, Transform* parent, bool asTemplate) {
  auto* object = new SceneObject;
  object->name = name;
  object->template_ = asTemplate;
  object->transform->parent_ = parent;
  if (parent) {
    parent->children_.push_back(object->transform);
    parent->childrenChanged();
  } else if (!asTemplate) {
    roots_.push_back(object->transform);
  }
  return object;
}

SceneObject* World::clone(const SceneObject& original, Transform* parent) {
  const FieldsPending pending;
  // Copying takes two passes: `copyTree` makes all objects and components and pairs them with
  // their originals, then `copyFields` fills them. The pairs must be complete first, since a field
  // may refer to a part of the tree that is copied later.
  ValueCopier copier;
  const auto copyTree = [&](auto& self, const SceneObject& from, Transform* parentOfCopy) -> SceneObject* {
    auto* to = make(from.name, parentOfCopy);
    to->tag = from.tag;
    to->layer = from.layer;
    to->active_ = from.active_;
    copier.pair(&from, to);
    copier.pair(from.transform, to->transform);
    for (auto& component : from.components_) {
      // `make` has already given the copy its transform. A second one would also shift the indexes
      // by which `copyFields` matches components.
      if (component.get() == from.transform) continue;
      auto* copy = attach(*to, component->type());
      copy->enabled_ = component->enabled_;
      copier.pair(component.get(), copy);
    }
    for (auto* child : from.transform->children()) self(self, *child->object, to->transform);
    return to;
  };
  auto* copy = copyTree(copyTree, original, parent);
  const auto copyFields = [&](auto& self, const SceneObject& from, SceneObject& to) -> void {
    for (std::size_t i = 0; i < from.components_.size(); ++i) {
      auto &source = *from.components_[i], &target = *to.components_[i];
      const auto& type = source.type();
      copyRecord(type, type.self(&target), type.self(&source), copier);
    }
    for (std::size_t i = 0; i < from.transform->children().size(); ++i)
      self(self, *from.transform->children()[i]->object, *to.transform->children()[i]->object);
  };
  copyFields(copyFields, original, *copy);
  return copy;
}

void World::goLive(const std::vector<SceneObject*>& tops) {
  // All tops are gathered before the first hook runs, so the class order holds across them and not
  // just within each.
  std::vector<Component*> components;
  for (auto* top : tops) {
    if (top->template_ || !top->isActiveInHierarchy()) continue;
    const auto collect = [&](auto& self, SceneObject& object) -> void {
      // The parents of `top` were checked above, so each object's own flag is enough here. An
      // inactive object cuts off its whole branch.
      if (!object.active_) return;
      for (auto& component : object.components_) components.push_back(component.get());
      for (auto* child : object.transform->children()) self(self, *child->object);
    };
    collect(collect, *top);
  }
  inClassOrder(components, Hook::Created);
  for (auto* component : components) bringUp(*component);
}

void World::goLive(Component& component) {
  if (!component.object->template_) bringUp(component);
}

// Hooks can destroy, disable or bring up this same component, so its state is asked again after
// each one. The created hook runs once, even for a disabled component, because `enabled_` is
// tested only after it.
void World::bringUp(Component& component) {
  const auto mayGoOn = [&] { return component.isAlive() && component.object->isActiveInHierarchy(); };
  if (!mayGoOn()) return;
  if (!component.created_) {
    // Set before the hook, so that a nested call from inside it does not create the component
    // twice.
    component.created_ = true;
    callHook(component, "created", [](Component& c) { c.onCreated(); });
  }
  if (!mayGoOn() || !component.enabled_ || component.running_) return;
  component.running_ = true;
  callHook(component, "enabled", [](Component& c) { c.onEnabled(); });
  if (!component.isAlive() || !component.running_) return;
  // A component that has started before returns to the lists at once; a new one must pass through
  // `runStarted` first.
  if (component.started_)
    list(component);
  else
    awaitingStart_.push_back(&component);
}

void World::list(Component& component) {
  // `listed_` stays set after a component is taken down, until the lists are tidied. If it is
  // enabled again before that, its old entries serve on and it is not called twice per run.
  if (component.listed_) return;
  const auto& type = component.type();
  for (auto hook : {Hook::Frame, Hook::Physics, Hook::Late}) {
    if (!type.overrides(hook)) continue;
    // The key is the class order for this hook, and the map is walked from low to high: order -10
    // runs before order 0.
    lists_[static_cast<int>(hook)][type.order[static_cast<int>(hook)]].push_back(&component);
    component.listed_ = true;
  }
}

void World::takeDown(Component& component) {
  if (!component.running_) return;
  component.running_ = false;
  // The entries stay for now, since `run` may be walking their bucket. `tidyLists` removes them
  // later.
  listsUntidy_ |= component.listed_;
  callHook(component, "disabled", [](Component& c) { c.onDisabled(); });
}

void World::stopLiving(SceneObject& top) {
  std::vector<Component*> components;
  forEachBelow(top, [&](SceneObject& object) {
    for (auto& component : object.components_) {
      Routines::stopAllOf(component.get());
      components.push_back(component.get());
    }
  });
  // Hooks run only after the tree has been walked, as they may change it. An earlier hook may also
  // have switched an object on again, hence the fresh check.
  for (auto* component : components)
    if (component->isAlive() && !component->object->isActiveInHierarchy()) takeDown(*component);
}

void World::enabledChanged(Component& component) {
  if (!component.isAlive() || component.object->template_) return;
  if (component.enabled_)
    bringUp(component);
  else
    takeDown(component);
}

void World::runStarted() {
  // Started hooks may bring up more components. Those gather in the emptied queue and get their
  // start in the next round of this same call.
  while (!awaitingStart_.empty()) {
    auto round = std::move(awaitingStart_);
    awaitingStart_.clear();
    inClassOrder(round, Hook::Started);
    for (auto* component : round) {
      // A component that was enabled, disabled and enabled again before its start is queued twice;
      // `started_` makes the second entry do nothing.
      if (!component->isAlive() || !component->running_ || component->started_) continue;
      component->started_ = true;
      if (component->type().overrides(Hook::Started)) callHook(*component, "started", [](Component& c) { c.onStarted(); });
      if (component->isAlive() && component->running_) list(*component);
    }
  }
}

void World::run(Hook hook) {
  tidyLists();
  for (auto& [order, bucket] : lists_[static_cast<int>(hook)]) {
    // Hooks may add to this bucket, so it is walked by index and only up to its former size. With
    // 3 entries, a fourth added by a hook waits for the next run, while one added to a later
    // bucket is still reached in this one.
    const auto count = bucket.size();
    for (std::size_t i = 0; i < count; ++i) {
      auto& component = *bucket[i];
      if (!component.running_ || !component.isAlive()) continue;
      switch (hook) {
        case Hook::Frame: callHook(component, "frame", [](Component& c) { c.onFrame(); }); break;
        case Hook::Physics: callHook(component, "physics step", [](Component& c) { c.onPhysicsStep(); }); break;
        default: callHook(component, "late", [](Component& c) { c.onLate(); });
      }
    }
  }
}

void World::tidyLists() {
  if (!listsUntidy_) return;
  listsUntidy_ = false;
  const auto gone = [](Component* c) { return !c->running_ || !c->isAlive(); };
  // Clearing `listed_` is what lets `list` enter a component again when it is next enabled;
  // otherwise its hooks would stay silent.
  for (auto& list : lists_)
    for (auto& [order, bucket] : list)
      for (auto* component : bucket)
        if (gone(component)) component->listed_ = false;
  for (auto& list : lists_)
    for (auto& [order, bucket] : list) std::erase_if(bucket, gone);
}

void World::detach(SceneObject& object) {
  auto& siblings = object.transform->siblings();
  std::erase(siblings, object.transform);
  if (const auto* parent = object.transform->parent()) parent->childrenChanged();
}

void World::destroy(SceneObject* object) {
  if (!object || !object->isAlive()) return;
  // Detaching comes first, so a child destroyed before its parent is no longer found below it and
  // is not buried or released twice.
  detach(*object);
  forEachBelow(*object, [&](SceneObject& below) {
    below.die();
    for (auto& component : below.components_) {
      component->die();
      Routines::stopAllOf(component.get());
    }
  });
  listsUntidy_ = true;
  destroyedObjects_.push_back(object);
}

void World::destroy(Component* component) {
  if (!component || !component->isAlive()) return;
  if (component == component->transform) {
    Log::error("An object keeps its transform: " + component->object->path());
    return;
  }
  component->die();
  Routines::stopAllOf(component);
  listsUntidy_ = true;
  auto& components = component->object->components_;
  const auto found = std::find_if(components.begin(), components.end(), [&](auto& c) { return c.get() == component; });
  // Gives up ownership before the erase, which would otherwise delete the component at once.
  // `buryDestroyed` deletes it after its last hooks.
  found->release();
  components.erase(found);
  destroyedComponents_.push_back(component);
}

void World::bury(SceneObject* object) {
  if (std::exchange(object->buried_, true)) return;
  std::vector<Component*> components;
  forEachBelow(*object, [&](SceneObject& below) {
    for (auto& component : below.components_) components.push_back(component.get());
  });
  // The whole tree is disabled before its first destroyed hook runs.
  for (auto* component : components) takeDown(*component);
  // A component that never went live gets no destroyed hook, since it had no created one.
  for (auto* component : components)
    if (component->created_) callHook(*component, "destroyed", [](Component& c) { c.onDestroyed(); });
  buriedObjects_.push_back(object);
}

void World::bury(Component* component) {
  if (std::exchange(component->buried_, true)) return;
  takeDown(*component);
  if (component->created_) callHook(*component, "destroyed", [](Component& c) { c.onDestroyed(); });
  buriedComponents_.push_back(component);
}

// Runs in rounds, since the last hooks of destroyed objects may destroy more objects.
void World::buryDestroyed() {
  while (!destroyedObjects_.empty() || !destroyedComponents_.empty()) {
    for (auto* component : std::exchange(destroyedComponents_, {})) bury(component);
    for (auto* object : std::exchange(destroyedObjects_, {})) bury(object);
  }
  // The lists and the start queue must be cleared before the deletions, because both checks read
  // flags through the pointers.
  tidyLists();
  std::erase_if(awaitingStart_, [](Component* c) { return !c->isAlive(); });
  for (auto* component : std::exchange(buriedComponents_, {})) delete component;
  for (auto* object : std::exchange(buriedObjects_, {})) release(object);
}

void World::release(SceneObject* object) {
  // Children go first, since the list of them belongs to the transform of the object deleted
  // below.
  for (auto* child : object->transform->children_) release(child->object);
  delete object;
}

void World::endRoots(bool survivorsToo) {
  // Last hooks may make new objects, which have to end, too. A limit of rounds keeps hooks that always make more from
  // blocking the game for ever.
  for (int round = 0; round < 100; ++round) {
    // The roots are gathered first, because `destroy` removes them from `roots_`.
    std::vector<SceneObject*> ending;
    for (auto* root : roots_)
      if (survivorsToo || !root->object->survives_) ending.push_back(root->object);
    if (ending.empty()) break;
    for (auto* object : ending) destroy(object);
    buryDestroyed();
  }
  // The loop can end before burying anything, for example when no root is left but a single
  // component still waits for its last hooks.
  buryDestroyed();
}

void World::endScene() { endRoots(false); }
void World::endAll() { endRoots(true); }

void World::freeTemplate(SceneObject* object) {
  // Frees the tree at once, without hooks or a wait for `buryDestroyed`.
  if (object && object->isAlive()) release(object);
}

std::vector<Component*> World::onActiveObjects(Hook hook) {
  std::vector<Component*> components;
  for (auto* root : roots_)
    forEachBelow(*root->object, [&](SceneObject& object) {
      if (!object.isActiveInHierarchy()) return;
      for (auto& component : object.components_) components.push_back(component.get());
    });
  inClassOrder(components, hook);
  return components;
}

void World::tellPaused(bool paused) {
  // The list was made beforehand, so a hook may have destroyed a later entry; its memory lasts
  // until `buryDestroyed`.
  for (auto* component : onActiveObjects(Hook::Paused))
    if (component->isAlive()) callHook(*component, "paused", [paused](Component& c) { c.onPaused(paused); });
}

void World::tellQuit() {
  for (auto* component : onActiveObjects(Hook::Quit))
    if (component->isAlive()) callHook(*component, "quit", [](Component& c) { c.onQuit(); });
}

}  // namespace engine
