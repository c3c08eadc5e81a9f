/*
 * Declares a shelf with one place for two uses, chosen by the creature's age, and a reaction to
 * taps. The public fields are registered in `describe`; the private handles keep the running sound
 * and the pending cry, so that `End` can stop them.
 */
#pragma once

#include "engine/motion/Animator.h"
#include "game/backbone/sounds/SoundObject.h"
#include "game/backbone/touches/Tappable.h"
#include "game/creatures/behaviour/GenericSlot.h"
#include "game/creatures/bodies/AttachmentData.h"
#include "game/furniture/PlayThing.h"

namespace nibbets {

// A bookshelf. Kids hang from it and swing, grown-ups dust it.
class Bookshelf : public PlayThing, public Tappable {
 public:
  GenericSlot slot;
  Ref<Animator> animator;
  SoundItem jumpSound, landingSound1, landingSound2;  // of the things on the shelf, which hop after a tap
  SoundItem cleaningSound, swingingSound;
  // One is picked for each cry, and its length sets the wait for the next. If there are none, kids
  // swing in silence.
  std::vector<SoundItem> swingingAnimalSounds;

  // Bound in content.
  void ActivateHanging(Ref<GrownAnimal> animal, Slot::Completed onComplete);
  void ActivateDusting(Ref<GrownAnimal> animal, Slot::Completed onComplete);
  // `describe` registers it under this name, and content relies on that name.
  void AnimationEndEvent();

  Transform* GetTransform() override { return transform; }
  void onCreated() override;
  static void describe(Type<Bookshelf>& type);

 protected:
  bool Suits(const Slot& slot, const Animal& animal, const std::string& target) override;
  Way WayInto(const Slot& slot) const override;
  bool InvitesCarried() const override;
  bool Invites(const Slot& slot) const override { return slot.IsEmpty(); }
  void End(const Stay& stay, bool success) override;
  void OnTap() override;

 private:
  void Activate(const char* use, Ref<GrownAnimal> animal, Slot::Completed onComplete, const Act& act);
  void Hang(const Stay& stay);
  void Dust(const Stay& stay);
  // `swings` counts the cries still to come; 0 ends the chain.
  void SingWhileSwinging(const Stay& stay, int swings);

  Ref<SoundObject> soundObject;
  RoutineHandle swingSoundCoroutine;
};

}  // namespace nibbets
