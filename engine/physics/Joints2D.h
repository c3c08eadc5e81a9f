#pragma once

#include "engine/physics/Body2D.h"

namespace engine {

// Ties the body of its object to another body, or to the world. Both anchors are points in the space of their body's
// object; changes hold from the next step on.
class Joint2D : public Component {
 public:
  Ref<Body2D> connectedBody;
  glm::vec2 anchor{0};
  glm::vec2 connectedAnchor{0};
  static void describe(Type<Joint2D>& type);
  void onEnabled() override;
  void onDisabled() override;
};

// Turns about its anchor. Angles are those of the joint's own body relative to the other one, counted from their
// first position.
class HingeJoint2D : public Joint2D {
 public:
  bool hasLimits = false;
  float minimumAngle = 0, maximumAngle = 0;
  static void describe(Type<HingeJoint2D>& type);
};

// Slides along an axis without turning; a motor moves the joint's own body along it.
class SliderJoint2D : public Joint2D {
 public:
  float axis = 0;  // degrees
  bool hasMotor = false;
  float motorSpeed = 0;
  float maximumForce = 10000;
  static void describe(Type<SliderJoint2D>& type);
};

// Keeps the anchors at their first distance, softly or, with a frequency of 0, like a rod.
class SpringJoint2D : public Joint2D {
 public:
  float frequency = 1;  // swings a second
  float damping = 0;    // 1: comes to rest without a swing
  static void describe(Type<SpringJoint2D>& type);
};

}  // namespace engine
