/*
 * Hands a box to NavMesh while it is enabled, as eight corners in the world; NavMesh asks for them
 * again when the transform's version has changed, so a moved or turned box is followed.
 */
#include "engine/navigation/NavObstacle.h"

#include "engine/navigation/NavMesh.h"

namespace engine {

std::vector<glm::vec3> NavObstacle::corners() const {
  std::vector<glm::vec3> corners;
  for (float x : {-0.5f, 0.5f})
    for (float y : {-0.5f, 0.5f})
      for (float z : {-0.5f, 0.5f}) corners.push_back(transform->toWorld(centre + size * glm::vec3(x, y, z)));
  return corners;
}

void NavObstacle::onEnabled() { NavMesh::add(*this); }
void NavObstacle::onDisabled() { NavMesh::remove(*this); }

void NavObstacle::describe(Type<NavObstacle>& type) { type.field("centre", &NavObstacle::centre).field("size", &NavObstacle::size); }

}  // namespace engine
