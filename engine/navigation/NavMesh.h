#pragma once

#include <glm/glm.hpp>
#include <optional>

#include "engine/navigation/NavPath.h"

namespace engine {

class NavObstacle;

struct NavPoint {
  glm::vec3 point{0};
  float distance = 0;  // straight from the place that was asked about
};

// Where in the present scene one can walk: the marked floors without their edges, less the enabled obstacles. Changes
// of either hold for the next question.
class NavMesh {
 public:
  static constexpr float kAgentRadius = 0.5f;
  static constexpr unsigned kAnyArea = ~0u;

  // The nearest place to stand, at most so far away. Over the mesh it is straight above or below the point. Bit n of
  // the mask allows floors of area n.
  static std::optional<NavPoint> sample(glm::vec3 point, float maxDistance, unsigned areas = kAnyArea);

  // Both ends may be a little off the mesh; the path runs between the places nearest to them. Invalid when there are
  // none.
  static NavPath findPath(glm::vec3 from, glm::vec3 to);
  // The same place at the exact height of the floor.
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
