#pragma once

#include "engine/draw/TextRenderer.h"
#include "game/backbone/Timer.h"
#include "game/creatures/behaviour/GenericSlot.h"
#include "game/furniture/SoloItem.h"
#include "game/furniture/machines/QPMSlot.h"
#include "game/furniture/machines/Wheel.h"
#include "game/house/places/CurrencyItem.h"

namespace nibbets {

// A chair that massages one grown-up while another one runs in its wheel. It starts when both are there. At the end, the
// creature in the chair drops a star.
class MassageChair : public SoloItem, public Wheel {
 public:
  static constexpr const char* TIMER_KEY = "Massage_Chair";
  static constexpr const char* ACTIVE_ANIMAL_SAVEDATA_KEY = "Massage_Chair_Active_Animals";

  GenericSlot chairSlot;
  nibbets::QPMSlot machineSlot;
  glm::vec3 chairJumpOutOffset{0}, machineJumpOutOffset{0};  // where creatures get out that the player has dropped in
  Ref<TextRenderer> timerText;
  CurrencyItem givenCurrency{"bolt"};

  // Bound in content.
  void ActivateQPM(Ref<GrownAnimal> animal, Slot::Completed onComplete);
  void ActivateChair(Ref<GrownAnimal> animal, Slot::Completed onComplete);
  bool CanInterrupt(Ref<GrownAnimal>, bool) override { return true; }
  void Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) override;

  void onCreated() override;
  void onStarted() override;
  void onFrame() override;
  static void describe(Type<MassageChair>& type);
  MassageChair() : Wheel({8, "wheel", 7}) {}

 protected:
  Way WayInto(const Slot& slot) const override;
  std::vector<Slot*> InvitingPlaces() const override;
  void TidyUp(const Stay& stay) override;
  void End(const Stay& stay, bool success) override;

 private:
  bool IsChair(const Stay& stay) const { return &stay.Place() == &chairSlot; }
  static bool IsThere(const std::optional<Stay>& stay) { return stay && !stay->IsOver(); }
  int CalculateTimeForNextItem() const;  // seconds

  void Settle(const Stay& stay);
  Routine InterruptOnceLanded(Stay stay);
  void Wait();
  void Begin();
  void FollowTimer();
  void Finish();
  void GiveStar(const Stay& stay);
  void StopCycle();
  void BreakOff();
  void SendAway(const std::optional<Stay>& who);

  std::optional<Stay> sitter, runner;  // from when the creatures are in their places until they get up
  float waitsAlone = 0;                // seconds since a creature has settled without a partner
  std::shared_ptr<Timer> activeTimer;  // null while no massage is going on
};

}  // namespace nibbets
