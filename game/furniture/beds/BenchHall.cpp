#include "game/furniture/beds/BenchHall.h"

#include "game/creatures/Animal.h"
#include "game/house/HouseCreatures.h"

namespace nibbets {
namespace {

constexpr const char* kHideInside = "ActivateHideInside";
constexpr const char* kHideBehind = "ActivateHideBehind";

template <class Slots>
bool AllEmpty(const Slots& slots) {
  return std::all_of(slots.begin(), slots.end(), [](const Slot& slot) { return slot.IsEmpty(); });
}

}  // namespace

void BenchHall::onCreated() {
  PlayThing::onCreated();
  Offer(kSleep, sleepSlots);
  Offer(kHideInside, hideInsideSlots);
  Offer(kHideBehind, hideBehindSlots);
}

void BenchHall::describe(Type<BenchHall>& type) {
  using B = BenchHall;
  type.base<SlotItem>()
      .field("sleepSlots", &B::sleepSlots)
      .field("hideInsideSlots", &B::hideInsideSlots)
      .field("hideBehindSlots", &B::hideBehindSlots);
  type.field("animator", &B::animator);
  type.method(kSleep, &B::ActivateSleep).method(kHideInside, &B::ActivateHideInside).method(kHideBehind, &B::ActivateHideBehind);
}

// ---- Places

// While a creature sleeps on the lid, nobody can hide inside the bench, and while one hides inside, nobody can lie down on it.
bool BenchHall::IsFree(const Slot& slot, const Ref<GrownAnimal>& animal, bool checkIntent) const {
  if (!IsOpen(slot, animal, checkIntent)) return false;
  if (IsFor(slot, kSleep)) return AllEmpty(hideInsideSlots);
  if (IsFor(slot, kHideInside)) return AllEmpty(sleepSlots);
  const auto spot = static_cast<std::size_t>(slot.ID);
  return (spot >= sleepSlots.size() || sleepSlots[spot].IsEmpty()) && (spot >= hideInsideSlots.size() || hideInsideSlots[spot].IsEmpty());
}

std::pair<float, float> BenchHall::GetSlotPositionOffset(Ref<GrownAnimal> animal, const std::string&) {
  const auto* place = FirstPlace(animal, kSleep, true);
  return {place ? place->positionOffset.x : 0, 0};
}

bool BenchHall::InvitesCarried() const { return HouseCreatures::Instance->isNibbetBeingDragged; }

// ---- Sleeping on the bench

void BenchHall::ActivateSleep(Ref<GrownAnimal> animal, Slot::Completed onComplete) {
  Receive(NearestPlace(animal, kSleep), animal, std::move(onComplete),
          [this](const Stay& stay) { Enter(stay, [this](const Stay& there) { Sleep(there); }); });
}

// ---- Hiding in the bench and behind it

void BenchHall::ActivateHideInside(Ref<GrownAnimal> animal, Slot::Completed onComplete) {
  Receive(FirstPlace(animal, kHideInside, false), animal, std::move(onComplete), [this](const Stay& stay) { LiftLid(stay); });
}

// One creature may climb out while another climbs in: the lid stays open until the last of them is through.
void BenchHall::HoldLid(const Slot& place, bool open) {
  if (open)
    holdingLid.insert(&place);
  else
    holdingLid.erase(&place);
  animator->setBool("Open", !holdingLid.empty());
}

void BenchHall::LiftLid(const Stay& stay) {
  HoldLid(stay.Place(), true);
  stay.Animal().PlayAnimation("interactions/bodyBackLeftPickUp01", false, TrackBody, stay.WhileOn([this, stay] {
    JumpIn(stay, [this](const Stay& inside) {
      HoldLid(inside.Place(), false);
      Hide(inside, "interactions/bodyFrontCrouch01");
    });
  }));
}

void BenchHall::ActivateHideBehind(Ref<GrownAnimal> animal, Slot::Completed onComplete) {
  Receive(FirstPlace(animal, kHideBehind, false), animal, std::move(onComplete),
          [this](const Stay& stay) { JumpIn(stay, [this](const Stay& behind) { Hide(behind, "idle/bodyFrontIdle02"); }); });
}

// Creatures stay awake while they hide: `Sleep` would count as a nap, with which kids grow.
void BenchHall::Hide(const Stay& stay, const char* movement) {
  stay.Animal().PlayAnimation(movement, true, TrackBody);
  after(TIME_HIDE_BASE * Random::range(0.8f, 1.2f), stay.WhileOn([this, stay] { Leave(stay); }));
}

void BenchHall::Leave(const Stay& stay) {
  if (IsFor(stay.Place(), kHideInside)) HoldLid(stay.Place(), true);
  JumpOut(stay, [this, stay](bool) { End(stay, true); });
}

void BenchHall::End(const Stay& stay, bool success) {
  if (IsFor(stay.Place(), kHideInside)) HoldLid(stay.Place(), false);
  PlayThing::End(stay, success);
}

}  // namespace nibbets
