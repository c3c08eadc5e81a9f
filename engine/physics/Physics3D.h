/*
 * Declares the static queries that game code asks about solid colliders, with the hit record they
 * return. Casts give Hit3D records, while box overlaps give just the colliders. Layer masks and
 * the trigger choice narrow each query and have defaults that leave out the ignored layer and
 * include triggers.
 */
#pragma once

#include <limits>
#include <optional>

#include "engine/physics/Body3D.h"
#include "engine/physics/Collider3D.h"
#include "engine/scene/Layers.h"

namespace engine {

// The body stays empty for a collider that belongs to none. Point and normal are taken over from
// the space's exact test.
struct Hit3D {
  Ref<Collider3D> collider;
  Ref<SceneObject> object;
  Ref<Body3D> body;
  glm::vec3 point{0};
  glm::vec3 normal{0};
  // In units from the origin of the cast, not as a share of its length.
  float distance = 0;
};

// Skip leaves triggers out before they are tested, so they do not use up a limit on the number of
// hits.
enum class Triggers { Include, Skip };

// Queries to the house's world with depth, as it is at the moment of the question. The nearest hit comes first.
class Physics3D {
 public:
  using Hits = std::vector<Hit3D>;
  // Allowed as an argument because the casts shorten it to a finite length before they calculate
  // with it.
  static constexpr float kUnlimited = std::numeric_limits<float>::infinity();
  // 1048576, a limit high enough to mean no limit while still fitting an int.
  static constexpr int kAll = 1 << 20;

  static Hits rayAll(glm::vec3 origin, glm::vec3 direction, float length = kUnlimited, unsigned mask = Layers::kAllButIgnored,
                     Triggers triggers = Triggers::Include, int most = kAll);
  static std::optional<Hit3D> ray(glm::vec3 origin, glm::vec3 direction, float length = kUnlimited, unsigned mask = Layers::kAllButIgnored,
                                  Triggers triggers = Triggers::Include);
  static std::optional<Hit3D> sphereCast(glm::vec3 origin, float radius, glm::vec3 direction, float length, unsigned mask = Layers::kAllButIgnored,
                                         Triggers triggers = Triggers::Include);
  static std::vector<Ref<Collider3D>> overlapBox(glm::vec3 center, glm::vec3 halfSize, glm::quat rotation = {1, 0, 0, 0},
                                                 unsigned mask = Layers::kAllButIgnored, Triggers triggers = Triggers::Include, int most = kAll);
  static bool checkBox(glm::vec3 center, glm::vec3 halfSize, glm::quat rotation = {1, 0, 0, 0}, unsigned mask = Layers::kAllButIgnored,
                       Triggers triggers = Triggers::Include);

  // Lets objects pass through each other for good. Queries still find them.
  static void ignoreLayers(int a, int b);
  static void ignorePair(const Collider3D& a, const Collider3D& b);
  static glm::vec3 gravity() { return {0, -9.81f, 0}; }
};

}  // namespace engine
