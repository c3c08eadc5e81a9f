/*
 * Keeps the settings of a body in space and registers it with the current Space3D while it is
 * enabled. The setters report a change to that space, but return early when the value stays the
 * same; the plain fields are written without any report.
 */
#include "engine/physics/Body3D.h"

#include "engine/physics/Space3D.h"
#include "engine/types/Type.h"

namespace engine {

void Body3D::onEnabled() { Space3D::current().addBody(*this); }
void Body3D::onDisabled() { Space3D::current().removeBody(*this); }

void Body3D::setKinematic(bool kinematic) {
  if (kinematic == kinematic_) return;
  kinematic_ = kinematic;
  Space3D::current().bodyIsDifferent(*this);
}

void Body3D::setFreezesRotation(bool freezes) {
  if (freezes == freezesRotation_) return;
  freezesRotation_ = freezes;
  Space3D::current().bodyIsDifferent(*this);
}

void Body3D::describe(Type<Body3D>& type) {
  type.property("kinematic", &Body3D::isKinematic, &Body3D::setKinematic)
      .property("freezesRotation", &Body3D::freezesRotation, &Body3D::setFreezesRotation)
      .field("usesGravity", &Body3D::usesGravity)
      .field("velocity", &Body3D::velocity)
      .field("drag", &Body3D::drag);
}

}  // namespace engine
