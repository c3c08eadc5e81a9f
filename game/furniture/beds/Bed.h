#pragma once

#include "engine/motion/Animator.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/touches/Tappable.h"
#include "game/creatures/behaviour/JumpSlot.h"
#include "game/creatures/behaviour/SleepSlot.h"
#include "game/furniture/SlotItem.h"

namespace nibbets {

// A bed in which kids and adults sleep, and on which adults also bounce. The sleeping place and the jumping place of the same
// number are one spot, in which there is room for one creature.
class Bed : public SlotItem, public Tappable {
 public:
  enum class ClickAnimationType { ITEM_BOUNCE = 0, PILLOW_BOUNCES = 1 };

  std::vector<SleepSlot> sleepSlots;
  std::vector<JumpSlot> jumpSlots;
  Ref<Animator> animator;
  ClickAnimationType clickAnimType = ClickAnimationType::ITEM_BOUNCE;
  int pillowCount = 0;                // a tap makes one of the pillows jump
  SoundItem jumpSound, landingSound;  // of the pillows

  // Bound in content.
  void ActivateSleep(Ref<GrownAnimal> animal, Slot::Completed onComplete);
  void ActivateJump(Ref<GrownAnimal> animal, Slot::Completed onComplete);
  void BounceStartEvent();
  void BounceLandingEvent();

  bool CheckAvailability(Ref<GrownAnimal> animal, const std::string& target, bool checkIntent) override;
  void DeclareIntent(Ref<GrownAnimal> animal, const std::string& target) override;
  std::pair<float, float> GetSlotPositionOffset(Ref<GrownAnimal> animal, const std::string& target) override;
  Transform* GetTransform() override { return transform; }

  void onCreated() override;
  static void describe(Type<Bed>& type);

 protected:
  bool Suits(const Slot& slot, const Animal& animal, const std::string& target) override;
  bool IsFree(const Slot& slot, const Ref<GrownAnimal>& animal, bool checkIntent) const override;
  bool Invites(const Slot& slot) const override;
  void OnTap() override;

 private:
  SleepSlot* FirstSpot(const Ref<GrownAnimal>& animal);  // free and not reserved for another creature; does not ask `Suits`
  void BounceOnIt(const Stay& stay, int times);
};

}  // namespace nibbets
