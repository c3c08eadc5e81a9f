#pragma once

#include "engine/navigation/NavObstacle.h"
#include "game/backbone/sounds/SoundObject.h"
#include "game/backbone/touches/Tappable.h"
#include "game/creatures/behaviour/GenericSlot.h"
#include "game/furniture/SlotItem.h"

namespace nibbets {

// A play mat under an arch of toys. A kid plays on it, one turn after the other, and a grown-up may join it: then they play
// the last turn together. The place of a kid and that of its grown-up have the same number.
class BabyGym : public SlotItem, public Tappable {
 public:
  static constexpr float TURN_TIME = 3.5f;  // seconds
  static constexpr int GUARANTEED_TURNS = 6;

  std::vector<GenericSlot> kidSlots, adultSlots;
  Ref<NavObstacle> interactionZoneObstacle;  // makes other creatures walk round the mat while a kid plays
  SoundItem adultPlay01, babyPlay01, babyPlay02, babyPlay03, babyPlay04;
  SoundItem playerTap;
  SoundItem sunSFX, rocketSFX, planetSFX;  // played when the kid hits these toys

  // Bound in content.
  void ActivateInteraction(Ref<GrownAnimal> animal, Slot::Completed onComplete);  // one of the two below, by the creature's age
  void ActivateKidInteraction(Ref<GrownAnimal> kid, Slot::Completed onComplete);
  void ActivateAdultInteraction(Ref<GrownAnimal> adult, Slot::Completed onComplete);

  void Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) override;
  void InterruptAll(bool instant, const std::string& target, Callback callback) override;
  Transform* GetTransform() override { return transform; }
  void onCreated() override;
  void onStarted() override;
  void onFrame() override;
  static void describe(Type<BabyGym>& type);

 protected:
  bool Suits(const Slot& slot, const Animal& animal, const std::string& target) override;
  bool IsFree(const Slot& slot, const Ref<GrownAnimal>& animal, bool checkIntent) const override;
  Way WayInto(const Slot& slot) const override;
  bool InvitesCarried() const override;
  std::vector<Slot*> InvitingPlaces() const override;
  void End(const Stay& stay, bool success) override;
  void OnTap() override;

 private:
  bool IsKidInterracting() const;
  GenericSlot* PartnerOf(const Slot& kidPlace);  // the adult's place beside this kid, taken or not
  void Arrive(const Stay& stay, const Act& play);
  void PlayAlone(const Stay& stay, int turn);
  void PlayTogether(const Stay& stay);
  void JoinIn(const Stay& stay);
  void Show(const std::string& movement, SoundItem& sound);
  void Rest();
  void Ring(const std::string& toy);

  Ref<SoundObject> gymPlaySO, playerTapSO;
};

}  // namespace nibbets
