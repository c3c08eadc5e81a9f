#pragma once

#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/touches/Tappable.h"
#include "game/house/places/ItemBase.h"

namespace nibbets {

// A window with two curtains. The player opens and closes each of them with a tap.
class BathroomWindow : public ItemBase, public Tappable {
 public:
  float minScaleThreshold = 0.2f;  // how wide an open curtain is
  float transitionSpeed = 2;       // widths in a second
  Ref<Renderer> curtainLeft, curtainRight;
  SoundItem openSFX, closeSFX;
  bool isOpenLeft = false, isOpenRight = false;

  bool CanInterrupt(Ref<GrownAnimal>, bool) override { return false; }
  Transform* GetTransform() override { return transform; }

  void onFrame() override;
  static void describe(Type<BathroomWindow>& type);

 protected:
  void OnTap() override;

 private:
  void Draw(const Ref<Renderer>& curtain, bool isOpen) const;
};

}  // namespace nibbets
