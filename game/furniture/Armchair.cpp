/*
 * Seats sleepers and rockers in two groups of places and ties them together: an adult may rock
 * only while a kid sleeps. A sleeper becomes a child of the moving part of the chair and has to be
 * freed by `StandUp` before it goes elsewhere. The rocker's stay is kept in `swinging`, and
 * `onFrame` ends it as soon as no kid sleeps any more.
 */
#include "game/furniture/Armchair.h"

#include "game/backbone/SoundManager.h"
#include "game/creatures/Adult.h"
#include "game/creatures/Kid.h"

namespace nibbets {
namespace {

// The same name is used to offer the places, to tell the targets apart and to bind the method for
// content.
constexpr const char* kSleep = "ActivateSleep";
constexpr const char* kSwing = "ActivateSwing";

}  // namespace

void Armchair::onCreated() {
  SlotItem::onCreated();
  Offer(kSleep, sleepSlots);
  Offer(kSwing, swingSlots);
}

void Armchair::describe(Type<Armchair>& type) {
  using A = Armchair;
  type.base<SlotItem>().base<Tappable>().field("sleepSlots", &A::sleepSlots).field("swingSlots", &A::swingSlots).field("animator", &A::animator);
  type.field("armchairBodyTransform", &A::armchairBodyTransform).field("swingSound", &A::swingSound);
  type.method(kSleep, &A::ActivateSleep).method(kSwing, &A::ActivateSwing).method("PlaySwingAnimation", &A::PlaySwingAnimation);
}

bool Armchair::Suits(const Slot& slot, GrownAnimal& animal, const std::string& target) {
  const bool isAdult = dynamic_cast<Adult*>(&animal);
  if (target == kSwing) return isAdult && KidSleeps();
  // The cast relies on the target: every place offered under the other name is a `SleepSlot`.
  const auto& place = static_cast<const SleepSlot&>(slot);
  // A place for birds only turns away other kinds, even if their age would suit it.
  return (!place.birdOnly || animal.animalType == AnimalData::Bird) && (isAdult ? place.canSleepAdult : place.canSleepKid);
}

SlotItem::Way Armchair::WayInto(const Slot& slot) const {
  auto way = SlotItem::WayInto(slot);
  way.movesThing = false;
  return way;
}

// ---- Sleeping

void Armchair::ActivateSleep(Ref<GrownAnimal> animal, Slot::Completed onComplete) {
  Receive(NearestPlace(animal, kSleep), animal, std::move(onComplete), [this](const Stay& stay) {
    Enter(stay, [this](const Stay& there) { SleepInside(there); });
  });
}

void Armchair::SleepInside(const Stay& stay) {
  // As a child of the rocking part, the sleeper follows its movement.
  stay.Animal().transform->setParent(armchairBodyTransform);
  Sleep(stay);
}

void Armchair::StandUp(GrownAnimal& animal) {
  // Does nothing for a creature that is not attached to the chair, such as the one that rocks it,
  // so callers need not check.
  if (animal.transform->parent() != armchairBodyTransform.get()) return;
  animal.transform->setParent({});
  animal.transform->setRotation(glm::quat(1, 0, 0, 0));
}

void Armchair::Leave(const Stay& stay) {
  StandUp(stay.Animal());
  SlotItem::Leave(stay);
}

bool Armchair::KidSleeps() const {
  return std::any_of(sleepSlots.begin(), sleepSlots.end(), [](const SleepSlot& place) {
    // A kid that is still on its way or awake does not count, nor does one in a place for birds
    // only.
    const auto kid = place.activeAnimal.as<Kid>();
    return kid && !place.birdOnly && kid->bodyState() == GrownAnimal::ANIMAL_BODY_STATE::Sleeping;
  });
}

// ---- Rocking

void Armchair::ActivateSwing(Ref<GrownAnimal> animal, Slot::Completed onComplete) {
  Receive(FirstPlace(animal, kSwing, false), animal, std::move(onComplete), [this](const Stay& stay) {
    swinging = stay;
    animator->setBool("Swinging", true);
    PlaySwingAnimation();
  });
}

void Armchair::PlaySwingAnimation() {
  SoundManager::Play(transform, &swingSound);
  // The chair can swing without a rocker, for example after a tap, and then only the sound is
  // played.
  if (swinging && !swinging->IsOver()) swinging->Animal().PlayAnimation("interactions/bodyLeftChairSwing01", false, TrackBody);
}

void Armchair::StopSwinging(bool success) {
  // `swinging` must be set here. It is emptied before `End`, so whatever runs from there finds
  // nobody rocking.
  const auto stay = *std::exchange(swinging, std::nullopt);
  animator->setBool("Swinging", false);
  End(stay, success);
}

// Nobody is rocked any more.
void Armchair::onFrame() {
  SlotItem::onFrame();
  // Runs each frame, so a kid that wakes or leaves ends the rocking without having to tell the
  // chair.
  if (swinging && (swinging->IsOver() || !KidSleeps())) StopSwinging(true);
}

void Armchair::Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) {
  if (auto* slot = PlaceOf(animal)) {
    slot->interruptIsInstant = instant;
    StandUp(*animal);
    // Interrupting a sleeper does not end the rocking here; that follows in `onFrame` once no kid
    // sleeps.
    if (swinging && &swinging->Place() == slot) StopSwinging(true);
  }
  if (callback) callback();
}

void Armchair::InterruptAll(bool, const std::string&, Callback callback) {
  // Nobody is sent away; the caller is only told that it can go on.
  if (callback) callback();
}

void Armchair::OnTap() {
  // While somebody rocks the chair, it is moving already and taps are ignored.
  if (!swinging) animator->setTrigger("SwingTrigger");
}

}  // namespace nibbets
