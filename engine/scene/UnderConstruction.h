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

}  // namespace engine
