#pragma once

#include "engine/scene/SceneObject.h"

namespace engine {

// Lets an object take part in physics as a whole, with all colliders on it and below it.
class PhysicsBody : public Component {
 public:
  virtual glm::vec3 movement() const = 0;  // units a second, also when code moves the body
  virtual bool isSimulated() const { return isActive(); }
};

}  // namespace engine
