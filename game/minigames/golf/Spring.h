#pragma once

#include "engine/motion/Animator.h"
#include "engine/physics/Collider2D.h"
#include "engine/physics/Joints2D.h"
#include "game/minigames/golf/Interactable.h"

namespace nibbets::Golf {

// A platform on a coil. Its button pulls it down, and when the button is let go it throws up whatever lies on it. Small children tap
// buttons very briefly; a pull therefore lasts at least a moment, however short the tap.
class Spring : public Interactable {
 public:
  float power = 10, powerR = 10;  // swings a second of the free coil, and of the one that is pulled down
  float offset = 2;               // how much of its length the coil keeps, beside the platforms
  Ref<BoxCollider2D> topPlatform, basePlatform;
  Ref<Animator> animator;  // "Blend": 0 at its full length, 1 pressed together
  Ref<SpringJoint2D> springJoint;
  Ref<SliderJoint2D> sliderJoint;

  void OnButtonDown() override;
  void OnButtonUp() override;
  void onCreated() override;
  void onStarted() override;
  void onFrame() override;
  static void describe(Type<Spring>& type);

 private:
  float Length() const;    // of the coil beyond what it keeps; may be negative
  float Distance() const;  // between its ends
  void RunMotor(float speed);
  void Pull();
  void Hold();  // where it cannot be pulled down any further
  void LetGo();

  float maxLength = 0, moveLimit = 0;
  float pulledFor = 0;  // seconds
  bool isButtonDown = false, isSpringMoving = false, reachedEnd = false;
  Ref<SoundObject> currentSound;
};

}  // namespace nibbets::Golf
