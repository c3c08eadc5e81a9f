#pragma once

#include <optional>

#include "engine/physics/PhysicsBody.h"

namespace engine {

template <class T>
class Type;

enum class BodyKind { Dynamic, Kinematic, Static };
enum class TorqueKind { Continuous, Impulse };

// Lets an object fall, bounce and be pushed in the plane of the picture. A kinematic one goes where code moves it, and
// pushes others on its way; a static one stays where it is.
class Body2D : public PhysicsBody {
 public:
  BodyKind kind() const { return kind_; }
  void setKind(BodyKind kind);
  // Switched off it does not move, touch or get found.
  void setSimulated(bool simulated);
  bool isSimulated() const override { return simulated_ && isActive(); }
  float mass() const { return mass_; }  // whatever its colliders are
  void setMass(float mass);
  bool freezesRotation() const { return freezesRotation_; }
  void setFreezesRotation(bool freezes);
  // Nothing gets through walls and what code moves. One that is fast does not skip over other falling things either,
  // however far it gets in a step. It costs more the more it touches: meant for a ball or what is thrown, not for a heap.
  bool isFast() const { return fast_; }
  void setFast(bool fast);

  glm::vec2 velocity{0};
  float angularVelocity = 0;  // degrees a second
  float drag = 0;
  float angularDrag = 0;  // without it a disc rolls for ever
  float gravityScale = 1;

  // Travels there within the next step, pushing others and being stopped by them; nothing of the speed stays.
  void movePosition(glm::vec2 position) { target_ = position; }
  void addTorque(float torque, TorqueKind kind = TorqueKind::Continuous);

  glm::vec3 movement() const override { return {velocity + carried_, 0}; }
  void onEnabled() override;
  void onDisabled() override;
  static void describe(Type<Body2D>& type);

 private:
  friend class Space2D;
  void changed();
  bool simulatedFlag() const { return simulated_; }  // whether or not it is active now: copies take it over

  BodyKind kind_ = BodyKind::Dynamic;
  bool simulated_ = true;
  float mass_ = 1;
  bool freezesRotation_ = false;
  bool fast_ = false;
  std::optional<glm::vec2> target_;
  float torque_ = 0, torqueImpulse_ = 0;
  glm::vec2 carried_{0};  // the speed at which code moved it before the last step
};

}  // namespace engine
