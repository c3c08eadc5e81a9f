#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

namespace engine {

// Keeps walking creatures off a box while it is enabled: a baby gym in use, a toy's play area.
class NavObstacle : public Component {
 public:
  glm::vec3 centre{0};
  glm::vec3 size{1};

  std::vector<glm::vec3> corners() const;  // in the world

  void onEnabled() override;
  void onDisabled() override;
  static void describe(Type<NavObstacle>& type);
};

}  // namespace engine
