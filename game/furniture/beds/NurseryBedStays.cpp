/*
 * Handles the visits of kids and adults to the nursery bed, and the player's taps. A kid jumps
 * into a place of the row, sleeps and jumps out again. An adult walks to a spot beside a randomly
 * chosen taken place, then `Watch` calls itself round after round until chance ends the stay. Both
 * kinds of stay finish in `End`, which also clears away the adult's face and the chatter. The
 * watching adults share one chatter sound, held in `chattingSoundObject`.
 */
#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/Adult.h"
#include "game/creatures/Kid.h"
#include "game/furniture/beds/NurseryBed.h"
#include "game/house/HouseCreatures.h"

// What grown creatures do in and at the nursery bed, and what the player does with it.
namespace nibbets {
namespace {

constexpr const char* kWatch = "ActivateWatch";
constexpr const char* kNoFace = "emotions/faceEmpty01";
constexpr int PILLOW_ANIMATION_COUNT = 4;

}  // namespace

void NurseryBed::OfferPlaces() {
  // Only the row is offered for sleeping; the baskets are left out, so no grown creature is given
  // one.
  Offer(kSleep, bedSlots);
  Offer(kWatch, watchSlots);
}

void NurseryBed::describe(Type<NurseryBed>& type) {
  using N = NurseryBed;
  type.base<SlotItem>()
      .base<Tappable>()
      .field("bedSlots", &N::bedSlots)
      .field("extraBedSlots", &N::extraBedSlots)
      .field("watchSlots", &N::watchSlots);
  type.field("animator", &N::animator).field("facialAnimations", &N::facialAnimations).field("chattingSounds", &N::chattingSounds);
  type.field("jumpSound", &N::jumpSound).field("landingSound", &N::landingSound);
  type.method(kSleep, &N::ActivateSleep).method(kWatch, &N::ActivateWatch).method("ActivateInteraction", &N::ActivateInteraction);
  type.method("BounceStartEvent", &N::BounceStartEvent).method("BounceLandingEvent", &N::BounceLandingEvent);
}

// ---- Places

std::vector<const GenericBabySlot*> NurseryBed::LittleOnes() const {
  std::vector<const GenericBabySlot*> result;
  for (auto& slot : bedSlots)
    if (!slot.IsEmpty()) result.push_back(&slot);
  return result;
}

bool NurseryBed::Suits(const Slot&, const Animal& animal, const std::string& target) {
  // An adult suits only while somebody lies in the row, since there is otherwise nobody to watch.
  // Any target other than watching is for kids.
  return target == kWatch ? animal.IsAdult() && !LittleOnes().empty() : animal.IsKid();
}

std::pair<float, float> NurseryBed::GetSlotPositionOffset(Ref<GrownAnimal>, const std::string&) {
  // The offset is that of the first free place, whichever creature asks, and zero when the row is
  // full.
  const int index = GetAvailableBedSlotIndex();
  if (index < 0) return {0, 0};
  const auto& slot = bedSlots[static_cast<std::size_t>(index)];
  if (slot.bone.empty() || !skeletonAnimation) return {slot.positionOffset.x, 0};
  // A bone's position is in the world, so the bed's own is taken off: a bone at x 7 on a bed at x
  // 5 gives 2.
  return {skeletonAnimation->bonePosition(slot.bone).x - transform->position().x, 0};
}

SlotItem::Way NurseryBed::WayInto(const Slot& slot) const {
  // Starts from a fresh `Way` and not from the one of `SlotItem`, so what isn't set here keeps the
  // defaults of the struct.
  Way way;
  way.point = transform->position() + slot.positionOffset;
  way.stepOut = 4;
  way.movesThing = false;
  way.jumpOutSound = way.jumpInSound;
  return way;
}

void NurseryBed::ActivateInteraction(Ref<GrownAnimal> animal, Slot::Completed onComplete) {
  if (animal.as<Kid>()) return ActivateSleep(animal, std::move(onComplete));
  if (animal.as<Adult>()) return ActivateWatch(animal, std::move(onComplete));
  Log::error("NurseryBed - ActivateInteraction - Animal is neither Kid nor Adult.");
}

// ---- Kids sleep in it

void NurseryBed::ActivateSleep(Ref<GrownAnimal> kid, Slot::Completed onComplete) {
  Receive(NearestPlace(kid, kSleep), kid, std::move(onComplete),
          [this](const Stay& stay) { Enter(stay, [this](const Stay& inside) { Sleep(inside); }); });
}

// The creature jumps out even from places without `jumpIn`, because it cannot walk out of the bed.
void NurseryBed::Leave(const Stay& stay) {
  JumpOut(stay, [this, stay](bool) { End(stay, true); });
}

// ---- Adults watch

void NurseryBed::ActivateWatch(Ref<GrownAnimal> adult, Slot::Completed onComplete) {
  Slot* place = nullptr;
  for (auto* slot : PlacesFor(kWatch))
    if (!place && slot->IsEmpty() && !LittleOnes().empty()) place = slot;
  Receive(place, adult, std::move(onComplete), [this](const Stay& stay) { Approach(stay); });
}

void NurseryBed::Approach(const Stay& stay) {
  constexpr float kBeside = 1.5f, kInFront = 4;
  const auto littleOnes = LittleOnes();
  const auto& chosen = *littleOnes[static_cast<std::size_t>(Random::range(0, static_cast<int>(littleOnes.size())))];
  const bool comesFromRight = stay.Animal().transform->position().x >= transform->position().x;
  // The adult stops on the side it comes from and looks back towards the place. With the bed at x
  // 10 and a place at offset 2, one coming from x 15 stops at 13.5 and faces left, one from x 4
  // stops at 10.5 and faces right.
  const auto target = transform->position() + chosen.positionOffset + glm::vec3(comesFromRight ? kBeside : -kBeside, 0, -kInFront);
  const auto facing = comesFromRight ? Direction::Left : Direction::Right;
  const auto arrive = stay.WhileOn([this, stay, facing](bool success) {
    if (success)
      Watch(stay, facing, 0);
    else
      End(stay, false);
  });
  stay.Grown().WalkTo(target, arrive, true, true, -1);
}

void NurseryBed::Watch(const Stay& stay, Direction facing, int round) {
  constexpr int kBoredom = 5, kAtFirst = 25;
  // The first round never ends the stay. After that the chance grows: the limit is 30 in round 1
  // and 35 in round 2, and in round 15 it reaches 100, which no drawn number exceeds, so the stay
  // ends then at the latest.
  if (round > 0 && kBoredom * round + kAtFirst >= Random::range(0, 100)) return End(stay, true);
  auto& adult = stay.Animal();
  if (!facialAnimations.empty())
    adult.PlayAnimation(facialAnimations[static_cast<std::size_t>(Random::range(0, static_cast<int>(facialAnimations.size())))].animation, true,
                        TrackFace);
  // Started only if no chatter is running, so later rounds and other adults don't lay a second
  // sound over the first.
  if (!chattingSoundObject) chattingSoundObject = SoundManager::PlayRandom(Ref<Transform>(transform), chattingSounds);
  const auto body = std::string("idle/body") + (facing == Direction::Left ? "Left" : "Right") + "Idle0" + std::to_string(Random::range(1, 4));
  // The end of the body animation starts the next round, which draws a new face and body but keeps
  // the side.
  adult.PlayAnimation(body, true, TrackBody, stay.WhileOn([this, stay, facing, round] { Watch(stay, facing, round + 1); }));
}

// ---- The end of a stay

void NurseryBed::End(const Stay& stay, bool success) {
  // Whether the stay is over is asked before its animal is used. Kids skip this part, so a kid
  // leaving the bed doesn't silence a watching adult.
  if (!stay.IsOver() && stay.Animal().IsAdult()) {
    stay.Animal().PlayAnimation(kNoFace, false, TrackFace);
    // The field is emptied as the sound stops, so the next round of an adult still watching can
    // start a new one.
    if (const auto chatter = std::exchange(chattingSoundObject, {})) chatter->Stop();
  }
  SlotItem::End(stay, success);
}

// Ends the stay of a watching adult at once: it stands beside the bed, so there is nothing to jump out of.
void NurseryBed::Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) {
  auto* slot = PlaceOf(animal);
  if (!slot) return Log::warning(object->name + " - The given Animal is not active inside a Slot.");
  slot->interruptIsInstant = instant;
  // For a kid only `interruptIsInstant` is set here, and its stay is not ended by this method.
  if (animal->IsAdult()) End(Stay(this, *slot), false);
  if (callback) callback();
}

// ---- The player

void NurseryBed::OnTap() {
  // Triggers are numbered from 0, so `PILLOW_ANIMATION_COUNT` must match the triggers in the
  // animator.
  if (animator) animator->setTrigger("Click_" + std::to_string(Random::range(0, PILLOW_ANIMATION_COUNT)));
}

void NurseryBed::BounceStartEvent() { SoundManager::Play(Ref<Transform>(transform), &jumpSound); }
void NurseryBed::BounceLandingEvent() { SoundManager::Play(Ref<Transform>(transform), &landingSound); }

bool NurseryBed::InvitesCarried() const {
  const auto& house = *HouseCreatures::Instance;
  // Only a carried kid is invited, because adults don't sleep here.
  return house.isKidBeingDragged && house.DraggedAnimalsWantToSleep();
}

}  // namespace nibbets
