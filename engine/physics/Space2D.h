/*
 * Extends PhysicsSpace with two-dimensional bodies, joints and gravity, and with queries that each
 * name the colliders they ask about. Bodies and joints are registered by reference, while the
 * private overrides take the changes of colliders, the step and the tests of pairs. What the
 * simulation needs is kept behind `Library`, so that code which includes this header does not
 * depend on its contents.
 */
#pragma once

#include <memory>

#include "engine/physics/Collider2D.h"
#include "engine/physics/PhysicsSpace.h"

namespace engine {

class Body2D;
class Joint2D;

// The flat world of bodies and colliders, moved by Box2D. Game code uses `Physics2D` for queries.
class Space2D : public PhysicsSpace {
 public:
  static Space2D& current();
  Space2D();
  ~Space2D() override;

  void addBody(Body2D& body);
  void removeBody(Body2D& body);
  void bodyIsDifferent(Body2D& body);
  void addJoint(Joint2D& joint);
  void removeJoint(Joint2D& joint);

  glm::vec2 gravity() const;
  void setGravity(glm::vec2 gravity);

  glm::vec2 closestPoint(const Collider2D& collider, glm::vec2 point);
  bool contains(const Collider2D& collider, glm::vec2 point);
  bool touch(const Collider2D& a, const Collider2D& b);
  struct RayHit {
    float share;  // of the way
    glm::vec2 point;
    glm::vec2 normal;
  };
  std::optional<RayHit> ray(const Collider2D& collider, glm::vec2 from, glm::vec2 to);
  std::optional<RayHit> circleCast(const Collider2D& collider, glm::vec2 from, glm::vec2 to, float radius);
  bool overlapsBox(const Collider2D& collider, glm::vec2 center, glm::vec2 size, float angle);

 private:
  void shapeIsNew(Collider& collider) override;
  void hasMoved(Collider& collider) override;
  void isGone(Collider& collider) override;
  void simulate(float seconds) override;
  const void* knownShape(const Collider& collider) const override;
  Bounds reachOf(const Collider& collider) const override;
  bool meet(const Entry& a, const Entry& b, Meeting& meeting) override;
  void addMetWithinStep(std::vector<Meeting>& meetings) override;
  bool isAboutToMeet(const Meeting& meeting) const;

  class Library;
  struct Form;
  struct Shape;
  Shape shapeOf(const Collider2D& collider);
  static std::optional<glm::vec2> touchingGap(const Shape& a, const Shape& b);
  // `Library` is incomplete here, so the destructor must be defined where the class is complete;
  // the pointer could not delete it otherwise.
  std::unique_ptr<Library> library_;
};

}  // namespace engine
