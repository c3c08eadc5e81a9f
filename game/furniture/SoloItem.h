#pragma once

#include "game/furniture/SlotItem.h"

namespace nibbets {

// A thing in which one grown-up at a time is busy for a while: the sink, the bath, the toilet. The player can take the
// creature out at any time; any other interruption waits until the creature has jumped out.
class SoloItem : public SlotItem {
 public:
  void Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) override;
  bool CanInterrupt(Ref<GrownAnimal>, bool isDrag) override { return isDrag; }

 protected:
  bool Suits(const Slot& slot, const Animal& animal, const std::string& target) override;
  Way WayInto(const Slot& slot) const override;
  bool InvitesCarried() const override;

  void Leave(const Stay& stay) override;
};

}  // namespace nibbets
