/*
 * Describes a floor by four corners in the world and tells NavMesh when one comes or goes; the
 * corners are read only at the next question to the mesh.
 */
#include "engine/navigation/WalkableFloor.h"

#include "engine/navigation/NavMesh.h"

namespace engine {

std::array<glm::vec3, 4> WalkableFloor::corners() const {
  const auto half = size * 0.5f;
  const auto corner = [&](float x, float z) { return transform->toWorld(centre + glm::vec3(x, 0, z)); };
  // The order goes round the rectangle, as NavGrid needs it: it splits the floor between the first
  // and third corners.
  return {corner(-half.x, -half.y), corner(-half.x, half.y), corner(half.x, half.y), corner(half.x, -half.y)};
}

void WalkableFloor::onEnabled() { NavMesh::floorsChanged(); }
void WalkableFloor::onDisabled() { NavMesh::floorsChanged(); }

void WalkableFloor::describe(Type<WalkableFloor>& type) {
  type.field("centre", &WalkableFloor::centre).field("size", &WalkableFloor::size).field("area", &WalkableFloor::area);
}

}  // namespace engine
