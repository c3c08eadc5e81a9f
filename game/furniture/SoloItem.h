#pragma once

#include "game/furniture/SlotItem.h"

namespace nibbets {

// A thing in which one grown-up at a time is busy for a while: the sink, the bath, the toilet. The player can take it out
// whenever he likes. Anybody else who calls it away waits until it has jumped out, as it does when it is done.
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
