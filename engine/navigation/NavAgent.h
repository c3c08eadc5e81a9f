#pragma once

#include "engine/navigation/NavPath.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// Walks its object over the floor. Code may move the object at any time: the agent goes on from there, and finds a new
// way when something opens or closes. Without a path it never touches its object.
class NavAgent : public Component {
 public:
  float speed = 3.5f;
  float acceleration = 8;
  float stoppingDistance = 0;  // it comes to rest nearer than this
  bool updatePosition = true;  // else it only says how it would walk
  bool updateRotation = true;  // face the way that it goes

  // Who goes first where two meet: the smaller one, 0…99.
  int priority() const { return priority_; }
  void setPriority(int priority);

  // False when there is no way to look for. Throws when the agent is disabled or off the mesh.
  bool calcPath(glm::vec3 point, NavPath& path) const;
  // False unless the path is complete and begins here.
  bool setPath(const NavPath& path);
  void resetPath();
  // False when the agent is disabled or there is no mesh within 1 unit; else it stands there, without a path.
  bool warp(glm::vec3 point);

  bool isOnMesh() const;
  bool hasPath() const { return !way_.corners.empty(); }
  // Without a path: complete, at its destination, at rest.
  NavPathStatus pathStatus() const { return hasPath() ? way_.status : NavPathStatus::Complete; }
  glm::vec3 destination() const;
  glm::vec3 steeringTarget() const;  // the next corner
  float remaining() const;           // along the path
  glm::vec3 velocity() const { return velocity_; }
  glm::vec3 desiredVelocity() const { return desiredVelocity_; }

  void onEnabled() override;
  void onDisabled() override;
  static void describe(Type<NavAgent>& type);

  static void walkAll();  // for the frame loop

 private:
  void walk(float seconds);
  void findWayAnew();
  void stand();
  glm::vec3 advance(glm::vec3 place, float distance);
  float rightOfWay(glm::vec3 direction) const;

  int priority_ = 50;
  NavPath way_;         // ahead of it, the next corner first
  glm::vec3 goal_{0};   // what it was asked for; the way may end before that
  glm::vec3 place_{0};  // where it left its object
  unsigned meshVersion_ = 0;
  float pace_ = 0;
  bool arrived_ = false;
  glm::vec3 velocity_{0};
  glm::vec3 desiredVelocity_{0};
};

}  // namespace engine
