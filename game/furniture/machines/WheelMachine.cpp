/*
 * Takes a runner through its time in the wheel: starts the wheel and the display, counts a period
 * down, and brings everything to rest when the runner goes. The running count is a routine held in
 * `countdown`, and starting another stops it first. At zero it calls `EndPeriod`, in which a
 * subclass decides what follows. `End` releases the record and stops the count; after a failure it
 * lets the wheel turn a little longer.
 */
#include "game/furniture/machines/WheelMachine.h"

#include "game/backbone/TimerManager.h"
#include "game/creatures/GrownAnimal.h"
#include "game/furniture/machines/QPMManager.h"

namespace nibbets {
namespace {
constexpr int kDisplayTrack = 0;
}  // namespace

void WheelMachine::describe(Type<WheelMachine>& type) {
  type.base<QPMMachine>().base<Wheel>().field("textTransform", &WheelMachine::textTransform);
  type.field("timerTextMin", &WheelMachine::timerTextMin).field("timerTextSec", &WheelMachine::timerTextSec);
}

void WheelMachine::onCreated() {
  QPMMachine::onCreated();
  skeletonAnimation->initialise();
  HideCountdown();
}

// ---- The wheel

void WheelMachine::StartWheel(GrownAnimal& runner) {
  runner.PlayAnimation("movement/bodyRightRun01", true, TrackBody);
  Movements()->add(kDisplayTrack, "track 0 timer up", false);
  Turn(skeletonAnimation, runner);
}

void WheelMachine::StopQPMAnimation() {
  // `End` may call this with a delay, and another runner may have taken the place by then; the
  // wheel must go on for it.
  if (QPMSlot.activeAnimal) return;
  Movements()->add(kDisplayTrack, "track 0 timer down", false);
  HideCountdown();
  RunOut(skeletonAnimation);
}

// ---- The countdown

int WheelMachine::CalculateTimeForNextItem() const {
  constexpr int kWithoutRunner = 15;
  // A faster runner shortens the period: a value of 1 gives 240 / 16 = 15 seconds, and 5 gives 180
  // / 16 = 11, with the fraction dropped.
  return QPMSlot.activeAnimal ? (255 - 15 * QPMSlot.activeAnimal->GetParamValue(SLOW_FAST)) / 16 : kWithoutRunner;
}

void WheelMachine::StartPeriod() {
  const int length = CalculateTimeForNextItem();
  SetTimer(length);
  CountDown(length);
}

void WheelMachine::ContinuePeriod() {
  countdown.stop();
  // The length only counts for a new timer; one that still runs keeps the time it has left.
  countdown = start(FollowTimer(ContinueTimer(CalculateTimeForNextItem())));
}

void WheelMachine::SetTimer(int length) const {
  bool wasCompleted;
  TimerManager::Instance->AddTimer(TimerKey(), std::chrono::seconds(length), TimerAddRule::OverrideTime, wasCompleted)->StartTimer();
}

void WheelMachine::StopTimer() const {
  if (const auto timer = TimerManager::Instance->GetTimer(TimerKey())) timer->StopTimer(false);
}

void WheelMachine::CountDown(int length) {
  countdown.stop();
  countdown = start(TimerFor(length));
}

void WheelMachine::ShowTime(int left) {
  constexpr int kMinute = 60;
  const auto show = [](const Ref<TextRenderer>& text, int number) {
    if (text) text->setText((number < 10 ? "0" : "") + std::to_string(number));
  };
  if (textTransform) textTransform->setActive(true);
  // 125 seconds are shown as "02" and "05".
  show(timerTextMin, left / kMinute);
  show(timerTextSec, left % kMinute);
}

void WheelMachine::HideCountdown() {
  if (textTransform) textTransform->setActive(false);
}

Routine WheelMachine::TimerFor(int length) {
  // A length of 3 shows 3, 2 and 1 and calls `OnSecond` three times before the period ends. A
  // length of 0 ends it at once.
  for (int left = length; left > 0; --left) {
    ShowTime(left);
    co_await seconds(1);
    OnSecond();
  }
  ShowTime(0);
  EndPeriod();
}

// Reads the time left from the timer instead of counting seconds, so that time in the background counts, too.
Routine WheelMachine::FollowTimer(std::shared_ptr<Timer> timer) {
  while (const auto left = timer->GetTimeLeft()) {
    ShowTime(static_cast<int>(left));
    // The next value may be lower by more than one, for example after a stay in the background.
    co_await until([&] { return timer->GetTimeLeft() != left; });
  }
  ShowTime(0);
  EndPeriod();
}

// ---- The runner goes

void WheelMachine::Leave(const Stay& stay) {
  // The record goes before the creature does, so a restart during its way out does not put it
  // back. `End` then finds no record to release.
  QPMManager::Instance->ReleaseEntry(stay.Animal().animalKey);
  QPMMachine::Leave(stay);
}

void WheelMachine::End(const Stay& stay, bool success) {
  constexpr float kRunsOut = 1.5f;
  if (stay.IsOver()) return;
  QPMManager::Instance->ReleaseEntry(stay.Animal().animalKey);
  countdown.stop();
  QPMMachine::End(stay, success);
  if (success)
    StopQPMAnimation();
  else
    after(kRunsOut, [this] { StopQPMAnimation(); });
}

void WheelMachine::Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) {
  // For a creature that does not run here there is nothing to end, but the caller still gets its
  // callback.
  if (QPMSlot.activeAnimal != animal) {
    if (callback) callback();
    return;
  }
  const auto stay = Runner();
  QPMSlot.interruptIsInstant = instant;
  if (instant) {
    End(stay, false);
    if (callback) callback();
    return;
  }
  // A creature in mid-jump is left to land first; `InterruptOnceLanded` then calls this method
  // again.
  if (animal->bodyState() == GrownAnimal::ANIMAL_BODY_STATE::Jumping) {
    start(InterruptOnceLanded(stay, std::move(callback)));
    return;
  }
  auto way = WayInto(QPMSlot);
  // A shorter step than the 1.5 that `QPMMachine::WayInto` sets.
  way.stepOut = 1;
  way.stepAside = 0;
  animal->Jump(Outside(way), -1, -1, false, JumpLandingType::Instant, stay.WhileOn([this, stay, callback](bool success) {
    if (!success) Log::error(type().name + " - Failed EndInteraction Jump: callback returned with failure.");
    End(stay, false);
    if (callback) callback();
  }),
               {}, way.jumpOutSound, way.landOutSound);
}

Routine WheelMachine::InterruptOnceLanded(Stay stay, Callback callback) {
  co_await stay.Landing();
  // The stay may have ended during the jump. The callback is called in that case, too.
  if (!stay.IsOver())
    Interrupt(Ref<GrownAnimal>(&stay.Grown()), false, std::move(callback));
  else if (callback)
    callback();
}

// `MissRunner` empties the place before it calls this; otherwise `StopQPMAnimation` would return
// at its first line.
void WheelMachine::StopWork() {
  countdown.stop();
  StopQPMAnimation();
}

}  // namespace nibbets
