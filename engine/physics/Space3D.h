/*
 * Declares a 3D physics space that overrides the hooks of PhysicsSpace for new, moved and removed
 * colliders, for the simulation step and for the pair test. It adds casts and an overlap test,
 * each against one given collider, and keeps two sets for what is ignored, by layer and by pair.
 * Bullet itself stays behind the forward-declared Library.
 */
#pragma once

#include <memory>
#include <optional>
#include <set>

#include "engine/physics/Collider3D.h"
#include "engine/physics/PhysicsSpace.h"

namespace engine {

class Body3D;

// The world with depth, moved by Bullet. Game code uses `Physics3D` for queries.
class Space3D : public PhysicsSpace {
 public:
  static Space3D& current();
  Space3D();
  ~Space3D() override;

  void addBody(Body3D& body);
  void removeBody(Body3D& body);
  void bodyIsDifferent(Body3D& body);

  void ignoreLayers(int a, int b);
  void ignorePair(const Collider& a, const Collider& b);
  bool isIgnored(const Collider& a, const Collider& b) const override;

  struct RayHit {
    float share;
    glm::vec3 point;
    glm::vec3 normal;
  };
  std::optional<RayHit> ray(const Collider3D& collider, glm::vec3 from, glm::vec3 to);
  std::optional<RayHit> sphereCast(const Collider3D& collider, glm::vec3 from, glm::vec3 to, float radius);
  bool overlapsBox(const Collider3D& collider, glm::vec3 center, glm::vec3 halfSize, glm::quat rotation);

 private:
  void shapeIsNew(Collider& collider) override;
  void hasMoved(Collider& collider) override;
  void isGone(Collider& collider) override;
  void simulate(float seconds) override;
  bool meet(const Entry& a, const Entry& b, Meeting& meeting) override;

  class Library;
  // Library is incomplete here, so the destructor must be defined where it is complete; defaulting
  // it in this header would not compile.
  std::unique_ptr<Library> library_;
  std::set<std::pair<int, int>> ignoredLayers_;
  std::set<std::pair<std::uint64_t, std::uint64_t>> ignoredPairs_;
};

}  // namespace engine
