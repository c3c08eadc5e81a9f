#pragma once

#include "engine/draw/Bounds.h"
#include "engine/physics/Contact.h"
#include "engine/physics/PhysicsBody.h"

namespace engine {

class PhysicsSpace;

// The shape with which an object touches others. It belongs to the nearest body on its object or above it; without a
// body it stands still. Its fields and its object's place may change at any time, and the very next query respects
// that.
class Collider : public Component {
 public:
  ~Collider() override;

  // Objects pass through a trigger, and both parties are told about it.
  bool isTrigger() const { return trigger_; }
  void setTrigger(bool trigger);
  float friction() const { return friction_; }
  void setFriction(float friction);
  float bounciness() const { return bounciness_; }
  void setBounciness(float bounciness);

  Ref<PhysicsBody> body() const;
  // World bounds, also while the object is inactive; a single point while the collider itself is disabled.
  Bounds bounds() const;
  virtual bool contains(glm::vec3 point) const = 0;

  void onEnabled() override;
  void onDisabled() override;
  static void describe(Type<Collider>& type);

 protected:
  Collider(float friction) : friction_(friction) {}
  void shapeChanged();
  virtual PhysicsSpace& space() const = 0;
  virtual Bounds extent() const = 0;  // world bounds of the present shape

 private:
  bool trigger_ = false;
  float friction_;
  float bounciness_ = 0;
};

}  // namespace engine
