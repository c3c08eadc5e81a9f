#pragma once

#include "game/backbone/sounds/SoundItem.h"
#include "game/furniture/beds/Cradle.h"

namespace nibbets {

// A pram. Kids sleep in its basket, and a grown-up at its handle rolls it to and fro a few times. A tap rolls it once.
class Stroller : public Cradle {
 public:
  static constexpr const char* ANIMATION_LOOP_PARAM = "MovementLoops";  // how often the stroller still has to roll to and fro

  Ref<Transform> parentingTransform;  // the basket
  SoundItem rollSound;

  void PlaySwingAnimation();       // the grown-up pushes once
  void OnAnimationLoopComplete();  // bound in content: called at the end of each roll

  static void describe(Type<Stroller>& type);

 protected:
  Ref<Transform> MovingPart() const override { return parentingTransform; }
  Slot* PlaceToSleep(const Ref<GrownAnimal>& animal) override { return FirstPlace(animal, kSleep, false); }
  glm::vec3 PointOf(const Slot& slot) const override { return parentingTransform->position() + slot.positionOffset; }
  bool InvitesCarried() const override;
  void StartMoving() override;
  void StopMoving() override;
  void OnTap() override;

 private:
  void Roll(int times);
};

}  // namespace nibbets
