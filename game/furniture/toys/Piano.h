#pragma once

#include "game/backbone/sounds/SoundObject.h"
#include "game/creatures/behaviour/GenericSlot.h"
#include "game/furniture/PlayThing.h"

namespace nibbets {

// A piano. A grown-up hops onto the seat and plays a tune.
class Piano : public PlayThing {
 public:
  GenericSlot slot;
  SoundItem pianoSoundtrack;

  void ActivatePiano(Ref<GrownAnimal> animal, Slot::Completed onComplete);  // bound in content

  std::pair<float, float> GetSlotPositionOffset(Ref<GrownAnimal>, const std::string&) override { return {slot.positionOffset.x, 0}; }
  void onCreated() override;
  static void describe(Type<Piano>& type);

 protected:
  bool Suits(const Slot& slot, const Animal& animal, const std::string& target) override;
  bool InvitesCarried() const override;
  void End(const Stay& stay, bool success) override;

 private:
  void Play(const Stay& stay);
  void StopMusic();
  Ref<SoundObject> activeSoundtrack;
};

}  // namespace nibbets
