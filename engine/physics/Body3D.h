#pragma once

#include "engine/physics/PhysicsBody.h"

namespace engine {

template <class T>
class Type;

// Lets an object of the house fall, rest and be thrown. Code may set the object's place in every frame; the body
// keeps its velocity.
class Body3D : public PhysicsBody {
 public:
  bool isKinematic() const { return kinematic_; }  // a kinematic body goes only where code moves it
  void setKinematic(bool kinematic);
  bool freezesRotation() const { return freezesRotation_; }
  void setFreezesRotation(bool freezes);

  bool usesGravity = true;
  glm::vec3 velocity{0};
  float drag = 0;  // share of the speed that is lost in a second

  void addVelocity(glm::vec3 change) { velocity += change; }

  glm::vec3 movement() const override { return velocity + carried_; }
  void onEnabled() override;
  void onDisabled() override;
  static void describe(Type<Body3D>& type);

 private:
  friend class Space3D;
  bool kinematic_ = false;
  bool freezesRotation_ = true;
  glm::vec3 carried_{0};  // the speed at which code moved the object before the last step
};

}  // namespace engine
