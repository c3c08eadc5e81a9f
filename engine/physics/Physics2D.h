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

// What lies where in the flat world, as everything stands at the moment of the question. Triggers count; layer 2 only
// when it is asked for.
class Physics2D {
 public:
  using Hits = std::vector<Hit2D>;
  static constexpr int kAll = 1 << 20;

  // Nearest to the viewer first, then the newest.
  static Hits point(glm::vec2 point, unsigned mask = Layers::kAllButIgnored, int most = kAll);
  // Nearest to the start first. What the start lies in counts, at distance 0.
  static Hits rayAll(glm::vec2 origin, glm::vec2 direction, float length, unsigned mask = Layers::kAllButIgnored);
  static std::optional<Hit2D> ray(glm::vec2 origin, glm::vec2 direction, float length, unsigned mask = Layers::kAllButIgnored);
  static Hits circleCast(glm::vec2 origin, float radius, glm::vec2 direction, float distance, unsigned mask = Layers::kAllButIgnored);
  // In the order in which they were made; an object comes once for each of its colliders.
  static std::vector<Ref<Collider2D>> overlapBox(glm::vec2 center, glm::vec2 size, float angle = 0, unsigned mask = Layers::kAllButIgnored,
                                                 int most = kAll);

  static glm::vec2 gravity();
  static void setGravity(glm::vec2 gravity);  // stays over scene changes
};

}  // namespace engine
