#pragma once

namespace engine {

class Component;
class SceneObject;
class Transform;

// Tells the constructor of a component on which object it sits, so that `object` and `transform` are plain members
// that hold from the first line of its own constructor.
class UnderConstruction {
 public:
  UnderConstruction(SceneObject* object, Transform* transform);
  ~UnderConstruction();

  static SceneObject* object();
  static Transform* transformFor(Component* component);

 private:
  SceneObject* outerObject_;
  Transform* outerTransform_;
};

// Exists while there are objects whose fields are still to be read or copied. Code that works things out from fields,
// such as the layout of windows, waits until `any` is false.
class FieldsPending {
 public:
  FieldsPending();
  ~FieldsPending();
  FieldsPending(const FieldsPending&) = delete;

  static bool any();
};

}  // namespace engine
