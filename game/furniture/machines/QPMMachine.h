#pragma once

#include "game/backbone/Timer.h"
#include "game/furniture/SlotItem.h"
#include "game/furniture/machines/QPMSlot.h"
#include "game/furniture/machines/iQPM.h"
#include "game/house/places/CurrencyItem.h"

namespace nibbets {

// A machine with a place in which an adult creature runs to drive it, one at a time. A creature that was running when the
// game was closed goes on afterwards.
class QPMMachine : public SlotItem, public iQPM {
 public:
  std::string _machineKey;
  bool machineActive = true;
  CurrencyItem givenCurrency;  // what the machine pays the player, if it pays
  nibbets::QPMSlot QPMSlot;

  // Bound to the first object of interest on the machine.
  virtual void ActivateQPM(Ref<GrownAnimal> animal, nibbets::Slot::Completed onComplete);
  bool CanInterrupt(Ref<GrownAnimal>, bool isDrag) override { return isDrag; }

  const std::string& MachineKey() const override { return _machineKey; }
  void SetAnimalIntoMachine(const std::string& animalKey) override;
  void SetMachineActive(bool value) override { machineActive = value; }

  void onCreated() override;
  void onFrame() override;
  static void describe(Type<QPMMachine>& type);

 protected:
  virtual void InteractQPM(const Stay& stay) = 0;                     // called when the creature is in its place
  virtual void StopWork() = 0;                                        // called when the creature has gone, in whatever way
  virtual bool Remembers(bool /*wasDropped*/) const { return true; }  // whether the creature goes on running after a restart
  // Continues the timer from before the game was closed, or starts a new one of `length` seconds.
  std::shared_ptr<Timer> ContinueTimer(int length) const;
  // Both throw one piece of `givenCurrency` out, to the front and aside: from a point before the machine, or from `from`.
  void SpawnReward(float xOffset) const;
  void DropReward(glm::vec3 from, float xOffset) const;
  bool Suits(const nibbets::Slot& slot, const Animal& animal, const std::string& target) override;
  Way WayInto(const nibbets::Slot& slot) const override;
  bool InvitesCarried() const override;

 private:
  void MissRunner();
};

}  // namespace nibbets
