#pragma once

#include "engine/motion/Tween.h"
#include "framework/Prelude.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/touches/Tappable.h"

namespace nibbets {

// A decoration of the house, such as a clock, a pan or a picture, that swings or hops and makes a sound when it is tapped. Some
// trinkets also sway a little all the time.
class Trinket : public Component, public Tappable {
 public:
  float swing = 12;  // degrees, after a tap
  float hop = 0;     // units, after a tap
  float sway = 0;    // degrees, all the time
  SoundItem sound;

  Transform* GetTransform() override { return transform; }
  int GetPriority() override { return 90; }  // low: taps go to other things at the same place first

  void onStarted() override;
  void onFrame() override;
  static void describe(Type<Trinket>& type);

 protected:
  void OnTap() override;

 private:
  void Move(float excitement);

  Tween calming;
  glm::vec3 place{0};
  float time = 0;
};

}  // namespace nibbets
