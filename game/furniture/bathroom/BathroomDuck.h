#pragma once

#include "engine/motion/Animator.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/touches/Tappable.h"
#include "game/furniture/bathroom/BathToy.h"

namespace nibbets {

// A rubber duck. Tapped while somebody bathes, it hops in too, and goes home by itself afterwards. Anywhere else it squeaks.
class BathroomDuck : public BathToy, public Tappable {
 public:
  Ref<Animator> animator;
  SoundItem clickSFX, bathLandingSFX;

  void AnimationEndEvent();  // called at the end of the squeeze
  bool IsInBath() const { return inBath; }
  int GetPriority() override { return 49; }
  Transform* GetTransform() override { return transform; }

  void onFrame() override;
  static void describe(Type<BathroomDuck>& type);

 protected:
  void OnTap() override;

 private:
  void HopIn();
  void HopHome();
  void Show(const char* what, bool on) const;
  bool inBath = false;  // or on its way there
};

}  // namespace nibbets
