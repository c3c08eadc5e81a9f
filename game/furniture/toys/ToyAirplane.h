#pragma once

#include <set>

#include "engine/motion/Animator.h"
#include "game/backbone/sounds/SoundObject.h"
#include "game/creatures/behaviour/GenericSlot.h"
#include "game/furniture/SlotItem.h"

namespace nibbets {

// A toy airplane that flies with the kids on it. When one of them gets off, all do.
class ToyAirplane : public SlotItem {
 public:
  std::vector<GenericSlot> rideSlots;
  Ref<Animator> animator;
  Ref<Transform> planeBodyTransform;  // the part that flies; the kids on it become its children
  SoundItem flightSound;

  void ActivateAirplane(Ref<GrownAnimal> animal, Slot::Completed onComplete);  // bound in content

  void Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) override;
  void onCreated() override;
  void onFrame() override;
  static void describe(Type<ToyAirplane>& type);

 protected:
  bool Suits(const Slot& slot, const Animal& animal, const std::string& target) override;
  glm::vec3 PointOf(const Slot& slot) const override { return planeBodyTransform->position() + slot.positionOffset; }  // of the seat, also in the air
  Way WayInto(const Slot& slot) const override;
  bool InvitesCarried() const override;
  void TidyUp(const Stay& stay) override;
  void Leave(const Stay& stay) override;
  void End(const Stay& stay, bool success) override;

 private:
  bool IsFlying(const Slot& seat) const { return seat.activeAnimal && inTheAir.contains(&seat); }
  bool IsBoarded(const Slot& seat) const { return seat.activeAnimal && boarding.contains(&seat); }
  void Fly(const Stay& stay);
  void LandAll();

  // Seats of flying kids. The kid's parent object cannot tell, because it changes as soon as the player picks the kid up.
  std::set<const Slot*> inTheAir;
  std::set<const Slot*> boarding;  // seats into which a kid is getting
  Ref<SoundObject> flightSoundObject;
};

}  // namespace nibbets
