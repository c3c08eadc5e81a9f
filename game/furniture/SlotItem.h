#pragma once

#include <map>

#include "game/furniture/Stay.h"
#include "game/house/places/ItemBase.h"

namespace nibbets {

class SlotHint;

// A thing with places in which creatures sit, lie or play. It chooses the place, lets the creature jump or drop in, and lets
// it go again, also after an interruption. A kind of furniture only adds what the creature does in its place.
//
// A kind of furniture offers its places when it is created, each list under the name of the method that content binds:
//
//   void Bed::onCreated() { SlotItem::onCreated(); Offer("ActivateSleep", sleepSlots); }
//   void Bed::ActivateSleep(Ref<GrownAnimal> animal, Slot::Completed onComplete) {
//     Receive(NearestPlace(animal, "ActivateSleep"), animal, std::move(onComplete), [this](const Stay& stay) {
//       Enter(stay, [this](const Stay& there) { Sleep(there); });
//     });
//   }
class SlotItem : public ItemBase {
 public:
  Ref<Transform> hintTransform;  // where hints on free places hang, if not on the thing itself

  bool CheckAvailability(Ref<GrownAnimal> animal, const std::string& target, bool checkIntent) override;
  void DeclareIntent(Ref<GrownAnimal> animal, const std::string& target) override;
  void RemoveIntent(Ref<GrownAnimal> animal) override;
  void Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) override;
  void InterruptAll(bool instant, const std::string& target, Callback callback) override;

  void onFrame() override;
  static void describe(Type<SlotItem>& type);

 protected:
  // Uses that several kinds of furniture offer, named as the methods that content binds.
  static constexpr const char* kSleep = "ActivateSleep";
  static constexpr const char* kRun = "ActivateQPM";

  using Act = std::function<void(const Stay&)>;

  // How creatures get into a place and out of it.
  struct Way {
    glm::vec3 point{0};    // where the creature stays
    float dropSpeed = 50;  // of a creature that the player lets go above the place
    // Where a creature gets out that the player has dropped in: so far in front of the thing, and so far to its left.
    float stepOut = 2.5f, stepAside = 0;
    bool movesThing = true;   // the thing plays `Slot::animationName` while a creature is there
    bool hangsThere = false;  // the creature hangs in the air: it plays no landing and no take-off
    std::string jumpInSound = "N2-pet-jump-from floor", landInSound = "N2-pet-land-on-floor";
    std::string jumpOutSound = "N2-pet-jump-from-sofa", landOutSound = "N2-pet-land-on-floor";
  };

  // ---- What a kind of furniture says about itself
  void Offer(const std::string& target, Slot& slot) { uses.push_back({target, {&slot}}); }
  // Numbers the slots and keeps pointers to them: call it once, when the list is complete.
  template <class S>
  void Offer(const std::string& target, std::vector<S>& slots);
  bool IsFor(const Slot& slot, const std::string& target) const;                                  // whether the slot was offered for this use
  virtual bool Suits(const Slot&, const Animal&, const std::string& /*target*/) { return true; }  // whether the place is for such a creature
  // Whether the slot is empty and, with `checkIntent`, not reserved for another creature.
  virtual bool IsFree(const Slot& slot, const Ref<GrownAnimal>& animal, bool checkIntent) const { return IsOpen(slot, animal, checkIntent); }
  virtual glm::vec3 PointOf(const Slot& slot) const;  // where a creature in the slot stays, unless `WayInto` differs
  virtual Way WayInto(const Slot& slot) const;
  glm::vec3 Outside(const Way& way) const;  // the point on the floor where `way` leads out

  // ---- Places
  const std::vector<Slot*>& PlacesFor(const std::string& target) const;                           // empty if the thing does not offer `target`
  Slot* FirstPlace(const Ref<GrownAnimal>& animal, const std::string& target, bool checkIntent);  // the first that is free and suits the creature
  Slot* NearestPlace(const Ref<GrownAnimal>& animal, const std::string& target);                  // or the promised one; ignores reservations
  Slot* PlaceOf(const Ref<GrownAnimal>& animal) const;                                            // where the creature is now, or null
  static bool IsOpen(const Slot& slot, const Ref<GrownAnimal>& animal, bool checkIntent);

  // ---- A stay, step by step
  void Receive(Slot* slot, Ref<GrownAnimal> animal, Slot::Completed onComplete, const Act& begin);  // refuses the creature if `slot` is null
  void Refuse(Ref<GrownAnimal> animal);
  void Enter(const Stay& stay, Act act);  // the creature jumps in, drops in, or acts where it stands
  void JumpIn(const Stay& stay, Act act);
  void DropIn(const Stay& stay, Act act);
  void Sleep(const Stay& stay, float share = 1);  // for this share of the usual time; then the creature leaves
  void Bounce(const Stay& stay, int times, float delay, const Callback& up = {}, const Callback& down = {});  // then the creature leaves
  void Finish(const Stay& stay, bool success);  // leaves; after an instant interruption, ends at once
  virtual void Leave(const Stay& stay);
  void JumpOut(const Stay& stay, std::function<void(bool success)> end);  // to where the creature came from
  virtual void End(const Stay& stay, bool success);
  // Ends the stay of a creature that plays a movement, because an interrupted movement does not report its end. If not
  // `instant`, the creature jumps out first.
  void CallAway(Slot& slot, bool instant, Callback callback);
  virtual void TidyUp(const Stay&) {}  // called before the creature jumps out

  // ---- What the thing itself shows, on the place's own track of its skeleton
  int TrackOf(const Slot& slot) const;
  void MoveThing(const Slot& slot);
  void CalmThing(const Slot& slot);

  // ---- Hints on free places while the player carries a creature; by default on the places of the first use
  virtual bool InvitesCarried() const;
  virtual std::vector<Slot*> InvitingPlaces() const;
  virtual bool Invites(const Slot& slot) const { return slot.dropIn && IsFree(slot, {}, false); }

 private:
  void Arrive(const Stay& stay, bool success, const Act& act);
  void UpdateHints();
  Ref<SlotHint> ShowHint(const Slot& place);
  bool TakeIn(GrownAnimal& carried, const Slot& place);  // false if the creature cannot have the place
  struct Use {
    std::string target;
    std::vector<Slot*> places;
  };
  template <class Call>
  void EachPlace(Call call) const {
    for (auto& use : uses)
      for (auto* place : use.places) call(*place);
  }
  Ref<AnimationState> Movements() const { return skeletonAnimation ? skeletonAnimation->state() : Ref<AnimationState>(); }

  std::vector<Use> uses;
  std::map<const Slot*, Ref<SlotHint>> hints;  // on the places that invite the carried creature now
  const Slot* promised = nullptr;              // by the hint on which the player lets the creature go in this moment
};

template <class S>
void SlotItem::Offer(const std::string& target, std::vector<S>& slots) {
  Use use{target, {}};
  for (auto& slot : slots) {
    slot.ID = static_cast<int>(use.places.size());
    use.places.push_back(&slot);
  }
  uses.push_back(std::move(use));
}

}  // namespace nibbets
