#pragma once

#include <optional>

#include "engine/physics/PhysicsBody.h"

namespace engine {

template <class T>
class Type;

enum class BodyKind { Dynamic, Kinematic, Static };
enum class TorqueKind { Continuous, Impulse };

// Lets an object fall, bounce and be pushed in the plane of the picture. A kinematic body goes where code moves it,
// and pushes others on its way; a static body stays where it is.
class Body2D : public PhysicsBody {
 public:
  BodyKind kind() const { return kind_; }
  void setKind(BodyKind kind);
  // A body that is not simulated does not move, touches nothing and is found by no query.
  void setSimulated(bool simulated);
  bool isSimulated() const override { return simulated_ && isActive(); }
  float mass() const { return mass_; }  // whatever its colliders are
  void setMass(float mass);
  bool freezesRotation() const { return freezesRotation_; }
  void setFreezesRotation(bool freezes);
  // A fast body never skips over other moving bodies, however far it gets in a step; walls and kinematic bodies stop
  // all bodies in any case. It costs more the more it touches: meant for a ball or a thrown object, not for a heap.
  bool isFast() const { return fast_; }
  void setFast(bool fast);

  glm::vec2 velocity{0};
  float angularVelocity = 0;  // degrees a second
  float drag = 0;
  float angularDrag = 0;  // without this a disc rolls forever
  float gravityScale = 1;

  // Moves the body to a position within the next step: it pushes others and is stopped by them, and has no speed left
  // afterwards.
  void movePosition(glm::vec2 position) { target_ = position; }
  void addTorque(float torque, TorqueKind kind = TorqueKind::Continuous);

  glm::vec3 movement() const override { return {velocity + carried_, 0}; }
  void onEnabled() override;
  void onDisabled() override;
  static void describe(Type<Body2D>& type);

 private:
  friend class Space2D;
  void changed();
  bool simulatedFlag() const { return simulated_; }  // also true while the body is inactive, since copies take the value over

  BodyKind kind_ = BodyKind::Dynamic;
  bool simulated_ = true;
  float mass_ = 1;
  bool freezesRotation_ = false;
  bool fast_ = false;
  std::optional<glm::vec2> target_;
  float torque_ = 0, torqueImpulse_ = 0;
  glm::vec2 carried_{0};  // the speed at which code moved the object before the last step
};

}  // namespace engine
