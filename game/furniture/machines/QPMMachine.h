#pragma once

#include "game/backbone/Timer.h"
#include "game/furniture/SlotItem.h"
#include "game/furniture/machines/QPMSlot.h"
#include "game/furniture/machines/iQPM.h"
#include "game/house/places/CurrencyItem.h"

namespace nibbets {

// A machine with a place in which an adult creature runs to drive it. It takes one at a time, and takes back those who
// ran in it before the player left.
class QPMMachine : public SlotItem, public iQPM {
 public:
  std::string _machineKey;
  bool machineActive = true;
  CurrencyItem givenCurrency;  // of those that pay for the work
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
  virtual void InteractQPM(const Stay& stay) = 0;                     // it has arrived, and runs
  virtual void StopWork() = 0;                                        // it has gone, maybe without a word
  virtual bool Remembers(bool /*wasDropped*/) const { return true; }  // it goes on running after a restart
  // The round that was begun before the game was closed, or a new one.
  std::shared_ptr<Timer> ContinueTimer(int length) const;
  // Its wages, thrown out to the front and aside: from before it, or from anywhere.
  void SpawnReward(float xOffset) const;
  void DropReward(glm::vec3 from, float xOffset) const;
  bool Suits(const nibbets::Slot& slot, const Animal& animal, const std::string& target) override;
  Way WayInto(const nibbets::Slot& slot) const override;
  bool InvitesCarried() const override;

 private:
  void MissRunner();
};

}  // namespace nibbets
