/*
 * Leads creatures through a stay in one of the places of a thing. Receive gives a place to the
 * creature and begins; Enter chooses between jumping in, dropping in and starting at once, and
 * Arrive starts the actual activity. Sleep and Bounce finish through Finish, which ends the stay
 * on the spot or by way of Leave and JumpOut; End then frees the place and tells whoever waits. A
 * place is taken as long as its activeAnimal is set. Each frame, places of vanished creatures are
 * freed and hints are matched to what the player carries.
 */
#include "game/furniture/SlotItem.h"

#include <set>

#include "game/creatures/GrownAnimal.h"
#include "game/creatures/behaviour/ObjectOfInterest.h"
#include "game/creatures/behaviour/SleepSlot.h"
#include "game/house/HouseController.h"
#include "game/progression/hints/SlotHint.h"

namespace nibbets {

using Body = GrownAnimal::ANIMAL_BODY_STATE;

void SlotItem::describe(Type<SlotItem>& type) { type.base<ItemBase>().field("hintTransform", &SlotItem::hintTransform); }

// ---- Places

bool SlotItem::IsFor(const Slot& slot, const std::string& target) const {
  const auto& places = PlacesFor(target);
  // Compares addresses, so the slot must be the thing's own and not a copy.
  return std::find(places.begin(), places.end(), &slot) != places.end();
}

const std::vector<Slot*>& SlotItem::PlacesFor(const std::string& target) const {
  // Lives on after the call, so an unknown target can also return a reference; callers then simply
  // find no place.
  static const std::vector<Slot*> none;
  for (auto& use : uses)
    if (use.target == target) return use.places;
  return none;
}

bool SlotItem::IsOpen(const Slot& slot, const Ref<GrownAnimal>& animal, bool checkIntent) {
  // A place reserved for one creature is open to that creature and closed to others, unless
  // checkIntent is false; then reservations do not count.
  return slot.IsEmpty() && (!checkIntent || !slot.intendedAnimal || slot.intendedAnimal == animal);
}

Slot* SlotItem::FirstPlace(const Ref<GrownAnimal>& animal, const std::string& target, bool checkIntent) {
  // The creature is dereferenced for each free place, so callers have to rule out null first, as
  // CheckAvailability and DeclareIntent do.
  for (auto* place : PlacesFor(target))
    if (IsFree(*place, animal, checkIntent) && Suits(*place, *animal, target)) return place;
  return nullptr;
}

Slot* SlotItem::NearestPlace(const Ref<GrownAnimal>& animal, const std::string& target) {
  Slot* nearest = nullptr;
  float least = 0;
  for (auto* place : PlacesFor(target)) {
    if (!IsFree(*place, animal, false) || !Suits(*place, *animal, target)) continue;
    // The place whose hint the player used wins over nearer ones, but it must still be free and
    // suitable.
    if (place == promised) return place;
    const float distance = glm::distance(PointOf(*place), animal->transform->position());
    // The first candidate always passes, as least is still 0. With distances 3, 2 and 2 the second
    // place is kept: a tie does not replace it.
    if (nearest && distance >= least) continue;
    nearest = place;
    least = distance;
  }
  return nearest;
}

Slot* SlotItem::PlaceOf(const Ref<GrownAnimal>& animal) const {
  Slot* found = nullptr;
  EachPlace([&](Slot& place) {
    if (!found && animal && place.activeAnimal == animal) found = &place;
  });
  return found;
}

glm::vec3 SlotItem::PointOf(const Slot& slot) const {
  const bool hasBone = skeletonAnimation && !slot.bone.empty();
  return (hasBone ? skeletonAnimation->bonePosition(slot.bone) : transform->position()) + slot.positionOffset;
}

SlotItem::Way SlotItem::WayInto(const Slot& slot) const {
  Way way;
  way.point = PointOf(slot);
  if (!slot.bone.empty()) way.landInSound = "N2-pet-land-on-sofa";
  return way;
}

glm::vec3 SlotItem::Outside(const Way& way) const {
  const auto thing = transform->position();
  const float depth = thing.z - way.stepOut;
  // The height belongs to the new depth, not to that of the thing. A thing at x 5, z 4 with
  // stepAside 1 and stepOut 2 gives x 4, z 2 and the floor height at z 2.
  return {thing.x - way.stepAside, HouseFloor::GetFloorYFromZStatic(depth), depth};
}

// ---- Availability and reservations

bool SlotItem::CheckAvailability(Ref<GrownAnimal> animal, const std::string& target, bool checkIntent) {
  return animal && FirstPlace(animal, target, checkIntent);
}

void SlotItem::DeclareIntent(Ref<GrownAnimal> animal, const std::string& target) {
  // Respects the reservations of others. If nothing is open, nothing is reserved and the caller is
  // not told.
  if (auto* place = animal ? FirstPlace(animal, target, true) : nullptr) place->intendedAnimal = animal;
}

void SlotItem::RemoveIntent(Ref<GrownAnimal> animal) {
  // Goes through all places, because repeated calls of DeclareIntent can reserve more than one for
  // the same creature.
  EachPlace([&](Slot& place) {
    if (place.intendedAnimal == animal) place.intendedAnimal = {};
  });
}

// ---- A stay

void SlotItem::Receive(Slot* slot, Ref<GrownAnimal> animal, Slot::Completed onComplete, const Act& begin) {
  if (!slot) return Refuse(animal);
  animal->TakePlace(*slot, std::move(onComplete));
  // Things recognise their visitor by this: FoodMaker::MissRunner gives up a runner whose
  // interactingItem is another thing.
  animal->interactingItem = this;
  begin(Stay(this, *slot));
}

// Ends the action that brought the creature here, otherwise it would wait for the end of a stay that never began.
void SlotItem::Refuse(Ref<GrownAnimal> animal) {
  animal->GetInterrupted(true, {});
  if (animal->behaviourState != GrownAnimal::ANIMAL_BEHAVIOUR_STATE::Manual) animal->animalAI->SetCurrentAction({});
}

void SlotItem::Enter(const Stay& stay, Act act) {
  const auto& slot = stay.Place();
  // A carried creature never jumps in from here: it drops in if the place has dropIn and otherwise
  // starts its activity where it is. One that is not carried starts at once if the place has no
  // jumpIn.
  const bool isCarried = stay.IsCarried();
  if (slot.jumpIn && !isCarried) return JumpIn(stay, std::move(act));
  if (slot.dropIn && isCarried) return DropIn(stay, std::move(act));
  act(stay);
}

void SlotItem::JumpIn(const Stay& stay, Act act) {
  const auto way = WayInto(stay.Place());
  if (stay.IsCarried()) stay.Place().originalAnimalPos = Outside(way);  // until now this was the place of the player's finger
  const auto arrive = stay.WhileOn([this, stay, act = std::move(act)](bool success) { Arrive(stay, success, act); });
  const auto land = stay.WhileOn([this, stay] {
    stay.Animal().ActivateShadow(false);  // the shadow belongs on the floor, and the creature is above it
    if (!stay.Place().bone.empty()) MoveThing(stay.Place());
  });
  stay.Grown().Jump(way.point, -1, -1, false, way.hangsThere ? JumpLandingType::None : JumpLandingType::Instant, arrive, land, way.jumpInSound,
                    way.landInSound);
}

void SlotItem::DropIn(const Stay& stay, Act act) {
  const auto way = WayInto(stay.Place());
  // JumpOut returns to originalAnimalPos, and a dropped creature has no earlier spot on the floor,
  // so one beside the thing is set.
  stay.Place().originalAnimalPos = Outside(way);
  stay.Grown().DropInto(way.point, stay.WhileOn([this, stay, act = std::move(act)](bool success) {
    MoveThing(stay.Place());
    Arrive(stay, success, act);
  }),
                        way.dropSpeed);
}

void SlotItem::Arrive(const Stay& stay, bool success, const Act& act) {
  // After a failed arrival the activity never begins.
  if (!success) return Finish(stay, false);
  stay.Animal().ActivateShadow(false);
  act(stay);
}

void SlotItem::Sleep(const Stay& stay, float share) {
  const float time = SleepSlot::SleepTimeOf(stay.Grown()) * share;
  // The cast drops fractions: a sleep time of 90 with a share of 0.25 gives 22.
  stay.Grown().Sleep(static_cast<int>(time), stay.WhileOn([this, stay](bool success, float) { Finish(stay, success); }));
}

void SlotItem::Bounce(const Stay& stay, int times, float delay, const Callback& up, const Callback& down) {
  constexpr float kSpeed = 1, kHeight = 2;
  const auto tired = stay.WhileOn([this, stay](bool success) {
    // `GrownAnimal::Bounce` leaves the body in the state `Jumping`.
    stay.Grown().ChangeBodyState(Body::None);
    Finish(stay, success);
  });
  // Empty callbacks are passed on empty; wrapped, they would look like real ones and fail when
  // called.
  stay.Grown().Bounce(times, kSpeed, kHeight, tired, delay, up ? stay.WhileOn(up) : Callback(), down ? stay.WhileOn(down) : Callback());
}

void SlotItem::Finish(const Stay& stay, bool success) {
  // Only a failure with an instant interruption skips the way out; after other failures the
  // creature still leaves in the usual way.
  if (!success && stay.Place().interruptIsInstant)
    End(stay, false);
  else
    Leave(stay);
}

void SlotItem::Leave(const Stay& stay) {
  if (!stay.Place().jumpIn) return End(stay, true);
  JumpOut(stay, [this, stay](bool success) { End(stay, success); });
}

void SlotItem::JumpOut(const Stay& stay, std::function<void(bool)> end) {
  const auto& slot = stay.Place();
  const auto way = WayInto(slot);
  stay.Animal().ActivateShadow(true);
  stay.Grown().Jump(slot.originalAnimalPos, -1, -1, way.hangsThere, JumpLandingType::Instant, stay.WhileOn(std::move(end)), {}, way.jumpOutSound,
                    way.landOutSound);
  // The thing begins to calm down while the creature is still in the air, not when it lands.
  CalmThing(slot);
}

// Frees the place before `onComplete` is called, because the callback may lead to another call of `End` for this stay.
void SlotItem::End(const Stay& stay, bool success) {
  // Several paths can reach the end of the same stay; only the first has an effect, so onComplete
  // is not told twice.
  if (stay.IsOver()) return;
  auto& slot = stay.Place();
  const auto movements = Movements();
  const int track = TrackOf(slot);
  // Cuts the movement off at once. After JumpOut it is already fading, but a stay ended on the
  // spot has had no CalmThing.
  if (movements && WayInto(slot).movesThing && movements->current(track)) movements->setEmpty(track, 0);
  const auto animal = std::exchange(slot.activeAnimal, {});
  animal->ActivateShadow(true);
  // Calls a copy, so the callback may put a new onComplete into the slot while it is running.
  if (const auto tell = slot.onComplete) tell(animal, success);
}

void SlotItem::CallAway(Slot& slot, bool instant, Callback callback) {
  slot.interruptIsInstant = instant;
  const Stay stay(this, slot);
  // The instant way skips TidyUp and the jump. Both ways call back only after End, when the place
  // is free again.
  if (instant) {
    End(stay, false);
    if (callback) callback();
    return;
  }
  TidyUp(stay);
  JumpOut(stay, [this, stay, callback = std::move(callback)](bool success) {
    // A jump out also reports failure when the creature is called away a second time before it lands, or picked up by the
    // player. Neither is worth an error.
    constexpr float kNear = 0.1f;
    const auto& place = stay.Place();
    // A failed jump that stopped 0.05 from its goal counts as out; one that stopped 0.3 away is
    // logged, unless the interruption was instant. The stay ends in either case.
    const bool isOut = success || place.interruptIsInstant || glm::distance(stay.Animal().transform->position(), place.originalAnimalPos) < kNear;
    if (!isOut) Log::error(type().name + " - Failed EndInteraction Jump: callback returned with failure.");
    End(stay, success);
    if (callback) callback();
  });
}

void SlotItem::Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) {
  auto* slot = PlaceOf(animal);
  if (!slot) {
    const auto name = type().name;
    Log::warning(name + " - The given Animal is not active inside a Slot.");
    return Log::error(name + " - Interrupt - Given Animal(" + (animal ? animal->object->name : "") +
                      ") not found in slots while trying to Interrupt.");
  }
  // Does not end the stay itself: Finish reads this flag once the interrupted movement reports its
  // failure.
  slot->interruptIsInstant = instant;
  if (callback) callback();
}

void SlotItem::InterruptAll(bool, const std::string& target, Callback callback) {
  for (auto* place : PlacesFor(target))
    if (const auto animal = place->activeAnimal) animal->GetInterrupted(false, {});
  // Called even if nobody was here, and without waiting for the creatures to have left.
  if (callback) callback();
}

// ---- What the thing shows

// Each place of each use has a track of its own, so that a creature that leaves does not stop the movement of another place.
int SlotItem::TrackOf(const Slot& slot) const {
  int track = 0;
  for (auto& use : uses)
    for (auto* place : use.places) {
      // With two places in the first use and three in the second, the second place of the second
      // use gets track 3. A place listed in two uses has the track of its first mention.
      if (place == &slot) return track;
      ++track;
    }
  return track;
}

void SlotItem::MoveThing(const Slot& slot) {
  const auto movements = Movements();
  if (!movements || slot.animationName.empty() || !WayInto(slot).movesThing) return;
  const int track = TrackOf(slot);
  movements->addEmpty(track, 0);
  movements->add(track, slot.animationName, true);
}

void SlotItem::CalmThing(const Slot& slot) {
  constexpr float kSoon = 0.5f, kFade = 0.5f;
  const auto movements = WayInto(slot).movesThing ? Movements() : Ref<AnimationState>();
  const int track = TrackOf(slot);
  // With an entry that has run for 2 seconds, the empty one is queued with a delay of 2.5 and a
  // fade of 0.5, so the movement runs on briefly before it fades.
  if (const auto current = movements ? movements->current(track) : Ref<TrackEntry>()) movements->addEmpty(track, kFade, current->trackTime() + kSoon);
}

// ---- Each frame

void SlotItem::onFrame() {
  // A creature that grows up in its place is replaced by a new object, and nothing calls `End` for the old one.
  EachPlace([&](Slot& place) {
    // A destroyed creature tests as false but still has an id, whereas a place that is properly
    // empty has none.
    if (place.activeAnimal || !place.activeAnimal.id()) return;
    place.activeAnimal = {};
    CalmThing(place);
  });
  UpdateHints();
}

bool SlotItem::InvitesCarried() const {
  const auto& house = *HouseCreatures::Instance;
  return house.isNibbetBeingDragged && house.DraggedAnimalsWantToSleep();
}

// Only the first use invites, so the order of uses decides which places can show a hint.
std::vector<Slot*> SlotItem::InvitingPlaces() const { return uses.empty() ? std::vector<Slot*>() : uses.front().places; }

// A place may become free, or be taken, while the player carries a creature.
void SlotItem::UpdateHints() {
  std::set<const Slot*> inviting;
  // If one of these conditions fails, the set stays empty and all hints shown so far are hidden
  // below.
  if (HouseController::Instance && InvitesCarried() && renderer && renderer->isVisible())
    for (auto* place : InvitingPlaces())
      if (Invites(*place)) inviting.insert(place);
  std::erase_if(hints, [&](auto& entry) {
    auto& [place, hint] = entry;
    if (inviting.contains(place)) return false;
    if (hint) hint->HideHint();
    return true;
  });
  for (auto* place : inviting)
    if (!hints.contains(place)) hints[place] = ShowHint(*place);
}

Ref<SlotHint> SlotItem::ShowHint(const Slot& place) {
  const auto hint = HouseController::Instance->GetItemHint();
  const auto parent = hintTransform ? hintTransform : Ref<Transform>(transform);
  // The hint keeps the address of the place, so the slot must not move or go away while the hint
  // is shown.
  if (hint) hint->ShowHint(parent, place, skeletonAnimation, [this, &place](GrownAnimal& carried) { return TakeIn(carried, place); });
  return hint;
}

// Some things show hints on places to sleep whether or not the creature is tired, and then it may nap there. A creature that hangs behind
// a quick finger may be nearer to another place.
bool SlotItem::TakeIn(GrownAnimal& carried, const Slot& place) {
  if (!carried.MayEnterThings()) return false;
  for (auto& use : object->getAllInChildren<ObjectOfInterest>()) {
    const bool isUse = use->canDropIn && IsFor(place, use->InteractionName());
    if (!isUse || !use->CheckAvailability(Ref<GrownAnimal>(&carried), false)) continue;
    // Set only during DropOnto, so that NearestPlace picks this place if asked within that call;
    // later choices go by distance again.
    promised = &place;
    const bool isTaken = carried.DropOnto(use);
    promised = nullptr;
    return isTaken;
  }
  return false;
}

}  // namespace nibbets
