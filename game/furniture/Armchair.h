#pragma once

#include "engine/motion/Animator.h"
#include "game/backbone/SoundItem.h"
#include "game/backbone/Tappable.h"
#include "game/creatures/GenericSlot.h"
#include "game/creatures/SleepSlot.h"
#include "game/furniture/SlotItem.h"

namespace nibbets {

// A rocking chair. Whoever sleeps in it rocks along; while a kid sleeps there, a grown-up comes and rocks it.
class Armchair : public SlotItem, public Tappable {
 public:
  std::vector<SleepSlot> sleepSlots;
  std::vector<GenericSlot> swingSlots;
  Ref<Animator> animator;
  Ref<Transform> armchairBodyTransform;  // the part that rocks
  SoundItem swingSound;

  // Bound in content.
  void ActivateSleep(Ref<GrownAnimal> animal, Slot::Completed onComplete);
  void ActivateSwing(Ref<GrownAnimal> animal, Slot::Completed onComplete);
  void PlaySwingAnimation();  // in each to and fro of the chair

  void Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) override;
  void InterruptAll(bool, const std::string&, Callback callback) override;
  Transform* GetTransform() override { return transform; }
  int GetPriority() override { return 51; }
  void onCreated() override;
  void onFrame() override;
  static void describe(Type<Armchair>& type);

 protected:
  bool Suits(const Slot& slot, GrownAnimal& animal, const std::string& target) override;
  Way WayInto(const Slot& slot) const override;
  void Leave(const Stay& stay) override;
  void OnTap() override;

 private:
  void SleepInside(const Stay& stay);
  void StandUp(GrownAnimal& animal);  // upright, and no longer a part of the chair
  bool KidSleeps() const;
  void StopSwinging(bool success);

  std::optional<Stay> swinging;
};

}  // namespace nibbets
