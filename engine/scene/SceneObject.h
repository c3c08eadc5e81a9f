#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"
#include "engine/types/Type.h"

namespace engine {

enum class Inactive { Skip, Include };

// A thing in a scene: a name, a place in the tree, and the components that make it what it is.
class SceneObject : public Mortal {
 public:
  // Makes an empty, active object; components can be added at once.
  static Ref<SceneObject> create(const std::string& name, Ref<Transform> parent = {});
  ~SceneObject() override;

  std::string name;
  std::string tag;
  int layer = 0;
  Transform* const transform;

  bool isActiveItself() const { return active_; }
  bool isActiveInHierarchy() const;
  void setActive(bool active);

  // Adds a new component. Its created and enabled hooks have run on return, if the object is active.
  template <class T>
  Ref<T> add() {
    return Ref<T>(static_cast<T*>(add(typeOf<T>())));
  }
  Component* add(const TypeInfo& type);

  // Finds components by class, base class or interface, in the order of the components.
  template <class T>
  Ref<T> get() const {
    for (auto& component : components_)
      if (T* found = component->type().template cast<T>(component.get())) return Ref<T>(found);
    return {};
  }
  template <class T>
  std::vector<Ref<T>> getAll() const {
    std::vector<Ref<T>> found;
    collect(found);
    return found;
  }
  template <class T>
  Ref<T> getInParents() const {  // this object first
    for (auto* place = transform; place; place = place->parent())
      if (auto found = place->object->get<T>()) return found;
    return {};
  }
  template <class T>
  Ref<T> getInChildren(Inactive inactive = Inactive::Skip) const {  // this object first, then depth first
    if (inactive == Inactive::Skip && !isActiveInHierarchy()) return {};
    if (auto found = get<T>()) return found;
    for (auto* child : transform->children())
      if (auto found = child->object->getInChildren<T>(inactive)) return found;
    return {};
  }
  template <class T>
  std::vector<Ref<T>> getAllInChildren(Inactive inactive = Inactive::Skip) const {
    std::vector<Ref<T>> found;
    collectBelow(found, inactive);
    return found;
  }
  template <class T>
  void collectBelow(std::vector<Ref<T>>& found, Inactive inactive) const {
    if (inactive == Inactive::Skip && !isActiveInHierarchy()) return;
    collect(found);
    for (auto* child : transform->children()) child->object->collectBelow(found, inactive);
  }

  const std::vector<std::unique_ptr<Component>>& components() const { return components_; }

  // Calls the registered method on the first component that has it; false when none has.
  bool callFirst(const std::string& method, const std::vector<Argument>& arguments = {});

  // Keeps the object when the scene changes; only for objects without a parent.
  void surviveSceneChanges();
  bool survivesSceneChanges() const { return transform->parent() ? transform->parent()->object->survivesSceneChanges() : survives_; }
  bool isTemplate() const { return template_; }
  std::string path() const;

 private:
  friend class Component;
  friend class Transform;
  friend class World;

  SceneObject();
  template <class T>
  void collect(std::vector<Ref<T>>& found) const {
    for (auto& component : components_)
      if (T* match = component->type().template cast<T>(component.get())) found.push_back(Ref<T>(match));
  }

  std::vector<std::unique_ptr<Component>> components_;
  bool active_ = true;
  bool survives_ = false;
  bool template_ = false;
  bool buried_ = false;  // whether the last hooks of its components have run
};

// ---- What game code does with objects

// Ends the object, with all that is below it now, at the end of this frame. From this call on it is not drawn, hit or
// found.
void destroy(Ref<SceneObject> object, float afterSeconds = 0);
void destroy(Ref<Component> component, float afterSeconds = 0);
// The same, but the last hooks run inside this call.
void destroyNow(Ref<SceneObject> object);
void destroyNow(Ref<Component> component);

// Copies a template or a living object: all that is below it, with all registered fields. References to things inside
// the original point into the copy.
Ref<SceneObject> instantiate(Ref<SceneObject> original, Ref<Transform> parent = {}, bool keepWorld = false);
Ref<SceneObject> instantiate(Ref<SceneObject> original, glm::vec3 position, glm::quat rotation, Ref<Transform> parent = {});

// The same for a template that is named by one of its components: returns that component of the copy.
int componentPlace(const Component* component);
Component* componentAt(const SceneObject* object, int place);
template <class T, class... Where>
requires(!std::same_as<T, SceneObject>) Ref<T> instantiate(Ref<T> original, Where&&... where) {
  auto* component = dynamic_cast<Component*>(original.get());
  if (!component) return {};
  const auto copy = instantiate(Ref<SceneObject>(component->object), std::forward<Where>(where)...);
  return copy ? Ref<T>(dynamic_cast<T*>(componentAt(copy.get(), componentPlace(component)))) : Ref<T>();
}

// These look only in the running scene, in file order, and never find templates.
const std::vector<Transform*>& sceneRoots();
Ref<SceneObject> findObject(const std::string& nameOrPath);  // active objects only
template <class T>
Ref<T> find(Inactive inactive = Inactive::Skip) {
  for (auto* root : sceneRoots())
    if (auto found = root->object->getInChildren<T>(inactive)) return found;
  return {};
}
template <class T>
std::vector<Ref<T>> findAll(Inactive inactive = Inactive::Skip) {
  std::vector<Ref<T>> found;
  for (auto* root : sceneRoots()) root->object->collectBelow(found, inactive);
  return found;
}

}  // namespace engine
