/*
 * Keeps the settings of a body in the plane and tells the current Space2D about them. Enabling
 * adds the body to the space and disabling removes it; each setter stores its value and then calls
 * `changed`, even if the value is the same. Velocity, drag and gravity scale are plain fields,
 * whose changes are not reported.
 */
#include "engine/physics/Body2D.h"

#include "engine/physics/Space2D.h"
#include "engine/types/Type.h"

namespace engine {

void Body2D::onEnabled() { Space2D::current().addBody(*this); }
void Body2D::onDisabled() { Space2D::current().removeBody(*this); }
void Body2D::changed() { Space2D::current().bodyIsDifferent(*this); }

void Body2D::setKind(BodyKind kind) {
  kind_ = kind;
  changed();
}

void Body2D::setSimulated(bool simulated) {
  simulated_ = simulated;
  changed();
}

void Body2D::setMass(float mass) {
  mass_ = mass;
  changed();
}

void Body2D::setFreezesRotation(bool freezes) {
  freezesRotation_ = freezes;
  changed();
}

void Body2D::setFast(bool fast) {
  fast_ = fast;
  changed();
}

// Calls add up, and impulses are summed apart from continuous torque.
void Body2D::addTorque(float torque, TorqueKind kind) {
  if (kind == TorqueKind::Impulse)
    torqueImpulse_ += torque;
  else
    torque_ += torque;
}

void Body2D::describe(Type<Body2D>& type) {
  // Properties name their setters, so that a write through them reaches `changed`.
  type.property("kind", &Body2D::kind, &Body2D::setKind)
      .property("simulated", &Body2D::simulatedFlag, &Body2D::setSimulated)
      .property("mass", &Body2D::mass, &Body2D::setMass)
      .property("freezesRotation", &Body2D::freezesRotation, &Body2D::setFreezesRotation)
      .property("fast", &Body2D::isFast, &Body2D::setFast)
      .field("velocity", &Body2D::velocity)
      .field("angularVelocity", &Body2D::angularVelocity)
      .field("drag", &Body2D::drag)
      .field("angularDrag", &Body2D::angularDrag)
      .field("gravityScale", &Body2D::gravityScale);
}

}  // namespace engine
