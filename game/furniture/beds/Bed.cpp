/*
 * Manages the spots of a bed, where the sleeping place and the jumping place with the same `ID`
 * stand for one spot. `IsFree` joins the two, so a creature in either place blocks the other.
 * `DeclareIntent` and `GetSlotPositionOffset` both ask `FirstSpot`, while `ActivateSleep` and
 * `ActivateJump` choose a place of their own and hand it to `Receive`. Slot IDs serve as indices
 * into both lists, so they have to match the order of the slots.
 */
#include "game/furniture/beds/Bed.h"

#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/GrownAnimal.h"
#include "game/house/HouseCreatures.h"

namespace nibbets {
namespace {

constexpr const char* kJump = "ActivateJump";

}  // namespace

void Bed::onCreated() {
  SlotItem::onCreated();
  Offer(kSleep, sleepSlots);
  Offer(kJump, jumpSlots);
}

void Bed::describe(Type<Bed>& type) {
  type.base<SlotItem>().base<Tappable>().field("sleepSlots", &Bed::sleepSlots).field("jumpSlots", &Bed::jumpSlots).field("animator", &Bed::animator);
  type.field("clickAnimType", &Bed::clickAnimType).field("pillowCount", &Bed::pillowCount);
  type.field("jumpSound", &Bed::jumpSound).field("landingSound", &Bed::landingSound);
  type.method(kSleep, &Bed::ActivateSleep).method(kJump, &Bed::ActivateJump);
  type.method("BounceStartEvent", &Bed::BounceStartEvent).method("BounceLandingEvent", &Bed::BounceLandingEvent);
}

// ---- Spots

bool Bed::IsFree(const Slot& slot, const Ref<GrownAnimal>& animal, bool checkIntent) const {
  // A list that is too short for the spot does not block it: with three sleeping and two jumping
  // places, spot 2 depends on its sleeping place alone.
  const auto spot = static_cast<std::size_t>(slot.ID);
  return (spot >= sleepSlots.size() || IsOpen(sleepSlots[spot], animal, checkIntent)) &&
         (spot >= jumpSlots.size() || IsOpen(jumpSlots[spot], animal, checkIntent));
}

bool Bed::Suits(const Slot& slot, const Animal& animal, const std::string& target) {
  const auto spot = static_cast<std::size_t>(slot.ID);
  const bool isAdult = animal.IsAdult();
  // Testing for an adult first means that the jumping place is not even looked up for a kid.
  if (target == kJump) return isAdult && jumpSlots[spot].canJumpAdult;
  return isAdult ? sleepSlots[spot].canSleepAdult : sleepSlots[spot].canSleepKid;
}

// For kids, only the sleeping places count: a kid also sets out for a spot on which an adult bounces, and may find it taken.
bool Bed::CheckAvailability(Ref<GrownAnimal> animal, const std::string& target, bool checkIntent) {
  if (target != kSleep || !animal || animal->IsAdult()) return SlotItem::CheckAvailability(animal, target, checkIntent);
  return std::any_of(sleepSlots.begin(), sleepSlots.end(), [&](auto& slot) { return slot.canSleepKid && IsOpen(slot, animal, checkIntent); });
}

SleepSlot* Bed::FirstSpot(const Ref<GrownAnimal>& animal) {
  // The result points into `sleepSlots`, so it is valid only until that list is resized.
  const auto found = std::find_if(sleepSlots.begin(), sleepSlots.end(), [&](auto& slot) { return IsFree(slot, animal, true); });
  return found == sleepSlots.end() ? nullptr : &*found;
}

void Bed::DeclareIntent(Ref<GrownAnimal> animal, const std::string&) {
  // The target is ignored: even a creature that comes to jump reserves the sleeping place, which
  // `IsFree` checks for the whole spot. With no free spot nothing is reserved.
  if (auto* spot = FirstSpot(animal)) spot->intendedAnimal = animal;
}

std::pair<float, float> Bed::GetSlotPositionOffset(Ref<GrownAnimal> animal, const std::string&) {
  const auto* spot = FirstSpot(animal);
  if (!spot) return {0, 0};
  if (spot->bone.empty() || !skeletonAnimation) return {spot->positionOffset.x, 0};
  // The bone's distance from the bed: a bone at x 7 on a bed at x 5 gives 2.
  return {skeletonAnimation->bonePosition(spot->bone).x - transform->position().x, 0};
}

// ---- Stays

void Bed::ActivateSleep(Ref<GrownAnimal> animal, Slot::Completed onComplete) {
  Receive(NearestPlace(animal, kSleep), animal, std::move(onComplete),
          [this](const Stay& stay) { Enter(stay, [this](const Stay& inside) { Sleep(inside); }); });
}

void Bed::ActivateJump(Ref<GrownAnimal> animal, Slot::Completed onComplete) {
  constexpr int kFewest = 3, kMost = 6, kWithoutJumpIn = 5;
  Slot* place = nullptr;
  // Looks only at spots that have both places, and passes false so that reservations are not
  // checked. If none is free, `place` stays null and goes to `Receive` like that.
  for (std::size_t i = 0; i < std::min(sleepSlots.size(), jumpSlots.size()) && !place; ++i)
    if (IsFree(jumpSlots[i], animal, false)) place = &jumpSlots[i];
  Receive(place, animal, std::move(onComplete), [this](const Stay& stay) {
    if (!stay.Place().jumpIn) return BounceOnIt(stay, kWithoutJumpIn);
    // The upper bound is exclusive, hence the + 1: three to six bounces. A place without a jump in
    // has five.
    JumpIn(stay, [this](const Stay& inside) { BounceOnIt(inside, Random::range(kFewest, kMost + 1)); });
  });
}

void Bed::BounceOnIt(const Stay& stay, int times) {
  constexpr float kPause = 0.2f;  // seconds between two bounces
  // `up` and `down` keep a reference to this slot after the method returns, so `jumpSlots` must
  // not be resized while a creature bounces.
  const auto& place = jumpSlots[static_cast<std::size_t>(stay.Place().ID)];
  const int track = TrackOf(place);
  const auto show = [this, track](const std::string& movement, bool loops) {
    // Without a skeleton or a movement name the bed itself stays still, but the creature's sounds
    // still play.
    if (skeletonAnimation && !movement.empty()) skeletonAnimation->state()->set(track, movement, loops);
  };
  if (skeletonAnimation) skeletonAnimation->state()->addEmpty(track, 0.1f);
  stay.Animal().PlaySound("PetJumpFromSofa");
  const auto up = [stay, show, &place] {
    show(place.jumpAnimationName, false);
    stay.Animal().PlaySound("PetJumpFromSofa");
  };
  const auto down = [stay, show, &place] {
    show(place.animationName, true);
    stay.Animal().PlaySound("PetLandOnSofa");
  };
  Bounce(stay, times, kPause, up, down);
}

// ---- The player

void Bed::OnTap() {
  // With three pillows the triggers are `Click_0` to `Click_2`. The count is tested first because
  // there is nothing to draw from with none.
  if (clickAnimType == ClickAnimationType::PILLOW_BOUNCES && animator && pillowCount > 0)
    animator->setTrigger("Click_" + std::to_string(Random::range(0, pillowCount)));
}

void Bed::BounceStartEvent() { SoundManager::Play(Ref<Transform>(transform), &jumpSound); }
void Bed::BounceLandingEvent() { SoundManager::Play(Ref<Transform>(transform), &landingSound); }

bool Bed::Invites(const Slot& slot) const {
  // Needs an existing `HouseCreatures::Instance`, which is not tested here.
  const auto& house = *HouseCreatures::Instance;
  const auto& place = sleepSlots[static_cast<std::size_t>(slot.ID)];
  // Even for a jumping place, the sleeping place of the same number decides, by whether it takes
  // the kind of creature being dragged.
  return SlotItem::Invites(slot) && ((house.isAdultBeingDragged && place.canSleepAdult) || (house.isKidBeingDragged && place.canSleepKid));
}

}  // namespace nibbets
