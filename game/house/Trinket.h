#pragma once

#include "engine/motion/Tween.h"
#include "framework/Prelude.h"
#include "game/backbone/IClickable.h"
#include "game/backbone/SoundItem.h"
#include "game/backbone/TapOrScroll.h"

namespace nibbets {

// A clock, a pan, a picture on the wall: nothing that anybody needs, but when it is tapped it swings or hops and makes
// its sound. Some sway a little all the time.
class Trinket : public Component, public IClickable {
 public:
  float swing = 12;  // degrees, after a tap
  float hop = 0;     // units, after a tap
  float sway = 0;    // degrees, all the time
  float maxDrag = 50;
  SoundItem sound;

  void OnClickStart(glm::vec3 touchPos) override { finger.Begin(touchPos); }
  void OnClickContinue(glm::vec3 touchPos) override { finger.Continue(touchPos, maxDrag); }
  void OnClickEnd(glm::vec3 touchPos) override;
  void OnClickCanceled(glm::vec3) override {}
  Transform* GetTransform() override { return transform; }
  int GetPriority() override { return 90; }  // whatever stands before it comes first

  void onStarted() override;
  void onFrame() override;
  static void describe(Type<Trinket>& type);

 private:
  void Move(float excitement);

  TapOrScroll finger;
  Tween calming;
  glm::vec3 place{0};
  float time = 0;
};

}  // namespace nibbets
