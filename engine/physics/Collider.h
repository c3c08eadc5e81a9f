#pragma once

#include "engine/draw/Bounds.h"
#include "engine/physics/Contact.h"
#include "engine/physics/PhysicsBody.h"

namespace engine {

class PhysicsSpace;

// The shape with which an object touches others. It belongs to the nearest body on its object or above it; without one
// it stands still. Everything about it may change at any time, and holds for the very next question.
class Collider : public Component {
 public:
  ~Collider() override;

  // Others pass through a trigger, and both hear of it.
  bool isTrigger() const { return trigger_; }
  void setTrigger(bool trigger);
  float friction() const { return friction_; }
  void setFriction(float friction);
  float bounciness() const { return bounciness_; }
  void setBounciness(float bounciness);

  Ref<PhysicsBody> body() const;
  // In the world, also while its object is inactive; none while the collider itself is switched off.
  Bounds bounds() const;
  virtual bool contains(glm::vec3 point) const = 0;

  void onEnabled() override;
  void onDisabled() override;
  static void describe(Type<Collider>& type);

 protected:
  Collider(float friction) : friction_(friction) {}
  void shapeChanged();
  virtual PhysicsSpace& space() const = 0;
  virtual Bounds extent() const = 0;  // of the shape as it is now, in the world

 private:
  bool trigger_ = false;
  float friction_;
  float bounciness_ = 0;
};

}  // namespace engine
