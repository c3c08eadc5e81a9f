#pragma once

#include "engine/motion/Animator.h"
#include "game/backbone/touches/Tappable.h"
#include "game/creatures/behaviour/GenericSlot.h"
#include "game/creatures/behaviour/SleepSlot.h"
#include "game/furniture/SlotItem.h"

namespace nibbets {

// A thing that moves together with the creatures that sleep in it: a rocking chair, a stroller. While a kid sleeps there, a
// grown-up comes, stands beside it and keeps it moving.
class Cradle : public SlotItem, public Tappable {
 public:
  std::vector<SleepSlot> sleepSlots;
  std::vector<GenericSlot> swingSlots;
  Ref<Animator> animator;

  // Bound in content.
  void ActivateSleep(Ref<GrownAnimal> animal, Slot::Completed onComplete);
  void ActivateSwing(Ref<GrownAnimal> animal, Slot::Completed onComplete);

  void Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) override;
  Transform* GetTransform() override { return transform; }
  int GetPriority() override { return 51; }
  void onCreated() override;
  static void describe(Type<Cradle>& type);

 protected:
  virtual Ref<Transform> MovingPart() const = 0;  // sleeping creatures become its children
  virtual Slot* PlaceToSleep(const Ref<GrownAnimal>& animal) = 0;
  virtual void StartMoving() = 0;
  virtual void StopMoving() = 0;
  virtual bool CountsWhenCutShort() const { return false; }  // whether an interrupted grown-up has succeeded

  bool KidSleeps() const;
  Ref<Animal> Swinger() const;  // the grown-up that keeps the thing moving, if any
  void StopSwinging(bool success);

  bool Suits(const Slot& slot, const Animal& animal, const std::string& target) override;
  Way WayInto(const Slot& slot) const override;
  void Leave(const Stay& stay) override;

 private:
  void SleepInside(const Stay& stay);
  void StandUp(GrownAnimal& animal);  // takes the creature off the moving part, upright

  std::optional<Stay> swinging;
};

}  // namespace nibbets
