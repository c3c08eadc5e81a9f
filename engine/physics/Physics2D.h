#pragma once

#include <optional>

#include "engine/physics/Body2D.h"
#include "engine/physics/Collider2D.h"
#include "engine/scene/Layers.h"

namespace engine {

struct Hit2D {
  Ref<Collider2D> collider;
  Ref<SceneObject> object;
  Ref<Body2D> body;
  glm::vec2 point{0};
  glm::vec2 normal{0};
  glm::vec2 center{0};  // of the circle when it hit
  float distance = 0;   // from the start
};

// Queries to the flat world, as it is at the moment of the question. They find triggers, too, but objects on the
// ignored layer 2 only when `mask` includes it.
class Physics2D {
 public:
  using Hits = std::vector<Hit2D>;
  static constexpr int kAll = 1 << 20;

  // Nearest to the viewer first, then the newest.
  static Hits point(glm::vec2 point, unsigned mask = Layers::kAllButIgnored, int most = kAll);
  // Nearest to the start first. Colliders that contain the start are hit at distance 0.
  static Hits rayAll(glm::vec2 origin, glm::vec2 direction, float length, unsigned mask = Layers::kAllButIgnored);
  static std::optional<Hit2D> ray(glm::vec2 origin, glm::vec2 direction, float length, unsigned mask = Layers::kAllButIgnored);
  static Hits circleCast(glm::vec2 origin, float radius, glm::vec2 direction, float distance, unsigned mask = Layers::kAllButIgnored);
  // In the order in which the objects were created; an object with several colliders comes once for each of them.
  static std::vector<Ref<Collider2D>> overlapBox(glm::vec2 center, glm::vec2 size, float angle = 0, unsigned mask = Layers::kAllButIgnored,
                                                 int most = kAll);

  static glm::vec2 gravity();
  static void setGravity(glm::vec2 gravity);  // survives scene changes
};

}  // namespace engine
