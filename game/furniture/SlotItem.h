#pragma once

#include "game/furniture/Stay.h"
#include "game/house/places/ItemBase.h"

namespace nibbets {

// A thing with places in which creatures sit, lie or play. It chooses the place, lets the creature jump in or takes it from
// the player's finger, and lets it go again, whatever happens in between: what the creature does in its place is all that
// a kind of furniture has to add.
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
  bool hintsShown = false;

  bool CheckAvailability(Ref<GrownAnimal> animal, const std::string& target, bool checkIntent) override;
  void DeclareIntent(Ref<GrownAnimal> animal, const std::string& target) override;
  void RemoveIntent(Ref<GrownAnimal> animal) override;
  void Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) override;
  void InterruptAll(bool instant, const std::string& target, Callback callback) override;

  void onFrame() override;
  void onBecameVisible() override;
  void onBecameInvisible() override { HideHints(); }
  static void describe(Type<SlotItem>& type);

 protected:
  using Act = std::function<void(const Stay&)>;

  // How creatures get into a place, and out of it.
  struct Way {
    glm::vec3 point{0};    // where they are while they are in it
    float dropSpeed = 50;  // from the player's finger
    // How far in front of the thing, and how far to its left, those come out who were dropped in.
    float stepOut = 2.5f, stepAside = 0;
    bool movesThing = true;   // it shows that somebody is there
    bool hangsThere = false;  // with nothing below its feet, it neither lands nor takes off, but lets go
    std::string jumpInSound = "N2-pet-jump-from floor", landInSound = "N2-pet-land-on-floor";
    std::string jumpOutSound = "N2-pet-jump-from-sofa", landOutSound = "N2-pet-land-on-floor";
  };

  // ---- What a kind of furniture says about itself
  template <class S>
  void Offer(const std::string& target, std::vector<S>& slots);  // once; numbers them, and they must stay where they are
  void Offer(const std::string& target, Slot& slot) { uses.push_back({target, {&slot}}); }
  bool IsFor(const Slot& slot, const std::string& target) const;                                  // whether it is a place for this use
  virtual bool Suits(const Slot&, const Animal&, const std::string& /*target*/) { return true; }  // that kind of creature
  // Nobody is in it and, if asked, it is not kept for another one.
  virtual bool IsFree(const Slot& slot, const Ref<GrownAnimal>& animal, bool checkIntent) const { return IsOpen(slot, animal, checkIntent); }
  virtual glm::vec3 PointOf(const Slot& slot) const;  // by which the nearest one is chosen
  virtual Way WayInto(const Slot& slot) const;
  glm::vec3 Outside(const Way& way) const;  // there, on the floor

  // ---- Places
  const std::vector<Slot*>& PlacesFor(const std::string& target) const;                           // none for what it does not offer
  Slot* FirstPlace(const Ref<GrownAnimal>& animal, const std::string& target, bool checkIntent);  // that suits it
  Slot* NearestPlace(const Ref<GrownAnimal>& animal, const std::string& target);                  // whomever it suits or is kept for
  Slot* PlaceOf(const Ref<GrownAnimal>& animal) const;                                            // in which it is
  static bool IsOpen(const Slot& slot, const Ref<GrownAnimal>& animal, bool checkIntent);

  // ---- A stay, step by step
  void Receive(Slot* slot, Ref<GrownAnimal> animal, Slot::Completed onComplete, const Act& begin);  // without a place: refused
  void Refuse(Ref<GrownAnimal> animal);
  void Enter(const Stay& stay, Act act);  // jumps in, is dropped in, or begins where it stands
  void JumpIn(const Stay& stay, Act act);
  void DropIn(const Stay& stay, Act act);
  void Sleep(const Stay& stay, float share = 1);                                                              // of its usual time; then it leaves
  void Bounce(const Stay& stay, int times, float delay, const Callback& up = {}, const Callback& down = {});  // then it leaves
  void Finish(const Stay& stay, bool success);  // leaves, or ends here and now when it was taken out
  virtual void Leave(const Stay& stay);
  void JumpOut(const Stay& stay, std::function<void(bool success)> end);  // to where it came from
  virtual void End(const Stay& stay, bool success);
  // For whoever is busy with a movement, since nobody would tell of its end: free at once, or after a jump out.
  void CallAway(Slot& slot, bool instant, Callback callback);
  virtual void TidyUp(const Stay&) {}  // before it jumps out

  // ---- What the thing itself shows, on the place's own track of its skeleton
  int TrackOf(const Slot& slot) const;
  void MoveThing(const Slot& slot);
  void CalmThing(const Slot& slot);

  // ---- Hints on the places, those of the first use unless it says otherwise, while the player carries somebody
  virtual bool InvitesCarried() const;
  virtual const std::vector<Slot*>& InvitingPlaces() const;
  virtual bool Invites(const Slot& slot) const { return slot.dropIn && IsFree(slot, {}, false); }
  virtual void ShowHints();
  void HideHints();

 private:
  void Arrive(const Stay& stay, bool success, const Act& act);
  struct Use {
    std::string target;
    std::vector<Slot*> places;
  };
  template <class Call>
  void EachPlace(Call call) const {
    for (auto& use : uses)
      for (auto* place : use.places) call(*place);
  }
  Ref<Transform> HintParent() const { return hintTransform ? hintTransform : Ref<Transform>(transform); }
  Ref<AnimationState> Movements() const { return skeletonAnimation ? skeletonAnimation->state() : Ref<AnimationState>(); }

  std::vector<Use> uses;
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
