#pragma once

#include "engine/navigation/NavPath.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// Walks its object over the floor. Other code may move the object at any time: the agent goes on from there. It also
// finds a new way when something opens or closes. Without a path the agent never moves its object.
class NavAgent : public Component {
 public:
  float speed = 3.5f;
  float acceleration = 8;
  float stoppingDistance = 0;  // the agent comes to rest nearer to its destination than this
  bool updatePosition = true;  // false: the agent moves nothing, but `velocity` tells how it would walk
  bool updateRotation = true;  // whether the object turns to where it walks

  // Of two agents that meet, the one with the smaller number goes first. 0…99.
  int priority() const { return priority_; }
  void setPriority(int priority);

  // Returns false when there is no path at all. Throws when the agent is disabled or off the mesh.
  bool calcPath(glm::vec3 point, NavPath& path) const;
  // Returns false unless the path is complete and begins at the agent.
  bool setPath(const NavPath& path);
  void resetPath();
  // Puts the agent at this point, without a path. Returns false when the agent is disabled or there is no mesh within 1
  // unit.
  bool warp(glm::vec3 point);

  bool isOnMesh() const;
  bool hasPath() const { return !way_.corners.empty(); }
  // Without a path these say that the agent has arrived: complete, at its destination, at rest.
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
  NavPath way_;         // the corners ahead, the next one first
  glm::vec3 goal_{0};   // the end of the path that was set; `way_` may end before it
  glm::vec3 place_{0};  // where the agent last put its object, to notice that other code has moved it
  unsigned meshVersion_ = 0;
  float pace_ = 0;
  bool arrived_ = false;
  glm::vec3 velocity_{0};
  glm::vec3 desiredVelocity_{0};
};

}  // namespace engine
