#pragma once

#include <functional>
#include <string>
#include <vector>

#include <glm/glm.hpp>

#include "engine/core/Ref.h"
#include "engine/core/Routine.h"
#include "engine/types/Argument.h"

namespace engine {

class SceneObject;
class Transform;
class TypeInfo;
class World;
struct Contact;

// A piece of behaviour that sits on a scene object. Game classes derive from it, override the hooks they need (keep
// them public, and call the base's first), and reach their object and its place as plain members.
class Component : public Mortal {
 public:
  Component();  // only the engine makes components: object->add<Bed>(), or a scene file
  ~Component() override;

  SceneObject* const object;
  Transform* const transform;

  // Called once, within the call that makes the object active for the first time; `onEnabled` follows.
  virtual void onCreated() {}
  virtual void onEnabled() {}
  // Called once, before the first frame, physics step and late hook. The code that made the object has set its fields
  // by then.
  virtual void onStarted() {}
  virtual void onFrame() {}
  virtual void onPhysicsStep() {}
  virtual void onLate() {}
  virtual void onDisabled() {}
  virtual void onDestroyed() {}

  // Called when the application goes to the background (true) or comes back (false), and when it ends.
  virtual void onPaused(bool) {}
  virtual void onQuit() {}

  // For components beside a renderer, which came into the view of a camera, or left the view of the last one.
  virtual void onBecameVisible() {}
  virtual void onBecameInvisible() {}
  // For components on a camera's object.
  virtual void onBeforeRender() {}
  virtual void onAfterRender() {}

  // For components beside a collider or on its body's object. `contact` tells of the other party.
  virtual void onContactEnter(const Contact&) {}
  virtual void onContactStay(const Contact&) {}
  virtual void onContactExit(const Contact&) {}
  virtual void onTriggerEnter(const Contact&) {}
  virtual void onTriggerStay(const Contact&) {}
  virtual void onTriggerExit(const Contact&) {}
  virtual void onPressed(glm::vec2) {}  // with the place on the screen
  virtual void onTapped() {}

  // A component can be disabled on an active object. Plain calls and event handlers reach a disabled component, too.
  bool isEnabled() const { return enabled_; }
  void setEnabled(bool enabled);
  // True for an enabled component on an object that is active.
  bool isActive() const;

  // The routine runs at once to its first wait. It ends when the object is destroyed or deactivated.
  RoutineHandle start(Routine routine);
  void stopRoutines();
  // Calls the function or method later, in game time, never within this frame.
  RoutineHandle after(float seconds, std::function<void()> call);
  RoutineHandle after(float seconds, const std::string& method);

  const TypeInfo& type() const { return *type_; }
  // Calls a registered method; false when the component has none of that name or the arguments do not fit.
  bool call(const std::string& method, const std::vector<Argument>& arguments = {});
  // "House/Nursery/Bed, Bed::frame": where a fault happened.
  std::string describePlace(const std::string& moment) const;

 private:
  friend class SceneObject;
  friend class World;
  friend class RoutineRun;
  friend class Routines;

  Routine callLater(float seconds, std::function<void()> call);

  const TypeInfo* type_ = nullptr;
  bool enabled_ = true;
  bool created_ = false;
  bool running_ = false;  // whether `onEnabled` was called last, rather than `onDisabled`
  bool started_ = false;
  bool listed_ = false;  // whether it is in the lists of frame hooks
  bool buried_ = false;  // whether `onDestroyed` was called
  int routines_ = 0;
};

}  // namespace engine
