#pragma once

#include <array>

#include "engine/scene/SceneObject.h"

namespace engine {

// Marks an object as floor on which creatures can walk: a rectangle along the object's own x and z axes, so that
// turning the object tilts the floor. Creatures keep NavMesh::kAgentRadius away from its edges.
class WalkableFloor : public Component {
 public:
  glm::vec3 centre{0};
  glm::vec2 size{10};  // along x and z
  int area = 0;        // the floor's bit in the masks of NavMesh::sample, 0…15; 0 for plain floor

  std::array<glm::vec3, 4> corners() const;  // in the world

  void onEnabled() override;
  void onDisabled() override;
  static void describe(Type<WalkableFloor>& type);
};

}  // namespace engine
