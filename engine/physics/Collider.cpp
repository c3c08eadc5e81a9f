/*
 * Connects a collider with the physics space that its subclass names through space(): enabling
 * adds it there, disabling removes it, and a changed setting is reported by shapeChanged().
 */
#include "engine/physics/Collider.h"

#include "engine/physics/PhysicsSpace.h"
#include "engine/types/Type.h"

namespace engine {

Collider::~Collider() = default;

void Collider::onEnabled() { space().add(*this); }
void Collider::onDisabled() { space().remove(*this); }

void Collider::shapeChanged() { space().shapeChanged(*this); }

void Collider::setTrigger(bool trigger) {
  // An equal value ends here, so that code may write the same setting in every frame without a
  // report to the space.
  if (trigger == trigger_) return;
  trigger_ = trigger;
  shapeChanged();
}

void Collider::setFriction(float friction) {
  if (friction == friction_) return;
  friction_ = friction;
  shapeChanged();
}

void Collider::setBounciness(float bounciness) {
  if (bounciness == bounciness_) return;
  bounciness_ = bounciness;
  shapeChanged();
}

Ref<PhysicsBody> Collider::body() const { return object->getInParents<PhysicsBody>(); }

// A disabled collider gives its position as both corners, without asking extent() for its shape.
Bounds Collider::bounds() const {
  if (isEnabled()) return extent();
  return {transform->position(), transform->position()};
}

void Collider::describe(Type<Collider>& type) {
  type.property("trigger", &Collider::isTrigger, &Collider::setTrigger)
      .property("friction", &Collider::friction, &Collider::setFriction)
      .property("bounciness", &Collider::bounciness, &Collider::setBounciness);
}

}  // namespace engine
