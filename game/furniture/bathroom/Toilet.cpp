/*
 * Runs visits to a toilet cabin and lets the player work its door and flush. A creature that is
 * carried may drop straight in; otherwise it walks to the door, opens it and jumps onto the seat.
 * Both ways meet in `Sit`, which shuts the door and starts `Relieve` to time the visit, flush and
 * let the creature leave. `doorOpen` is shared by visits, taps and carried creatures, so changes
 * to the door go through `OpenDoor`, except for the silent reset after a story.
 */
#include "game/furniture/bathroom/Toilet.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/GrownAnimal.h"
#include "game/house/HouseCreatures.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {
namespace {

constexpr const char* kVisit = "ActivateQPM";

// Compares only x, and the borders themselves are outside. A missing or disabled area contains
// nothing, so the open door cannot be hit while its collider is off.
bool IsWithin(const Ref<Collider2D>& area, float x) {
  if (!area || !area->isEnabled()) return false;
  const auto bounds = area->bounds();
  return bounds.lower.x < x && x < bounds.upper.x;
}

}  // namespace

void Toilet::describe(Type<Toilet>& type) {
  using T = Toilet;
  type.base<SoloItem>().base<Tappable>().field("toiletSlot", &T::toiletSlot).field("doorController", &T::doorController);
  type.field("doorOpenPositionOffset", &T::doorOpenPositionOffset).field("toiletEnterPositionOffset", &T::toiletEnterPositionOffset);
  type.field("mainCollider", &T::mainCollider).field("openDoorCollider", &T::openDoorCollider).field("particleSystem", &T::particleSystem);
  type.field("flushClosedDoorPitch", &T::flushClosedDoorPitch).field("doorOpenSFX", &T::doorOpenSFX).field("doorCloseSFX", &T::doorCloseSFX);
  type.field("flushSFX", &T::flushSFX).field("animalSFXArray", &T::animalSFXArray).method(kVisit, &T::ActivateQPM);
}

void Toilet::onCreated() {
  SoloItem::onCreated();
  Offer(kVisit, toiletSlot);
  StoryTimeManager::OnStoryTimeFinished.add(this, &Toilet::CloseAfterStory);
}

void Toilet::onFrame() {
  SoloItem::onFrame();
  if (toiletSlot.IsEmpty() && HouseCreatures::Instance) OpenForCarried();
}

// ---- The door

void Toilet::OpenDoor(bool open, Callback callback) {
  doorOpen = open;
  SoundManager::Play(Ref<Transform>(transform), open ? &doorOpenSFX : &doorCloseSFX);
  // A flush that is still playing changes its pitch along with the door.
  if (flushSO) flushSO->setPitch(open ? 1 : flushClosedDoorPitch);
  if (doorController) doorController->AnimateDoor(open ? 1 : 0, DOOR_OPEN_TIME, {});
  if (openDoorCollider) openDoorCollider->setEnabled(open);
  if (callback) callback();
}

void Toilet::OpenForCarried() {
  const bool isCarriedOver = IsCarriedOver();
  if (isCarriedOver && !doorOpen) {
    OpenDoor(true);
    doorDragAnimalOpen = true;
  }
  if (isCarriedOver || !doorDragAnimalOpen) return;
  // The flag marks a door that was opened for a carried creature, so one that the player opened
  // stays open. It also outlasts a visit: if the creature drops in, `End` leaves the door open as
  // it found it, and this closes it once the seat is empty and nobody is carried past.
  doorDragAnimalOpen = false;
  if (doorOpen) OpenDoor(false);
}

bool Toilet::IsCarriedOver() const {
  const auto& carried = HouseCreatures::Instance->draggedAnimals;
  return std::any_of(carried.begin(), carried.end(),
                     [this](auto& animal) { return animal && IsWithin(mainCollider, animal->transform->position().x); });
}

// At the end of a story `AnimatedDoorHorizontal` resets its door without a sound; `doorOpen` has to agree with it.
void Toilet::CloseAfterStory(const std::string&) {
  doorOpen = false;
  if (openDoorCollider) openDoorCollider->setEnabled(false);
}

// ---- A visit

void Toilet::ActivateQPM(Ref<GrownAnimal> animal, Slot::Completed onComplete) {
  Receive(FirstPlace(animal, kVisit, false), animal, std::move(onComplete), [this](const Stay& stay) {
    // Has to be read before the visit touches the door, because `End` restores this state.
    wasOpenBefore = doorOpen;
    if (!stay.Place().dropIn || !stay.IsCarried()) return WalkIn(stay);
    if (!doorOpen) OpenDoor(true);
    DropIn(stay, [this](const Stay& inside) { Sit(inside); });
  });
}

SlotItem::Way Toilet::WayInto(const Slot& slot) const {
  auto way = SoloItem::WayInto(slot);
  // The offsets are negated: a z of -1.5 gives a step out of 1.5.
  way.stepOut = -doorOpenPositionOffset.z;
  way.stepAside = -doorOpenPositionOffset.x;
  return way;
}

// The creature walks to the door, opens it, walks in and jumps onto the seat. A walk that is cut short ends the visit.
void Toilet::WalkIn(const Stay& stay) {
  // Captures the stay by value, because the callbacks run after `WalkIn` has returned.
  const auto walk = [this, stay](glm::vec3 offset, std::function<void()> next) {
    const auto arrive = stay.WhileOn([this, stay, next = std::move(next)](bool success) {
      if (success)
        next();
      else
        End(stay, false);
    });
    stay.Grown().WalkTo(transform->position() + offset, arrive, true, true, -1);
  };
  walk(doorOpenPositionOffset, [this, stay, walk] {
    OpenDoor(true);
    stay.Place().originalAnimalPos = Outside(WayInto(stay.Place()));
    walk(toiletEnterPositionOffset, [this, stay] { JumpIn(stay, [this](const Stay& inside) { Sit(inside); }); });
  });
}

void Toilet::Sit(const Stay& stay) {
  OpenDoor(false);
  SoundManager::PlayRandom(Ref<Transform>(transform), animalSFXArray);
  stay.Animal().PlayAnimation("idle/bodyFrontIdle01", true, TrackBody);
  start(Relieve(stay));
}

// The toilet also flushes when the player takes the creature off the seat.
Routine Toilet::Relieve(Stay stay) {
  // `stay` is a parameter by value, because the routine outlives the call that started it and a
  // reference could dangle after the first wait.
  constexpr float kFlushing = 0.25f;
  const double done = Time::game() + TOILET_TIME;
  const auto isDone = [stay, done] { return stay.IsOver() || Time::game() >= done; };
  co_await until(isDone);
  Flush(flushClosedDoorPitch);
  co_await seconds(kFlushing);
  // Asked again, since the stay may have ended before the flush or during the pause.
  if (!stay.IsOver()) Leave(stay);
}

void Toilet::End(const Stay& stay, bool success) {
  if (stay.IsOver()) return;
  // `TidyUp` opens the door to let the creature out; this shuts it again if it was shut before the
  // visit. The comparison avoids a needless door sound.
  if (doorOpen != wasOpenBefore) OpenDoor(wasOpenBefore);
  SoloItem::End(stay, success);
}

// ---- The player

void Toilet::Flush(float pitch) {
  // Kept so that `OpenDoor` can change the pitch and `OnTap` can hold back a second flush.
  flushSO = SoundManager::Play(Ref<Transform>(transform), &flushSFX);
  if (flushSO) flushSO->setPitch(pitch);
}

void Toilet::OnTap() {
  const float x = Camera::main()->screenToWorld(TouchedPlace()).x;
  const bool isOnCabin = IsWithin(mainCollider, x);
  if (isOnCabin && doorOpen) {
    if (flushSO) return;  // no second flush while the first one can still be heard
    Flush(1);
    if (particleSystem) particleSystem->play();
  } else if ((isOnCabin || IsWithin(openDoorCollider, x)) && toiletSlot.IsEmpty()) {
    OpenDoor(!doorOpen);
  }
}

}  // namespace nibbets
