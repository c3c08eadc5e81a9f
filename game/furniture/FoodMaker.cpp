/*
 * Runs a machine's wheel and the countdown to its next food. StartPeriod works out one length and
 * gives it both to a timer in TimerManager and to the display routine, which calls EndPeriod when
 * it reaches zero. StartWheel and StopQPMAnimation switch movements and sound. A runner goes by
 * End, by Interrupt, or unannounced, which MissRunner notices each frame.
 */
#include "game/furniture/FoodMaker.h"

#include "game/backbone/SoundManager.h"
#include "game/backbone/TimerManager.h"
#include "game/furniture/QPMManager.h"

namespace nibbets {
namespace {
constexpr int kDisplay = 0;  // its track
}  // namespace

void FoodMaker::describe(Type<FoodMaker>& type) {
  type.base<QPMMachine>().field("textTransform", &FoodMaker::textTransform);
  type.field("timerTextMin", &FoodMaker::timerTextMin).field("timerTextSec", &FoodMaker::timerTextSec);
  type.field("wheelActive", &FoodMaker::wheelActive).field("wheelStopping", &FoodMaker::wheelStopping);
}

void FoodMaker::onCreated() {
  QPMMachine::onCreated();
  skeletonAnimation->initialise();
  if (textTransform) textTransform->setActive(false);
}

void FoodMaker::onFrame() {
  // Comes first, so that the base class does not work with a runner who has already gone.
  MissRunner();
  QPMMachine::onFrame();
}

// ---- The wheel

void FoodMaker::StartWheel(GrownAnimal& runner) {
  runner.PlayAnimation("movement/bodyRightRun01", true, TrackBody);
  const auto movements = Movements();
  movements->add(kDisplay, Shown(kDisplay, "timer up"), false);
  movements->add(wheel.powerTrack, Shown(wheel.powerTrack, "Nibbet power " + std::to_string(runner.GetParamValue(SLOW_FAST))), true);
  movements->add(wheel.track, Shown(wheel.track, wheel.name + " active"), true);
  // The handle is kept so that a second start adds no second sound and StopQPMAnimation can stop
  // this one.
  if (!wheelActiveSO) wheelActiveSO = SoundManager::Play(Ref<Transform>(transform), &wheelActive, true);
}

void FoodMaker::StopQPMAnimation() {
  // End may call this 1.5 seconds late; if somebody else runs by then, the wheel must go on.
  if (QPMSlot.activeAnimal) return;
  const auto movements = Movements();
  movements->add(kDisplay, Shown(kDisplay, "timer down"), false);
  movements->add(wheel.track, Shown(wheel.track, wheel.name + " off"), true);
  movements->add(wheel.powerTrack, Shown(wheel.powerTrack, "Nibbet power off"), true);
  if (textTransform) textTransform->setActive(false);
  if (wheelActiveSO) wheelActiveSO->Stop();
  wheelActiveSO = nullptr;
  SoundManager::Play(Ref<Transform>(transform), &wheelStopping);
}

// ---- Until the next food is due

int FoodMaker::CalculateTimeForNextItem() const {
  constexpr int kWithoutRunner = 15;
  // Whole-number division drops the rest: power 1 gives 240 / 16 = 15 seconds, the same as without
  // a runner, and power 3 gives 210 / 16 = 13.
  return QPMSlot.activeAnimal ? (255 - 15 * QPMSlot.activeAnimal->GetParamValue(SLOW_FAST)) / 16 : kWithoutRunner;
}

void FoodMaker::StartPeriod() {
  // Read once per period, so a change of power counts only from the next period.
  const int length = CalculateTimeForNextItem();
  SetTimer(length);
  CountDown(length);
}

void FoodMaker::SetTimer(int length) const {
  bool wasCompleted;
  TimerManager::Instance->AddTimer(TimerKey(), std::chrono::seconds(length), TimerAddRule::OverrideTime, wasCompleted)->StartTimer();
}

void FoodMaker::StopTimer() const {
  if (const auto timer = TimerManager::Instance->GetTimer(TimerKey())) timer->StopTimer(false);
}

void FoodMaker::CountDown(int length) {
  // Two routines at once would both write the texts and both reach EndPeriod.
  countdown.stop();
  countdown = start(TimerFor(length));
}

Routine FoodMaker::TimerFor(int length) {
  constexpr int kMinute = 60;
  const auto show = [](const Ref<TextRenderer>& text, int number) {
    if (text) text->setText((number < 10 ? "0" : "") + std::to_string(number));
  };
  if (textTransform) textTransform->setActive(true);
  // A length of 2 shows 2, 1 and 0 but waits and calls OnSecond only twice; the break spares a
  // further second at 00. A length of 75 begins as 01 and 15.
  for (int left = length; left >= 0; --left) {
    show(timerTextMin, left / kMinute);
    show(timerTextSec, left % kMinute);
    if (left == 0) break;
    co_await seconds(1);
    OnSecond();
  }
  EndPeriod();
}

// ---- The runner goes

void FoodMaker::Leave(const Stay& stay) {
  QPMManager::Instance->ReleaseEntry(stay.Animal().animalKey);
  QPMMachine::Leave(stay);
}

void FoodMaker::End(const Stay& stay, bool success) {
  constexpr float kRunsOut = 1.5f;
  if (stay.IsOver()) return;
  QPMManager::Instance->ReleaseEntry(stay.Animal().animalKey);
  // Stops only the routine behind the display; the timer in TimerManager is not touched here.
  countdown.stop();
  QPMMachine::End(stay, success);
  success ? StopQPMAnimation() : static_cast<void>(after(kRunsOut, [this] { StopQPMAnimation(); }));
}

void FoodMaker::Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) {
  if (QPMSlot.activeAnimal != animal) {
    // Somebody who does not run here has nothing to end, but the caller still gets its answer.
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
  if (animal->bodyState() == GrownAnimal::ANIMAL_BODY_STATE::Jumping) return static_cast<void>(start(InterruptOnceLanded(stay, std::move(callback))));
  auto way = WayInto(QPMSlot);
  // Straight out in front: a machine at x 4, z 3 sends the runner to x 4, z 2.
  way.stepOut = 1;
  way.stepAside = 0;
  animal->Jump(Outside(way), -1, -1, false, JumpLandingType::Instant, stay.WhileOn([this, stay, callback](bool success) {
    if (!success) Log::error(type().name + " - Failed EndInteraction Jump: callback returned with failure.");
    // The stay ends whether or not the jump succeeded; a failure is only logged.
    End(stay, false);
    if (callback) callback();
  }), {}, way.jumpOutSound, way.landOutSound);
}

// Nobody turns round in the air.
Routine FoodMaker::InterruptOnceLanded(Stay stay, Callback callback) {
  // Stay and callback are taken by value, because the routine goes on after its caller has
  // returned. If the stay ends during the wait, only the callback is left to call.
  const auto hasLanded = [stay] { return stay.IsOver() || stay.Animal().bodyState() != GrownAnimal::ANIMAL_BODY_STATE::Jumping; };
  co_await until(hasLanded);
  if (!stay.IsOver()) Interrupt(Ref<GrownAnimal>(&stay.Animal()), false, std::move(callback));
  else if (callback) callback();
}

// Somebody took the runner away without a word.
void FoodMaker::MissRunner() {
  const auto runner = QPMSlot.activeAnimal;
  // A reference to a destroyed runner tests as false but keeps its id, so an id without a runner
  // also counts as gone.
  if (!runner.id() || (runner && runner->interactingItem == Ref<ItemBase>(this))) return;
  if (runner) QPMManager::Instance->ReleaseEntry(runner->animalKey);
  // Must be emptied before StopQPMAnimation, which does nothing while there is a runner.
  QPMSlot.activeAnimal = {};
  countdown.stop();
  StopQPMAnimation();
}

}  // namespace nibbets
