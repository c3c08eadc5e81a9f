#pragma once

#include "game/furniture/SlotItem.h"

namespace nibbets {

// A thing at which creatures are busy with a movement of their own: they play the piano, water the plant, hang from the
// shelf. A creature that is called away meanwhile is free at once, because an interrupted movement does not report its end.
class PlayThing : public SlotItem {
 public:
  void Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) override;

 protected:
  // The thing itself does not move.
  Way WayInto(const Slot& slot) const override;
};

}  // namespace nibbets
