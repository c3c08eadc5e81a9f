#pragma once

#include "engine/physics/Joints2D.h"
#include "game/minigames/golf/Interactable.h"

namespace nibbets::Golf {

// Two wings that swing apart while their button is held, towards the door's own top. A trapdoor is one that lies on its head.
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
