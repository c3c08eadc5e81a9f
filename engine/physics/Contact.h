#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

namespace engine {

class Collider;
class PhysicsBody;

struct ContactPoint {
  glm::vec3 position{0};
  glm::vec3 normal{0};  // away from the other party
  float impulse = 0;    // strength with which the two were pushed apart in this step
};

// What one party of a contact is told about the other one. When the contact ends, the other party may be destroyed
// already and its references null.
struct Contact {
  Ref<SceneObject> object;
  Ref<Collider> collider;
  Ref<PhysicsBody> body;
  glm::vec3 relativeVelocity{0};  // of the other party, before the two pushed each other
  std::vector<ContactPoint> points;
};

}  // namespace engine
