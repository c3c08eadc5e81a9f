#include "game/furniture/machines/MassageChair.h"

#include "framework/saving/SavedData.h"
#include "game/backbone/TimerManager.h"
#include "game/creatures/GrownAnimal.h"
#include "game/progression/eggs/AnimalTimer.h"

namespace nibbets {
namespace {

constexpr const char* kSit = "ActivateChair";
constexpr int kSeatTrack = 1;  // the skeleton's track on which the seat moves below its sitter
constexpr glm::vec4 kWhite{1}, kGrey{0.5f, 0.5f, 0.5f, 1};

}  // namespace

void MassageChair::describe(Type<MassageChair>& type) {
  using M = MassageChair;
  type.base<SlotItem>().base<Wheel>().field("chairSlot", &M::chairSlot).field("machineSlot", &M::machineSlot).field("timerText", &M::timerText);
  type.field("chairJumpOutOffset", &M::chairJumpOutOffset)
      .field("machineJumpOutOffset", &M::machineJumpOutOffset)
      .field("givenCurrency", &M::givenCurrency);
  type.method(kRun, &M::ActivateQPM).method(kSit, &M::ActivateChair);
}

void MassageChair::onCreated() {
  SoloItem::onCreated();
  Offer(kSit, chairSlot);
  Offer(kRun, machineSlot);
}

// Creatures do not return to the chair after a restart, so the timer of their massage ends.
void MassageChair::onStarted() {
  if (const auto left = TimerManager::Instance->GetTimer(TIMER_KEY)) left->StopTimer(false);
}

std::vector<Slot*> MassageChair::InvitingPlaces() const { return {PlacesFor(kSit).front(), PlacesFor(kRun).front()}; }

// ---- Getting in

SlotItem::Way MassageChair::WayInto(const Slot& slot) const {
  auto way = SoloItem::WayInto(slot);
  const auto out = &slot == &chairSlot ? chairJumpOutOffset : machineJumpOutOffset;
  way.stepAside = -out.x;
  way.stepOut = -out.z;
  return way;
}

void MassageChair::ActivateQPM(Ref<GrownAnimal> animal, Slot::Completed onComplete) {
  Receive(FirstPlace(animal, kRun, false), animal, std::move(onComplete),
          [this](const Stay& stay) { Enter(stay, [this](const Stay& there) { Settle(there); }); });
}

void MassageChair::ActivateChair(Ref<GrownAnimal> animal, Slot::Completed onComplete) {
  Receive(FirstPlace(animal, kSit, false), animal, std::move(onComplete),
          [this](const Stay& stay) { Enter(stay, [this](const Stay& there) { Settle(there); }); });
}

void MassageChair::Settle(const Stay& stay) {
  stay.Animal().PlayAnimation("idle/bodyLeftIdle01", true, TrackBody);
  waitsAlone = 0;
  if (!IsChair(stay)) {
    runner = stay;
    return;
  }
  sitter = stay;
  skeletonAnimation->state()->add(kSeatTrack, "track 1 pet on", false);
}

// An interruption does not stop a creature that still jumps in: it would settle and wait for a partner. So it is interrupted
// again once it has landed.
void MassageChair::Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) {
  auto* slot = PlaceOf(animal);
  if (slot && !instant && animal->bodyState() == GrownAnimal::ANIMAL_BODY_STATE::Jumping) start(InterruptOnceLanded({this, *slot}));
  SoloItem::Interrupt(animal, instant, std::move(callback));
}

Routine MassageChair::InterruptOnceLanded(Stay stay) {
  co_await stay.Landing();
  if (!stay.IsOver()) SoloItem::Interrupt(Ref<GrownAnimal>(&stay.Grown()), false, {});
}

// ---- Each frame

void MassageChair::onFrame() {
  SoloItem::onFrame();
  if (activeTimer)
    FollowTimer();
  else
    Wait();
}

// Starts the massage when both creatures are in their places. A creature that is alone gives the player `kPatience` seconds to
// bring a partner. Then the sitter leaves, and the runner once it is tired or hungry. Neither leaves while its partner is
// getting in.
void MassageChair::Wait() {
  constexpr float kPatience = 10;
  const auto waits = [](const std::optional<Stay>& stay) {
    return IsThere(stay) && stay->Grown().bodyState() == GrownAnimal::ANIMAL_BODY_STATE::Animating;
  };
  if (waits(sitter) && waits(runner)) return Begin();
  const auto& alone = machineSlot.IsEmpty() ? sitter : runner;
  if (!waits(alone) || (!chairSlot.IsEmpty() && !machineSlot.IsEmpty())) return;
  waitsAlone += Time::delta();
  auto& animal = alone->Grown();
  const bool wantsToLeave = IsChair(*alone) || animal.GetNeedValue(ENERGY) == 0 || animal.GetNeedValue(HUNGER) == 0;
  if (waitsAlone >= kPatience && wantsToLeave) SendAway(alone);
}

int MassageChair::CalculateTimeForNextItem() const { return (1020 - 60 * runner->Grown().GetParamValue(SLOW_FAST)) / 16; }

void MassageChair::Begin() {
  runner->Animal().PlayAnimation("movement/bodyLeftRun01", true, TrackBody);
  sitter->Animal().PlayAnimation("interactions/bodyLeftMassageChair", true, TrackBody);
  Turn(skeletonAnimation, runner->Grown());
  bool wasCompleted;
  activeTimer =
      TimerManager::Instance->AddTimer(TIMER_KEY, std::chrono::seconds(CalculateTimeForNextItem()), TimerAddRule::OverrideTime, wasCompleted);
  activeTimer->StartTimer();
  SavedData::SetString(ACTIVE_ANIMAL_SAVEDATA_KEY, sitter->Animal().animalKey + ";" + runner->Animal().animalKey);
  timerText->setColour(kWhite);
}

void MassageChair::FollowTimer() {
  if (!IsThere(sitter) || !IsThere(runner)) return BreakOff();
  const auto left = activeTimer->GetTimeLeft();
  if (left <= 0) return Finish();
  timerText->setText(AnimalTimer::TimeText(left));
}

// ---- The end

void MassageChair::Finish() {
  StopCycle();
  const auto sitting = *sitter;
  SendAway(runner);
  TidyUp(sitting);
  JumpOut(sitting, [this, sitting](bool success) {
    if (success)
      GiveStar(sitting);
    else
      End(sitting, false);
  });
}

void MassageChair::GiveStar(const Stay& stay) {
  constexpr glm::vec3 kThrow{-2.8f, 12, -0.2f};
  stay.Grown().DropCurrency(givenCurrency.name, 1, kThrow, stay.WhileOn([this, stay] { End(stay, true); }), false);
}

void MassageChair::StopCycle() {
  activeTimer->StopTimer(false);
  activeTimer = nullptr;
  timerText->setText("00:00");
  timerText->setColour(kGrey);
  RunOut(skeletonAnimation);
}

// Ends the massage when one of the two creatures leaves, and sends the other one away, too.
void MassageChair::BreakOff() {
  if (!activeTimer) return;
  StopCycle();
  SendAway(sitter);
  SendAway(runner);
}

void MassageChair::SendAway(const std::optional<Stay>& who) {
  if (const auto stay = who; IsThere(stay)) Leave(*stay);
}

void MassageChair::TidyUp(const Stay& stay) {
  constexpr float kSoon = 0.5f, kFade = 0.5f;
  if (IsChair(stay))
    sitter.reset();
  else
    runner.reset();
  BreakOff();
  const auto movements = skeletonAnimation->state();
  const auto seat = movements->current(kSeatTrack);
  if (IsChair(stay) && seat) movements->addEmpty(kSeatTrack, kFade, seat->trackTime() + kSoon);
}

void MassageChair::End(const Stay& stay, bool success) {
  if (stay.IsOver()) return;
  TidyUp(stay);
  SoloItem::End(stay, success);
}

}  // namespace nibbets
