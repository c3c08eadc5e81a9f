#pragma once

#include <array>

#include "engine/scene/SceneObject.h"

namespace engine {

// Marks an object as floor on which creatures can walk: a rectangle, level with the object's own x and z axes, so that
// the object's turn tilts it. Nobody comes nearer to its edges than NavMesh::kAgentRadius.
class WalkableFloor : public Component {
 public:
  glm::vec3 centre{0};
  glm::vec2 size{10};  // along x and z
  int area = 0;        // its bit in the masks of NavMesh::sample, 0…15; what is plainly walkable is 0

  std::array<glm::vec3, 4> corners() const;  // in the world

  void onEnabled() override;
  void onDisabled() override;
  static void describe(Type<WalkableFloor>& type);
};

}  // namespace engine
