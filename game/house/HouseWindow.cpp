/*
 * Lets one creature at a time poke a window open or closed, and remembers the result in SavedData.
 * FlipLampSwitch starts the poke animation, whose progress triggers Switch and whose end triggers
 * End; interruptions go to End as well. The user and switchCount decide whether a late animation
 * callback still counts.
 */
#include "game/house/HouseWindow.h"

#include "framework/SavedData.h"
#include "game/backbone/SoundManager.h"
#include "game/creatures/Adult.h"

namespace nibbets {

// A window that was never poked has no saved value, so the default 0 leaves it closed.
void HouseWindow::onStarted() {
  turnedOn = SavedData::ReadInt(SavedKey(), 0) == 1;
  if (lampOnSprite) lampOnSprite->setEnabled(turnedOn);
}

// Counting starts at MIN_CHANGE_TIME, so the window is ready once the first frame has added some
// time. After a switch it restarts from 0: at 5.0 seconds a creature is still refused, at 5.1 it
// is accepted.
void HouseWindow::onFrame() { timeSinceLastChanged += Time::delta(); }

// ---- The poke

void HouseWindow::FlipLampSwitch(Ref<GrownAnimal> animal, Slot::Completed onComplete) {
  constexpr float kTouched = 0.7f;  // the share of the poke after which the paw is at the window
  // Must come before the new callback is stored, or the earlier creature's waiting caller would
  // never hear that its poke failed.
  if (user) End(user, false);
  user = animal;
  onCompleteCallback = std::move(onComplete);
  animal->interactingItem = this;

  // A creature at x 2 and a window at x 5 give the poke to the right.
  const bool isLeftOfIt = animal->transform->position().x < transform->position().x;
  // The count matters when the same creature pokes twice: the first poke holds turn 1, the second
  // raises the count to 2, and a late callback of the first is ignored although the user matches.
  const auto isStillThis = [self = Ref<HouseWindow>(this), turn = ++switchCount] { return self && self->user && self->switchCount == turn; };
  animal->PlayAnimation(
      isLeftOfIt ? "interactions/bodyRightPoke01" : "interactions/bodyLeftPoke01", false, AnimationTrack::TrackBody,
      [=, this] {
        if (isStillThis()) End(animal, true);
      },
      [=, this, switched = false](float progress) mutable {
        // Progress is reported repeatedly, so the flag lets the window flip once per poke.
        // Interrupted at 0.5 it stays as it was; interrupted at 0.8 it has already changed, though
        // the caller is told false.
        if (switched || progress <= kTouched || !isStillThis()) return;
        switched = true;
        Switch();
      });
}

void HouseWindow::Switch() {
  turnedOn = !turnedOn;
  SavedData::SetInt(SavedKey(), turnedOn);
  timeSinceLastChanged = 0;
  if (skeletonAnimation) {
    skeletonAnimation->state()->add(0, turnedOn ? "open" : "close", false);
    SoundManager::Play(transform, turnedOn ? &openSound : &closeSound);
  } else if (lampOnSprite) {
    lampOnSprite->setEnabled(turnedOn);
  }
}

// An interrupted poke may still run to its end, so whoever waits is told only once.
void HouseWindow::End(Ref<GrownAnimal> animal, bool success) {
  if (user != animal) return;
  user = nullptr;
  if (animal) {
    animal->animalAI->SetCurrentAction({});
    animal->interactingItem = nullptr;
  }
  // The member is emptied before the call, so the callback may start another poke without its new
  // callback being lost.
  if (const auto onComplete = std::exchange(onCompleteCallback, {})) onComplete(animal, success);
}

// ---- Whose turn it is

bool HouseWindow::CheckAvailability(Ref<GrownAnimal> animal, const std::string&, bool checkIntent) {
  if (!dynamic_cast<Adult*>(animal.get()) || timeSinceLastChanged <= MIN_CHANGE_TIME) return false;
  // Without checkIntent the slots are ignored; with it, a window without slots is refused.
  return !checkIntent || (!slots.empty() && (!slots[0].intendedAnimal || slots[0].intendedAnimal == animal));
}

void HouseWindow::DeclareIntent(Ref<GrownAnimal> animal, const std::string& target) {
  // The check with true also proves that slots[0] exists.
  if (CheckAvailability(animal, target, true)) slots[0].intendedAnimal = animal;
}

void HouseWindow::RemoveIntent(Ref<GrownAnimal> animal) {
  if (!slots.empty() && slots[0].intendedAnimal == animal) slots[0].intendedAnimal = nullptr;
}

// The callback runs even if this creature was not the user.
void HouseWindow::Interrupt(Ref<GrownAnimal> animal, bool, Callback callback) {
  End(animal, false);
  if (callback) callback();
}

void HouseWindow::InterruptAll(bool, const std::string&, Callback callback) {
  if (user) End(user, false);
  if (callback) callback();
}

void HouseWindow::describe(Type<HouseWindow>& type) {
  using W = HouseWindow;
  type.base<ItemBase>().field("savedataSuffix", &W::savedataSuffix).field("slots", &W::slots).field("lampOnSprite", &W::lampOnSprite);
  type.field("openSound", &W::openSound).field("closeSound", &W::closeSound).method("FlipLampSwitch", &W::FlipLampSwitch);
}

}  // namespace nibbets
