#pragma once

#include "engine/motion/Animator.h"
#include "engine/physics/Collider2D.h"
#include "engine/physics/Joints2D.h"
#include "game/minigames/golf/Interactable.h"

namespace nibbets::Golf {

// A platform on a coil. Its button pulls the platform down; when the button is released, the platform throws up the ball on it.
// Small children tap buttons very briefly, so a pull lasts at least `kShortestPull` seconds.
class Spring : public Interactable {
 public:
  float power = 10, powerR = 10;  // frequencies of the coil in swings a second, when free and while it is pulled down
  float offset = 2;               // length of the fully compressed coil, without the platforms
  Ref<BoxCollider2D> topPlatform, basePlatform;
  Ref<Animator> animator;  // its number "Blend" is 0 at full length and 1 when the coil is fully compressed
  Ref<SpringJoint2D> springJoint;
  Ref<SliderJoint2D> sliderJoint;

  void OnButtonDown() override;
  void OnButtonUp() override;
  void onCreated() override;
  void onStarted() override;
  void onFrame() override;
  static void describe(Type<Spring>& type);

 private:
  float Length() const;    // length of the coil beyond `offset`; may be negative
  float Distance() const;  // between the ends of the coil
  void RunMotor(float speed);
  void Pull();
  void Hold();  // stops the motor when the platform cannot be pulled down any further
  void LetGo();

  float maxLength = 0, moveLimit = 0;
  float pulledFor = 0;  // seconds
  bool isButtonDown = false, isSpringMoving = false, reachedEnd = false;
  Ref<SoundObject> currentSound;
};

}  // namespace nibbets::Golf
