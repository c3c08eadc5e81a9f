/*
 * Runs the wash from the runner's arrival to the payout, and shows the laundry that a tap puts in.
 * Arrival starts the wheel, the sounds and the countdown; its end leads through `EndPeriod` to
 * `Finish`, which a wash completed in the runner's absence uses, too. The item is kept in the
 * session data, so that a machine created again in the same session still shows it.
 */
#include "game/furniture/machines/WashingMachine.h"

#include "game/backbone/SessionData.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/furniture/machines/QPMManager.h"

namespace nibbets {
namespace {

constexpr int kLoadingTrack = 9;

}  // namespace

void WashingMachine::describe(Type<WashingMachine>& type) {
  using W = WashingMachine;
  type.base<WheelMachine>()
      .base<Tappable>()
      .field("doorOpenSFX", &W::doorOpenSFX)
      .field("doorCloseSFX", &W::doorCloseSFX)
      .field("itemAddSFX", &W::itemAddSFX);
  type.field("startSFX", &W::startSFX).field("activeSFX", &W::activeSFX).field("endSFX", &W::endSFX);
}

void WashingMachine::onCreated() {
  WheelMachine::onCreated();
  // The base class has initialised the skeleton by now, and `PutIn` in turn needs the controller.
  skinController = std::make_unique<BFMSkinController>(skeletonAnimation);
  if (int item; SessionData::TryGetInt(WASHED_ITEM_SESSIONDATA_KEY, item)) PutIn(item);
}

// ---- Laundry

void WashingMachine::PutIn(int item) {
  // Item 3 becomes the skin "objects03".
  skinController->SwapActiveSkin(WASHED_ITEM_SKIN_PREFIX + std::string(item < 10 ? "0" : "") + std::to_string(item));
}

void WashingMachine::OnTap() {
  const auto loading = Movements()->current(kLoadingTrack);
  // The laundry must not change during a wash or while the last tap's movement still plays.
  if (QPMSlot.activeAnimal || (loading && !loading->isComplete())) return;
  const int item = Random::range(1, WASHED_ITEM_COUNT);
  SessionData::SetInt(WASHED_ITEM_SESSIONDATA_KEY, item);
  PutIn(item);
  Movements()->set(kLoadingTrack, "track 9 player click", false)->onEvent.add(this, &WashingMachine::TellLoading);
}

void WashingMachine::TellLoading(const SkeletonEvent& event) {
  const Ref<Transform> place(transform);
  if (event.name == "open") SoundManager::Play(place, &doorOpenSFX);
  if (event.name == "items") SoundManager::Play(place, &itemAddSFX);
  if (event.name == "close") SoundManager::Play(place, &doorCloseSFX);
}

// ---- A creature runs in the wheel

void WashingMachine::InteractQPM(const Stay& stay) {
  StartWheel(stay.Grown());
  SoundManager::Play(Ref<Transform>(transform), &startSFX);
  // After a failed end, the wheel runs on for a moment. A runner who arrives then finds the loop
  // still playing and keeps it.
  if (!machineActiveSO) machineActiveSO = SoundManager::Play(Ref<Transform>(transform), &activeSFX, true);
  ContinuePeriod();
}

// Gives the stars before the runner leaves, so that an interruption on its way out cannot cost them.
void WashingMachine::EndPeriod() {
  if (Runner().IsOver()) return;  // the runner was destroyed a moment ago
  Finish();
  Leave(Runner());
}

void WashingMachine::Finish() {
  // `DropReward` takes 1 off each offset, so the three pieces fly aside by -3, -2 and -1.
  for (const float aside : {-2.0f, -1.0f, 0.0f}) SpawnReward(aside);
  skinController->SwapActiveSkin(DEFAULT_SKIN_NAME);
  SessionData::UnsetInt(WASHED_ITEM_SESSIONDATA_KEY);
}

// Stops the timer, so that a creature that a story has borrowed begins a new round afterwards.
void WashingMachine::End(const Stay& stay, bool success) {
  if (stay.IsOver()) return;
  StopTimer();
  HideCountdown();
  WheelMachine::End(stay, success);
}

void WashingMachine::StopQPMAnimation() {
  // The base method has the same test, but its return would not keep the lines below from
  // silencing a new runner's wash.
  if (QPMSlot.activeAnimal) return;
  WheelMachine::StopQPMAnimation();
  if (machineActiveSO) machineActiveSO->Stop();
  machineActiveSO = nullptr;
  SoundManager::Play(Ref<Transform>(transform), &endSFX);
}

void WashingMachine::GiveOfflineCompletedReward(const std::string& animalKey) {
  Finish();
  // Removes the record and the finished timer, so that the same wash is not paid again at the next
  // spawn.
  QPMManager::Instance->ReleaseEntry(animalKey);
}

}  // namespace nibbets
