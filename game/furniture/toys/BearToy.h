#pragma once

#include "game/creatures/behaviour/GenericSlot.h"
#include "game/creatures/behaviour/SleepSlot.h"
#include "game/furniture/PlayThing.h"

namespace nibbets {

// A large cuddly bear. Kids sleep against its belly, and grown-ups come by, poke it and tell it what happened today.
class BearToy : public PlayThing {
 public:
  std::vector<SleepSlot> sleepSlots;
  std::vector<GenericSlot> pokeSlots;
  float sleepMultiplier = 1;  // sleep lasts this many times as long as usual

  // Bound in content.
  void ActivateSleep(Ref<GrownAnimal> animal, Slot::Completed onComplete);
  void ActivatePoke(Ref<GrownAnimal> animal, Slot::Completed onComplete);

  void onCreated() override;
  static void describe(Type<BearToy>& type);

 protected:
  bool Suits(const Slot& slot, const Animal& animal, const std::string& target) override;
  Way WayInto(const Slot& slot) const override;
  bool InvitesCarried() const override;
  bool Invites(const Slot& slot) const override { return slot.IsEmpty(); }

 private:
  void Poke(const Stay& stay, int turn);
};

}  // namespace nibbets
