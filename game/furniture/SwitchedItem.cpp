/*
 * Lets one creature at a time poke the thing, and by default flips a saved on/off state once the
 * poke has got far enough. `FlipLampSwitch` starts the movement; its progress leads to `OnPoked`
 * and its end to `End`, which interruptions use as well. `user` and `switchCount` tell whether a
 * callback still belongs to the present poke. Reservations are kept in the first slot.
 */
#include "game/furniture/SwitchedItem.h"

#include "framework/saving/SavedData.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/GrownAnimal.h"

namespace nibbets {

void SwitchedItem::onStarted() {
  // Without a saved value the constructor's choice stays; a saved number other than 1 means off.
  turnedOn = SavedData::ReadInt(SavedKey(), turnedOn) == 1;
  if (skeletonAnimation)
    skeletonAnimation->state()->set(0, turnedOn ? "open" : "close", false);
  else
    Show();
}

void SwitchedItem::onFrame() { timeSinceLastChanged += Time::delta(); }

// ---- The poke

void SwitchedItem::FlipLampSwitch(Ref<GrownAnimal> animal, Slot::Completed onComplete) {
  // A newcomer takes over: the earlier creature is reported as unsuccessful before its callback is
  // replaced.
  if (user) End(user, false);
  user = animal;
  onCompleteCallback = std::move(onComplete);
  animal->interactingItem = this;
  Greet(*animal);

  const bool isLeftOfIt = animal->transform->position().x < transform->position().x;
  // The number rises with each poke, so a late callback is ignored even when the same creature
  // pokes again.
  const auto isStillThis = [self = Ref<SwitchedItem>(this), turn = ++switchCount] { return self && self->user && self->switchCount == turn; };
  animal->PlayAnimation(
      isLeftOfIt ? "interactions/bodyRightPoke01" : "interactions/bodyLeftPoke01", false, AnimationTrack::TrackBody,
      [=, this] {
        if (isStillThis()) End(animal, true);
      },
      [=, this, switched = false](float progress) mutable {
        // `switched` lets one poke act only once, at the first progress beyond `touched`.
        if (switched || progress <= touched || !isStillThis()) return;
        switched = true;
        OnPoked();
      });
}

void SwitchedItem::Switch() {
  turnedOn = !turnedOn;
  SavedData::SetInt(SavedKey(), turnedOn);
  timeSinceLastChanged = 0;
  if (skeletonAnimation)
    skeletonAnimation->state()->add(0, turnedOn ? "open" : "close", false);
  else
    Show();
  SoundManager::Play(transform, turnedOn ? &openSound : &closeSound);
}

void SwitchedItem::Show() {
  if (lampOnSprite) lampOnSprite->setEnabled(turnedOn);
}

// An interrupted poke may still play to its end, which must not call `onCompleteCallback` a second time.
void SwitchedItem::End(Ref<GrownAnimal> animal, bool success) {
  if (user != animal) return;
  user = nullptr;
  if (animal) {
    animal->animalAI->SetCurrentAction({});
    animal->interactingItem = nullptr;
    Release(*animal);
  }
  // Emptied before the call, so that the callback may start another poke without losing that one's
  // callback.
  if (const auto onComplete = std::exchange(onCompleteCallback, {})) onComplete(animal, success);
}

// ---- Availability and interruptions

bool SwitchedItem::CheckAvailability(Ref<GrownAnimal> animal, const std::string&, bool checkIntent) {
  // At exactly 5 seconds the answer is still no. The timer starts at that value, so the thing
  // becomes available once a frame has added time.
  if (!animal || !animal->IsAdult() || timeSinceLastChanged <= MIN_CHANGE_TIME) return false;
  return !checkIntent || (!slots.empty() && (!slots[0].intendedAnimal || slots[0].intendedAnimal == animal));
}

void SwitchedItem::DeclareIntent(Ref<GrownAnimal> animal, const std::string& target) {
  // With `checkIntent` set, the check also ensures that a first slot exists.
  if (CheckAvailability(animal, target, true)) slots[0].intendedAnimal = animal;
}

void SwitchedItem::RemoveIntent(Ref<GrownAnimal> animal) {
  if (!slots.empty() && slots[0].intendedAnimal == animal) slots[0].intendedAnimal = nullptr;
}

void SwitchedItem::Interrupt(Ref<GrownAnimal> animal, bool, Callback callback) {
  End(animal, false);
  if (callback) callback();
}

void SwitchedItem::InterruptAll(bool, const std::string&, Callback callback) {
  if (user) End(user, false);
  if (callback) callback();
}

void SwitchedItem::describe(Type<SwitchedItem>& type) {
  using S = SwitchedItem;
  type.base<ItemBase>().field("savedataSuffix", &S::savedataSuffix).field("slots", &S::slots).field("lampOnSprite", &S::lampOnSprite);
  type.field("openSound", &S::openSound).field("closeSound", &S::closeSound).method("FlipLampSwitch", &S::FlipLampSwitch);
}

}  // namespace nibbets
