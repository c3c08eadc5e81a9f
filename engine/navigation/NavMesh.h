#pragma once

#include <glm/glm.hpp>
#include <optional>

#include "engine/navigation/NavPath.h"

namespace engine {

class NavObstacle;

struct NavPoint {
  glm::vec3 point{0};
  float distance = 0;  // from the point that was asked about, in a straight line
};

// The places in the present scene where creatures can walk: the marked floors without their edges, less the enabled
// obstacles. A change of floors or obstacles holds from the next question on.
class NavMesh {
 public:
  static constexpr float kAgentRadius = 0.5f;
  static constexpr unsigned kAnyArea = ~0u;

  // The nearest place to stand, at most so far away; straight above or below the point if the mesh is there. Bit n of
  // `areas` allows floors of area n.
  static std::optional<NavPoint> sample(glm::vec3 point, float maxDistance, unsigned areas = kAnyArea);

  // The path runs between the places of the mesh that are nearest to both points, which may be a little off the mesh.
  // It is invalid when there are no such places.
  static NavPath findPath(glm::vec3 from, glm::vec3 to);
  // The same point at the exact height of the floor.
  static glm::vec3 onFloor(glm::vec3 point);

  // Grows when ways may have opened or closed.
  static unsigned version();

  // For floors and obstacles.
  static void floorsChanged();
  static void add(NavObstacle& obstacle);
  static void remove(NavObstacle& obstacle);

  static void install();
};

}  // namespace engine
