/*
 * Runs a round in which a creature carries a pig about and shakes three stars out of it.
 * InteractQPM starts or resumes the round, then PlayFirst, PlayNext and PlayFinal follow one
 * another through the callbacks of the animation sequences, and End closes it. Progress callbacks
 * move the pig and drop the stars at fixed points of the animations. Whether boneFollower is
 * enabled serves as the record of the pig being carried. The number of fallen stars is kept in the
 * saved data, so a resumed round does not pay twice.
 */
#include "game/furniture/machines/PiggyBank.h"

#include <algorithm>

#include "framework/saving/SavedData.h"
#include "game/backbone/TimerManager.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/GrownAnimal.h"
#include "game/furniture/machines/QPMManager.h"
#include "game/house/places/HouseFloor.h"

namespace nibbets {

using AnimationSequencing::AnimationSequencer;

namespace {

// Used only for the payment after an absence. OnFinalProgress has its own three star steps, so
// both places must change together.
constexpr int kStars = 3;

std::string PlaceText(glm::vec3 place) {
  return "(" + std::to_string(place.x) + ", " + std::to_string(place.y) + ", " + std::to_string(place.z) + ")";
}

}  // namespace

void PiggyBank::describe(Type<PiggyBank>& type) {
  using P = PiggyBank;
  type.base<QPMMachine>()
      .base<Tappable>()
      .field("animator", &P::animator)
      .field("boneFollower", &P::boneFollower)
      .field("piggyShadow", &P::piggyShadow);
  type.field("timer", &P::timer)
      .field("firstSequence", &P::firstSequence)
      .field("randomSequences", &P::randomSequences)
      .field("finalSequence", &P::finalSequence);
  type.field("machineJump", &P::machineJump)
      .field("piggy_pickUp", &P::piggy_pickUp)
      .field("piggy_putDown", &P::piggy_putDown)
      .field("piggy_coinDrop", &P::piggy_coinDrop);
  type.method("AnimationEndEvent", &P::AnimationEndEvent);
}

// Remembers where pig and shadow stand at rest, so it has to run before anything moves them.
// PutBack and PutAt depend on both values.
void PiggyBank::onCreated() {
  QPMMachine::onCreated();
  originalPiggyLocalPos = Pig().localPosition();
  originalShadowLocalPos = piggyShadow->transform->localPosition();
}

void PiggyBank::OnTap() {
  if (QPMSlot.activeAnimal) return;
  animator->setTrigger("Click");
  SoundManager::Play(transform, &machineJump);
}

// ---- A creature takes the pig

// The creature stays on the floor beside the pig.
PiggyBank::Way PiggyBank::WayInto(const nibbets::Slot& slot) const {
  auto way = QPMMachine::WayInto(slot);
  way.stepAside = -slot.positionOffset.x;
  way.stepOut = -slot.positionOffset.z;
  // Both steps are set first, because Outside works from the way it is given.
  way.point = Outside(way);
  return way;
}

// Needs a creature in the slot. A higher SLOW_FAST value shortens the round: 1 gives (2700 - 300)
// / 8 = 300 seconds, 5 gives 150.
int PiggyBank::CalculateTimeForNextItem() const { return (2700 - 300 * QPMSlot.activeAnimal->GetParamValue(SLOW_FAST)) / 8; }

void PiggyBank::InteractQPM(const Stay& stay) {
  constexpr float kNear = 2;
  auto& animal = stay.Animal();
  const auto point = WayInto(stay.Place()).point, place = animal.transform->position();
  if (glm::distance(place, point) > kNear) {
    Log::warning("Piggybank interaction start, " + animal.animalKey + " had to be teleported from " + PlaceText(place));
    animal.transform->setPosition(point);
  }
  animal.ActivateShadow(true);
  const auto before = TimerManager::Instance->GetTimer(TIMER_KEY);
  // Without an unfinished timer this is a new round, so the star count starts again. With one, the
  // round is resumed and the count must stay. The check comes before ContinueTimer so that it sees
  // the timer as the last round left it.
  if (!before || before->IsDone()) SavedData::DeleteKey(KEY_GIVEN);
  ContinueTimer(CalculateTimeForNextItem());
  PlayFirst(stay);
}

// ---- What the creature does with the pig

void PiggyBank::PlayFirst(const Stay& stay) {
  AnimationSequencer::PlaySequence(&stay.Animal(), firstSequence, stay.WhileOn([this, stay] { PlayNext(stay); }),
                                   stay.WhileOn([this, stay](int set, float progress) { OnFirstProgress(stay, set, progress); }));
}

// The callback comes many times within a set. The carried state lets the pick-up and the putting
// down happen once each, and the countdown starts together with the pick-up.
void PiggyBank::OnFirstProgress(const Stay& stay, int set, float progress) {
  const bool isCarried = boneFollower->isEnabled();
  if (set == 0 && progress > 0.5f && !isCarried) {
    bool wasCompleted;
    timer->StartTimer(TIMER_KEY, std::chrono::seconds(CalculateTimeForNextItem()), wasCompleted);
    PickUp(stay.Grown());
  }
  if (set == 4 && progress >= 0.5f && isCarried) PutDownBeside(stay.Grown());
}

// Plays random sequences as long as one fits into the time that is left, then the final sequence.
void PiggyBank::PlayNext(const Stay& stay) {
  // No timer counts as no time left, which leads straight to the final sequence.
  const auto left = static_cast<float>(timer->GetTimer() ? timer->GetTimer()->GetTimeLeft() : 0);
  std::vector<SequencePointer> fitting;
  std::ranges::copy_if(randomSequences, std::back_inserter(fitting), [&](auto& filler) { return filler->GetSequenceDuration() < left; });
  // The time is read anew after each sequence. With 40 seconds left, a final sequence of 15 and
  // fillers of 20 and 50, the filler of 20 is played; then 20 are left, it no longer fits, and the
  // final sequence follows.
  if (left <= finalSequence->GetSequenceDuration() || fitting.empty()) return PlayFinal(stay);
  AnimationSequencer::PlaySequence(&stay.Animal(), Random::choice(fitting), stay.WhileOn([this, stay] { PlayNext(stay); }), {});
}

// The step counter lives behind a shared pointer so that it lasts from one progress call to the
// next, even if the callback is copied. A new one is made for each final sequence.
void PiggyBank::PlayFinal(const Stay& stay) {
  AnimationSequencer::PlaySequence(
      &stay.Animal(), finalSequence, stay.WhileOn([this, stay] { End(stay, true); }),
      stay.WhileOn([this, stay, step = std::make_shared<int>(0)](int set, float progress) { OnFinalProgress(stay, *step, set, progress); }));
}

// Takes at most one step for each call, in a fixed order, so that a slow frame cannot skip a star.
void PiggyBank::OnFinalProgress(const Stay& stay, int& step, int set, float progress) {
  const auto hasReached = [&](int wantedSet, float wantedProgress) { return set == wantedSet && progress >= wantedProgress; };
  const bool isCarried = boneFollower->isEnabled();
  if (step == 0 && set == 0 && progress > 0.5f && !isCarried) {
    PickUp(stay.Grown());
  } else if ((step == 1 && hasReached(2, 0.15f)) || (step == 2 && hasReached(3, 0.45f)) || (step == 3 && hasReached(4, 0.75f))) {
    // Steps 1 to 3 double as the numbers of the stars, so the order of steps cannot change without
    // changing what GiveStar saves.
    GiveStar(step);
    SoundManager::Play(transform, &piggy_coinDrop);
  } else if (step == 4 && hasReached(6, 0.5f) && isCarried) {
    PutBack();
    SoundManager::Play(transform, &piggy_putDown);
  } else {
    return;
  }
  ++step;
}

// ---- Where the pig is

void PiggyBank::PickUp(GrownAnimal& animal) {
  // The follower gets its skeleton before it is enabled, so it has one to follow from the start.
  boneFollower->skeleton = animal.skeletonAnimation;
  boneFollower->setEnabled(true);
  piggyShadow->setEnabled(false);
  SoundManager::Play(transform, &piggy_pickUp);
}

void PiggyBank::PutDownBeside(const GrownAnimal& animal) {
  // PutAt wants a local position, so the point beside the creature, 2 units towards negative x, is
  // converted from world space first.
  PutAt(transform->toLocal(animal.transform->position() + glm::vec3(-2, 0.35f, 0.01f)));
  SoundManager::Play(transform, &piggy_putDown);
}

void PiggyBank::PutBack() { PutAt(originalPiggyLocalPos); }

// The follower is switched off first, or it would go on moving the pig with the bone. The shadow
// keeps its distance from the pig at rest: if the pig stood at y = 1 and its shadow at 0.2, a pig
// at 1.5 has its shadow at 0.7.
void PiggyBank::PutAt(glm::vec3 localPosition) {
  boneFollower->setEnabled(false);
  boneFollower->skeleton = nullptr;
  Pig().setLocalPosition(localPosition);
  Pig().setLocalRotation(glm::quat(1, 0, 0, 0));
  piggyShadow->transform->setLocalPosition(localPosition - (originalPiggyLocalPos - originalShadowLocalPos));
  piggyShadow->setEnabled(true);
}

// ---- Stars

// Saves how many stars have fallen, because the game may end between two of them.
void PiggyBank::GiveStar(int number) {
  // In a resumed round with two stars saved, stars 1 and 2 are passed over and only star 3 drops.
  if (number <= SavedData::ReadInt(KEY_GIVEN)) return;
  SpawnReward(static_cast<float>(1 - number));
  SavedData::SetInt(KEY_GIVEN, number);
}

void PiggyBank::GiveOfflineCompletedReward(const std::string& animalKey) {
  // Pays only what is still owed: with one star saved, numbers 3 and 2 drop, with offsets -2 and
  // -1.
  for (int number = kStars; number > 0; --number)
    if (number > SavedData::ReadInt(KEY_GIVEN)) SpawnReward(static_cast<float>(1 - number));
  SavedData::DeleteKey(KEY_GIVEN);
  QPMManager::Instance->ReleaseEntry(animalKey);
}

// ---- The end

void PiggyBank::StopWork() {
  // Works at any point of the round: the timer may be missing, and putting back a pig that already
  // stands in its place changes nothing.
  if (const auto running = TimerManager::Instance->GetTimer(TIMER_KEY)) running->StopTimer(false);
  SavedData::DeleteKey(KEY_GIVEN);
  PutBack();
  if (!QPMSlot.activeAnimal) timer->Hide();  // the creature disappeared before the end of its round
}

void PiggyBank::End(const Stay& stay, bool success) {
  if (stay.IsOver()) return;
  // The key is read from the stay's creature, so this comes before QPMMachine::End closes the
  // stay.
  QPMManager::Instance->ReleaseEntry(stay.Animal().animalKey);
  StopWork();
  QPMMachine::End(stay, success);
}

// The creature is free at once, even if not `instant`, because it stands on the floor and has nothing to jump out of.
void PiggyBank::Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) {
  if (QPMSlot.activeAnimal == animal) {
    // The sequence is stopped before the stay ends. The countdown is hidden here because StopWork
    // does so only when the slot is empty.
    AnimationSequencer::Stop(animal);
    timer->Hide();
    QPMSlot.interruptIsInstant = instant;
    End({this, QPMSlot}, false);
  }
  // Also called if this creature was not the one with the pig, so the caller gets its answer
  // either way.
  if (callback) callback();
}

}  // namespace nibbets
