/*
 * Runs a shelf whose single place serves kids who hang from it and grown-ups who dust it. Both
 * uses go through `Activate`, which finds the place or reports failure. A kid then enters the
 * place and swings a set number of times, while a chain of timed cries runs beside the animation;
 * a grown-up wipes with a cloth to a looped sound. `End` undoes what either use has started. A tap
 * moves the things on the shelf only while the place is empty.
 */
#include "game/furniture/toys/Bookshelf.h"

#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/Animal.h"
#include "game/house/HouseCreatures.h"

namespace nibbets {
namespace {

constexpr const char* kHang = "ActivateHanging";
constexpr const char* kDust = "ActivateDusting";
constexpr AnimationTrack kHops = Track01;
const AttachmentData kCloth{"object", "storytime objects", "cleaning cloth"};

}  // namespace

void Bookshelf::onCreated() {
  PlayThing::onCreated();
  // Both uses offer the same place, so a creature there keeps out the other use as well.
  Offer(kHang, slot);
  Offer(kDust, slot);
}

void Bookshelf::describe(Type<Bookshelf>& type) {
  using B = Bookshelf;
  type.base<SlotItem>().base<Tappable>().field("slot", &B::slot).field("animator", &B::animator).field("jumpSound", &B::jumpSound);
  type.field("landingSound1", &B::landingSound1).field("landingSound2", &B::landingSound2).field("cleaningSound", &B::cleaningSound);
  type.field("swingingSound", &B::swingingSound).field("swingingAnimalSounds", &B::swingingAnimalSounds);
  type.method(kHang, &B::ActivateHanging).method(kDust, &B::ActivateDusting).method("AnimationEndEvent", &B::AnimationEndEvent);
}

bool Bookshelf::Suits(const Slot&, const Animal& animal, const std::string& target) { return animal.IsAdult() == (target == kDust); }

SlotItem::Way Bookshelf::WayInto(const Slot& place) const {
  auto way = PlayThing::WayInto(place);
  way.stepOut = 1.5f;
  way.hangsThere = true;
  way.landInSound.clear();
  return way;
}

bool Bookshelf::InvitesCarried() const { return HouseCreatures::Instance->isKidBeingDragged; }

// `Receive` refuses a creature silently; here `onComplete` is called then, too.
void Bookshelf::Activate(const char* use, Ref<GrownAnimal> animal, Slot::Completed onComplete, const Act& act) {
  auto* place = FirstPlace(animal, use, false);
  // `onComplete` is moved only on this path, which returns, so the refusal below can still call
  // it.
  if (place) return Receive(place, animal, std::move(onComplete), act);
  Refuse(animal);
  if (onComplete) onComplete(animal, false);
}

// ---- Hanging

void Bookshelf::ActivateHanging(Ref<GrownAnimal> animal, Slot::Completed onComplete) {
  Activate(kHang, animal, std::move(onComplete), [this](const Stay& stay) { Enter(stay, [this](const Stay& there) { Hang(there); }); });
}

void Bookshelf::Hang(const Stay& stay) {
  const int swings = Random::range(3, 6);
  SingWhileSwinging(stay, swings);
  stay.Animal().PlayLoopAnimation("storytime/bodyBackSwing01", swings, TrackBody, stay.WhileOn([this, stay] {
    // The cries keep their own time, so they are stopped when the swings are done, even if one is
    // still due.
    swingSoundCoroutine.stop();
    Leave(stay);
  }));
}

// Plays one cry after the other, with a creak each. The cries of content last as long as a swing.
void Bookshelf::SingWhileSwinging(const Stay& stay, int swings) {
  swingSoundCoroutine.stop();
  // With 3 swings the calls carry 3, 2, 1 and 0: three cries, and the last call only ends the
  // chain. Without cries in content there is no creak either.
  if (swings <= 0 || stay.IsOver() || swingingAnimalSounds.empty()) return;
  SoundManager::Play(transform, &swingingSound);
  auto& cry = Random::choice(swingingAnimalSounds);
  SoundManager::Play(transform, &cry);
  const auto clip = cry.Clip();
  swingSoundCoroutine = after(clip ? clip->length() : 1, [this, stay, swings] { SingWhileSwinging(stay, swings - 1); });
}

// ---- Dusting

void Bookshelf::ActivateDusting(Ref<GrownAnimal> animal, Slot::Completed onComplete) {
  Activate(kDust, animal, std::move(onComplete), [this](const Stay& stay) {
    // Only a carried grown-up may have to be dropped in first; one who walked here starts dusting
    // at once.
    if (stay.IsCarried() && stay.Place().dropIn) return DropIn(stay, [this](const Stay& there) { Dust(there); });
    Dust(stay);
  });
}

void Bookshelf::Dust(const Stay& stay) {
  stay.Animal().ActivateAttachment(kCloth);
  soundObject = SoundManager::Play(transform, &cleaningSound, true);
  const int wipes = Random::range(4, 8);
  // The hops have a track of their own, so that they go on beside the wiping until `End` resets
  // it.
  stay.Animal().spineAnimationsController->SetAnimation("interactions/rootHopUp01", kHops, true);  // the shelf hangs above a grown-up's head
  stay.Animal().PlayLoopAnimation("interactions/bodyBackLeftPickUp01", wipes, TrackBody, stay.WhileOn([this, stay] { End(stay, true); }));
}

void Bookshelf::End(const Stay& stay, bool success) {
  if (soundObject) soundObject->Stop();
  soundObject = {};
  swingSoundCoroutine.stop();
  // Done before the base class ends the stay, while the creature still belongs to it.
  if (!stay.IsOver()) {
    stay.Animal().DeactivateAttachment(kCloth);
    stay.Animal().spineAnimationsController->ResetTrack(kHops);
  }
  PlayThing::End(stay, success);
}

// ---- The player

void Bookshelf::OnTap() {
  if (!slot.IsEmpty()) return;
  animator->setTrigger("Click");
  SoundManager::Play(transform, &jumpSound);
}

void Bookshelf::AnimationEndEvent() {
  SoundManager::Play(transform, &landingSound1);
  SoundManager::Play(transform, &landingSound2);
}

}  // namespace nibbets
