#pragma once

#include "engine/physics/Joints2D.h"
#include "game/minigames/golf/Interactable.h"

namespace nibbets::Golf {

// A door with two wings that swing apart while its button is held, towards the top of the door. Turned upside down it is a
// trapdoor.
class DoubleDoor : public Interactable {
 public:
  float power = 3000;
  Ref<Body2D> rotatingRigidBodyLeft, rotatingRigidBodyRight;
  Ref<HingeJoint2D> hingeLeft, hingeRight;

  void OnButtonDown() override {
    Interactable::OnButtonDown();
    isPressed = true;
  }
  void OnButtonUp() override {
    Interactable::OnButtonUp();
    isPressed = false;
  }
  void onStarted() override {
    hingeLeft->hasLimits = hingeRight->hasLimits = true;
    Interactable::onStarted();
  }
  void onPhysicsStep() override {
    const float opening = isPressed ? power : -power;
    rotatingRigidBodyLeft->addTorque(opening);
    rotatingRigidBodyRight->addTorque(-opening);
  }
  static void describe(Type<DoubleDoor>& type) {
    using Self = DoubleDoor;
    type.base<Interactable>().field("power", &Self::power).field("rotatingRigidBodyLeft", &Self::rotatingRigidBodyLeft);
    type.field("rotatingRigidBodyRight", &Self::rotatingRigidBodyRight).field("hingeLeft", &Self::hingeLeft).field("hingeRight", &Self::hingeRight);
  }

 private:
  bool isPressed = false;
};

}  // namespace nibbets::Golf
