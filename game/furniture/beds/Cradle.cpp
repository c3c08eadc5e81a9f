/*
 * Lets creatures sleep on a part that moves and lets a grown-up keep that part going. A sleeper
 * jumps in, becomes a child of the moving part and then sleeps; a swinging adult is kept in
 * `swinging` while derived classes do the moving through `StartMoving` and `StopMoving`. `Leave`
 * and `Interrupt` both call `StandUp` first, so that a sleeper is off the part before anything
 * else happens to it.
 */
#include "game/furniture/beds/Cradle.h"

#include "game/creatures/Adult.h"
#include "game/creatures/Kid.h"

namespace nibbets {
namespace {

constexpr const char* kSwing = "ActivateSwing";

}  // namespace

void Cradle::onCreated() {
  SlotItem::onCreated();
  Offer(kSleep, sleepSlots);
  Offer(kSwing, swingSlots);
}

void Cradle::describe(Type<Cradle>& type) {
  type.base<SlotItem>()
      .base<Tappable>()
      .field("sleepSlots", &Cradle::sleepSlots)
      .field("swingSlots", &Cradle::swingSlots)
      .field("animator", &Cradle::animator);
  type.method(kSleep, &Cradle::ActivateSleep).method(kSwing, &Cradle::ActivateSwing);
}

bool Cradle::Suits(const Slot& slot, const Animal& animal, const std::string& target) {
  const bool isAdult = animal.IsAdult();
  // Swing places are no `SleepSlot`s, so this target has to return before the cast below.
  if (target == kSwing) return isAdult && KidSleeps();
  const auto& place = static_cast<const SleepSlot&>(slot);
  return isAdult ? place.canSleepAdult : place.canSleepKid;
}

SlotItem::Way Cradle::WayInto(const Slot& slot) const {
  auto way = SlotItem::WayInto(slot);
  way.movesThing = false;
  return way;
}

// ---- Sleeping

void Cradle::ActivateSleep(Ref<GrownAnimal> animal, Slot::Completed onComplete) {
  Receive(PlaceToSleep(animal), animal, std::move(onComplete),
          [this](const Stay& stay) { Enter(stay, [this](const Stay& there) { SleepInside(there); }); });
}

void Cradle::SleepInside(const Stay& stay) {
  auto& body = *stay.Animal().transform;
  // The place's point relative to the part: a point at x 5 with the part at x 3 gives 2. It is set
  // after `setParent`, because a local position counts from the new parent.
  const auto seat = PointOf(stay.Place()) - MovingPart()->position();
  body.setParent(MovingPart());
  body.setLocalPosition(seat);  // the part may have moved during the jump
  body.setLocalRotation(glm::quat(1, 0, 0, 0));
  Sleep(stay);
}

void Cradle::StandUp(GrownAnimal& animal) {
  // A creature that is not a child of the part, such as the one swinging it, keeps its parent and
  // rotation.
  if (animal.transform->parent() != MovingPart().get()) return;
  animal.transform->setParent({});
  animal.transform->setRotation(glm::quat(1, 0, 0, 0));
}

void Cradle::Leave(const Stay& stay) {
  StandUp(stay.Grown());
  SlotItem::Leave(stay);
}

bool Cradle::KidSleeps() const {
  return std::any_of(sleepSlots.begin(), sleepSlots.end(), [](const SleepSlot& place) {
    const auto kid = place.activeAnimal.as<Kid>();
    return kid && !place.birdOnly && kid->bodyState() == GrownAnimal::ANIMAL_BODY_STATE::Sleeping;
  });
}

// ---- Keeping it moving

void Cradle::ActivateSwing(Ref<GrownAnimal> animal, Slot::Completed onComplete) {
  Receive(FirstPlace(animal, kSwing, false), animal, std::move(onComplete), [this](const Stay& stay) {
    swinging = stay;
    StartMoving();
  });
}

Ref<Animal> Cradle::Swinger() const { return swinging && !swinging->IsOver() ? Ref<Animal>(&swinging->Animal()) : Ref<Animal>(); }

void Cradle::StopSwinging(bool success) {
  // `swinging` is emptied first, so `Swinger` already finds nobody while the motion stops and the
  // stay ends.
  const auto stay = std::exchange(swinging, std::nullopt);
  StopMoving();
  if (stay) End(*stay, success);
}

void Cradle::Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) {
  if (auto* slot = PlaceOf(animal)) {
    slot->interruptIsInstant = instant;
    StandUp(*animal);
    if (Swinger() == Ref<Animal>(animal)) StopSwinging(CountsWhenCutShort());
  }
  if (callback) callback();
}

}  // namespace nibbets
