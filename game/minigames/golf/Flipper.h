#pragma once

#include "engine/physics/Joints2D.h"
#include "game/minigames/golf/Interactable.h"

namespace nibbets::Golf {

enum class FlipperSide { Right = 0, Left = 1 };

// An arm that hits the ball. It swings up while its button is held and falls back when the button is released. A right flipper
// turns about its right end.
class Flipper : public Interactable {
 public:
  FlipperSide side = FlipperSide::Right;
  Ref<Body2D> rotatingRigidBody;
  Ref<HingeJoint2D> hinge;
  float power = 5;

  void OnButtonDown() override {
    Interactable::OnButtonDown();
    Press(true);
  }
  void OnButtonUp() override {
    Interactable::OnButtonUp();
    Press(false);
  }
  void onStarted() override {
    hinge->hasLimits = true;
    Interactable::onStarted();
  }
  void onPhysicsStep() override { rotatingRigidBody->addTorque(Torque()); }
  static void describe(Type<Flipper>& type) {
    type.base<Interactable>().field("side", &Flipper::side).field("power", &Flipper::power);
    type.field("rotatingRigidBody", &Flipper::rotatingRigidBody).field("hinge", &Flipper::hinge);
  }

 private:
  void Press(bool press) {
    isPressed = press;
    rotatingRigidBody->addTorque(Torque(), TorqueKind::Impulse);
  }
  float Torque() const { return (side == FlipperSide::Right) == isPressed ? -power : power; }  // positive values turn counterclockwise

  bool isPressed = false;
};

}  // namespace nibbets::Golf
