#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

namespace engine {

class Collider;
class PhysicsBody;

struct ContactPoint {
  glm::vec3 position{0};
  glm::vec3 normal{0};  // away from the other party
  float impulse = 0;    // with which the two were kept apart in this step
};

// Two colliders meet: what each party hears of the other one. After its end the other may read as none.
struct Contact {
  Ref<SceneObject> object;
  Ref<Collider> collider;
  Ref<PhysicsBody> body;
  glm::vec3 relativeVelocity{0};  // of the other party, before they pushed each other
  std::vector<ContactPoint> points;
};

}  // namespace engine
