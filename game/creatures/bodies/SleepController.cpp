/*
 * Runs a sleep as a routine that plays movements and counts time up to the end given in the sleep
 * data. `StartSleepFor` starts `Sleep`, which loops the breathing movement, lets the creature stir
 * at intervals and then hands over to `Wake`. `End` cuts this short, either at once or by running
 * `Wake` in place of `Sleep`. A natural and a forced end both go through `Finish`, which hands out
 * the stored callbacks. `Init` has to fill the lists before the first sleep.
 */
#include "game/creatures/bodies/SleepController.h"

#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/GrownAnimal.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

void SleepController::describe(Type<SleepController>& type) {
  using S = SleepController;
  type.field("stayRefs", &S::stayRefs);
  type.field("sleepStartRightRefs", &S::sleepStartRightRefs).field("sleepStartLeftRefs", &S::sleepStartLeftRefs);
  type.field("sleepRightRefs", &S::sleepRightRefs).field("sleepLeftRefs", &S::sleepLeftRefs);
  type.field("sleepStopRightRefs", &S::sleepStopRightRefs).field("sleepStopLeftRefs", &S::sleepStopLeftRefs);
  type.field("sleepActionRightRefs", &S::sleepActionRightRefs).field("sleepActionLeftRefs", &S::sleepActionLeftRefs);
  type.field("sleepTurnRightRefs", &S::sleepTurnRightRefs).field("sleepTurnLeftRefs", &S::sleepTurnLeftRefs);
}

void SleepController::Init() {
  BaseAnimationController::Init();
  AddRefs(stays, stayRefs, TrackBody);
  AddRefs(sleepStartRights, sleepStartRightRefs, TrackBody);
  AddRefs(sleepStartLefts, sleepStartLeftRefs, TrackBody);
  AddRefs(sleepRights, sleepRightRefs, TrackBody);
  AddRefs(sleepLefts, sleepLeftRefs, TrackBody);
  AddRefs(sleepStopRights, sleepStopRightRefs, TrackBody);
  AddRefs(sleepStopLefts, sleepStopLeftRefs, TrackBody);
  AddRefs(sleepActionRights, sleepActionRightRefs, TrackBody);
  AddRefs(sleepActionLefts, sleepActionLeftRefs, TrackBody);
  AddRefs(sleepTurnRights, sleepTurnRightRefs, TrackBody);
  AddRefs(sleepTurnLefts, sleepTurnLeftRefs, TrackBody);
}

void SleepController::StartSleepFor(SleepData sleep, Direction dir, Ending onEnd) {
  if (IsSleeping) Log::warning("Attempted to inititate a sleep cycle when there is an active one already!");
  // A sleep still under way is stopped here without `Finish`, and its `onSleepEnd` is replaced, so
  // just the new one will be called.
  sleeping.stop();
  data = sleep;
  sleepDirection = dir;
  onSleepEnd = std::move(onEnd);
  IsSleeping = true;
  sleeping = start(Sleep());
}

// A creature that wakes up in a story's picture would get off its bed and stand between the actors until the story ends. An actor
// wakes in time, since the story may wait for it.
bool SleepController::SleepsThroughStory() const {
  if (!StoryTimeManager::IsPlaying()) return false;
  const auto animal = object->get<GrownAnimal>();
  return animal && animal->behaviourState != GrownAnimal::ANIMAL_BEHAVIOUR_STATE::Manual;
}

Routine SleepController::Sleep() {
  isStopping = false;
  const auto now = Time::unixSeconds();
  if (now == data.start) PlayAloud(Side(sleepStartRights, sleepStartLefts));
  SleepOn();
  // Starts from the clock but then grows by frame times, which is why a pause of the game prolongs
  // the sleep.
  timer = static_cast<double>(now);
  float sinceStirring = 0;
  float untilStirring = Random::range(MIN_TIME, MAX_TIME);
  // While a story holds the creature asleep, `timer` runs on past `data.end`.
  while (timer < static_cast<double>(data.end) || SleepsThroughStory()) {
    sinceStirring += Time::delta();
    timer += Time::delta();
    if (sinceStirring >= untilStirring) {
      Stir();
      sinceStirring = 0;
      untilStirring = Random::range(MIN_TIME, MAX_TIME);
    }
    co_await nextFrame();
  }
  co_await Wake(true);
}

void SleepController::Stir() {
  if (Random::chance(TURN_AROUND_CHANCE)) {
    // The turn is played for the side on which the creature still lies. The direction changes
    // afterwards, so that `SleepOn` picks the loop for the new side.
    PlayAloud(Side(sleepTurnRights, sleepTurnLefts));
    sleepDirection = sleepDirection == Direction::Right ? Direction::Left : Direction::Right;
  } else {
    PlayAloud(Side(sleepActionRights, sleepActionLefts));
  }
  SleepOn();
}

void SleepController::SleepOn() {
  const auto loop = Queue(Side(sleepRights, sleepLefts), true);
  if (!loop) return;
  const auto breathe = [this] {
    // The loop may still report a start or an end while the creature wakes up; without this check
    // the breathing would sound again after `StopSound`.
    if (!isStopping) Sound(Side(sleepRights, sleepLefts));
  };
  loop->onStart.add(this, breathe);
  loop->onComplete.add(this, breathe);
}

Routine SleepController::Wake(bool success) {
  StopSound();
  // Has to be set before the waking movement replaces the loop, because `breathe` checks it. It
  // also tells `End` that waking is under way.
  isStopping = true;
  auto& waking = Side(sleepStopRights, sleepStopLefts);
  const auto entry = Play(waking, false);
  Sound(waking);
  co_await PlayedOut(entry);
  Finish(success);
}

void SleepController::End(bool instant, Callback callback) {
  if (!IsSleeping) return;
  StopSound();
  if (instant) {
    // Stopping the routine also stops a `Wake` that would have reached `Finish`, so `Finish` is
    // called here instead.
    sleeping.stop();
    wakeCallback = Both(std::move(wakeCallback), std::move(callback));  // the caller of an earlier, gentle `End` may still wait
    Finish(false);
  } else if (isStopping) {
    // The waking movement is not started again; this callback waits for the end of the one that
    // plays, and `Finish` calls it last.
    endCallback = Both(std::move(endCallback), std::move(callback));
  } else {
    sleeping.stop();
    wakeCallback = std::move(callback);
    sleeping = start(Wake(false));
  }
}

// Takes all callbacks out of the members first, since any of them may put the creature to sleep again.
void SleepController::Finish(bool success) {
  IsSleeping = false;
  // At least 1, so that equal or reversed times do not divide by zero or turn the sign round. A
  // sleep from 1000 to 1600 that is ended at 1300 reports 300 / 600 = 0.5. The value can exceed 1
  // if a story kept the creature asleep beyond `data.end`.
  const auto length = static_cast<double>(std::max<std::int64_t>(data.end - data.start, 1));
  const float slept = success ? 1 : static_cast<float>((timer - static_cast<double>(data.start)) / length);
  const auto woken = std::exchange(wakeCallback, {});
  const auto report = std::exchange(onSleepEnd, {});
  const auto last = std::exchange(endCallback, {});
  if (woken) woken();
  if (report) report(success, slept);
  if (last) last();
}

void SleepController::PlayAloud(List& list) {
  Play(list, false);
  // `Sound` takes the sound of the row chosen last, so the movement has to be chosen first.
  Sound(list);
}

void SleepController::Sound(List& list) {
  if (auto* sound = list.GetCurrentSound()) sleepSound = SoundManager::Play(Ref<Transform>(transform), sound);
}

void SleepController::StopSound() {
  if (sleepSound) sleepSound->Stop();
}

}  // namespace nibbets
