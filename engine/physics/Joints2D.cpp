/*
 * Adds a joint to the current Space2D while it is enabled and takes it out when it is disabled.
 * The rest makes the settings known to the type system, where each kind of joint names Joint2D as
 * its base and adds its own fields. These are plain fields without setters, so writing one sends
 * no notice to the space from here.
 */
#include "engine/physics/Joints2D.h"

#include "engine/physics/Space2D.h"
#include "engine/types/Type.h"

namespace engine {

void Joint2D::onEnabled() { Space2D::current().addJoint(*this); }
void Joint2D::onDisabled() { Space2D::current().removeJoint(*this); }

void Joint2D::describe(Type<Joint2D>& type) {
  type.field("connectedBody", &Joint2D::connectedBody).field("anchor", &Joint2D::anchor).field("connectedAnchor", &Joint2D::connectedAnchor);
}

void HingeJoint2D::describe(Type<HingeJoint2D>& type) {
  type.base<Joint2D>().field("hasLimits", &HingeJoint2D::hasLimits);
  type.field("minimumAngle", &HingeJoint2D::minimumAngle).field("maximumAngle", &HingeJoint2D::maximumAngle);
}

void SliderJoint2D::describe(Type<SliderJoint2D>& type) {
  type.base<Joint2D>().field("axis", &SliderJoint2D::axis).field("hasMotor", &SliderJoint2D::hasMotor);
  type.field("motorSpeed", &SliderJoint2D::motorSpeed).field("maximumForce", &SliderJoint2D::maximumForce);
}

void SpringJoint2D::describe(Type<SpringJoint2D>& type) {
  type.base<Joint2D>().field("frequency", &SpringJoint2D::frequency).field("damping", &SpringJoint2D::damping);
}

}  // namespace engine
