#pragma once

#include <set>

#include "engine/motion/Animator.h"
#include "game/creatures/behaviour/GenericSlot.h"
#include "game/creatures/behaviour/SleepSlot.h"
#include "game/furniture/PlayThing.h"

namespace nibbets {

// A bench with a lid. Creatures nap on it, and play hide-and-seek in and behind it. Places with the same number share a spot.
class BenchHall : public PlayThing {
 public:
  static constexpr float TIME_HIDE_BASE = 4;  // seconds, a little different each time

  std::vector<SleepSlot> sleepSlots;
  std::vector<GenericSlot> hideInsideSlots, hideBehindSlots;
  Ref<Animator> animator;

  // Bound in content.
  void ActivateSleep(Ref<GrownAnimal> animal, Slot::Completed onComplete);
  void ActivateHideInside(Ref<GrownAnimal> animal, Slot::Completed onComplete);
  void ActivateHideBehind(Ref<GrownAnimal> animal, Slot::Completed onComplete);

  bool CanInterrupt(Ref<GrownAnimal>, bool isDrag) override { return isDrag; }
  std::pair<float, float> GetSlotPositionOffset(Ref<GrownAnimal> animal, const std::string& target) override;
  void onCreated() override;
  static void describe(Type<BenchHall>& type);

 protected:
  bool IsFree(const Slot& slot, const Ref<GrownAnimal>& animal, bool checkIntent) const override;
  bool InvitesCarried() const override;
  void Leave(const Stay& stay) override;
  void End(const Stay& stay, bool success) override;

 private:
  void HoldLid(const Slot& place, bool open);
  void LiftLid(const Stay& stay);
  void Hide(const Stay& stay, const char* movement);

  std::set<const Slot*> holdingLid;  // places whose creature is climbing in or out
};

}  // namespace nibbets
