#pragma once

#include "engine/physics/Joints2D.h"
#include "game/minigames/golf/Interactable.h"

namespace nibbets::Golf {

// A door with two wings that swing apart while its button is held, towards the top of the door. Turned upside down it is a
// trapdoor. Small children tap buttons very briefly, so the door opens for at least `kShortestOpening` seconds; after a shorter time the
// ball would still lie on the wings.
class DoubleDoor : public Interactable {
 public:
  float power = 3000;
  Ref<Body2D> rotatingRigidBodyLeft, rotatingRigidBodyRight;
  Ref<HingeJoint2D> hingeLeft, hingeRight;

  void OnButtonDown() override {
    Interactable::OnButtonDown();
    isPressed = true;
    openFor = 0;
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
    openFor += Time::kPhysicsStep;
    const bool isOpening = isPressed || openFor < kShortestOpening;
    const float opening = isOpening ? power : -power;
    rotatingRigidBodyLeft->addTorque(opening);
    rotatingRigidBodyRight->addTorque(-opening);
  }
  static void describe(Type<DoubleDoor>& type) {
    using Self = DoubleDoor;
    type.base<Interactable>().field("power", &Self::power).field("rotatingRigidBodyLeft", &Self::rotatingRigidBodyLeft);
    type.field("rotatingRigidBodyRight", &Self::rotatingRigidBodyRight).field("hingeLeft", &Self::hingeLeft).field("hingeRight", &Self::hingeRight);
  }

 private:
  static constexpr float kShortestOpening = 0.2f;

  bool isPressed = false;
  float openFor = kShortestOpening;  // seconds since the button was pressed
};

}  // namespace nibbets::Golf
