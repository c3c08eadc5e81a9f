#pragma once

#include <map>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace engine {

// Keeps all living objects of the running game and calls the hooks of their components at the right time and in the
// right order. Game code does not use this class directly: SceneObject.h has the functions for it.
class World {
 public:
  static World& current();

  const std::vector<Transform*>& roots() const { return roots_; }

  // ---- Making objects piece by piece, as scene files and clones do: nothing is called before `goLive`.
  SceneObject* make(const std::string& name, Transform* parent, bool asTemplate = false);
  Component* attach(SceneObject& object, const TypeInfo& type);
  void setFlags(SceneObject& object, bool active) { object.active_ = active; }
  void setEnabledFlag(Component& component, bool enabled) { component.enabled_ = enabled; }
  SceneObject* clone(const SceneObject& original, Transform* parent);
  void goLive(const std::vector<SceneObject*>& tops);
  void goLive(SceneObject& top) { goLive(std::vector<SceneObject*>{&top}); }
  void goLive(Component& component);
  void stopLiving(SceneObject& top);  // for objects that were switched off, or came below one that is off
  void enabledChanged(Component& component);

  // ---- Steps of a frame
  void runStarted();
  void run(Hook hook);
  void buryDestroyed();
  void tellPaused(bool paused);
  void tellQuit();

  // ---- Ends
  void destroy(SceneObject* object);
  void destroy(Component* component);
  void bury(SceneObject* object);
  void bury(Component* component);
  // Ends everything that does not survive scene changes, with all objects that the last hooks make.
  void endScene();
  void endAll();
  void freeTemplate(SceneObject* object);

 private:
  friend class Transform;
  friend class SceneObject;

  using Bucket = std::vector<Component*>;

  void bringUp(Component& component);
  void list(Component& component);
  void takeDown(Component& component);
  void tidyLists();
  void endRoots(bool survivorsToo);
  std::vector<Component*> onActiveObjects(Hook hook);
  void release(SceneObject* object);
  static void inClassOrder(std::vector<Component*>& components, Hook hook);
  void detach(SceneObject& object);

  std::vector<Transform*> roots_;
  std::map<int, Bucket> lists_[static_cast<int>(Hook::Count)];
  std::vector<Component*> awaitingStart_;
  std::vector<SceneObject*> destroyedObjects_;
  std::vector<Component*> destroyedComponents_;
  std::vector<SceneObject*> buriedObjects_;
  std::vector<Component*> buriedComponents_;
  bool listsUntidy_ = false;
};

}  // namespace engine
