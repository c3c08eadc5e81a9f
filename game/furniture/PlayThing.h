#pragma once

#include "game/furniture/SlotItem.h"

namespace nibbets {

// A thing at which creatures are busy with a movement of their own: they play the piano, water the plant, hang from the
// shelf. Whoever is called away in the middle of it is free at once, since nobody would tell of the movement's end.
class PlayThing : public SlotItem {
 public:
  void Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) override;

 protected:
  // Up and down again, without a movement of the thing itself.
  Way WayInto(const Slot& slot) const override;
};

}  // namespace nibbets
