#include "game/furniture/food/BabyFoodMachine.h"

#include <algorithm>

#include "framework/saving/SavedData.h"
#include "game/backbone/TimerManager.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/furniture/machines/QPMManager.h"
#include "game/house/HouseCreatures.h"
#include "game/progression/TutorialManager.h"
#include "services/ads_analytics/analytics/AnalyticsWrapper.h"

// How the machine makes milk. What becomes of the bottles is in `BabyFoodMachineGuests.cpp`.
namespace nibbets {
namespace {

enum Track { Making = 1, Tap = 7 };
constexpr int kStoryPeriod = 3;  // seconds
constexpr int kStoryBottles = 2;

// Bottles are filled from right to left; number 1 is the first.
AttachmentData BottleInPlace(int number) {
  constexpr const char* kPlaces[] = {"right", "middle", "left"};
  const std::string name = std::string("bottle ") + kPlaces[number - 1];
  return {"default", name + " target", name};
}
int SlideTrack(int bottle) { return bottle + 1; }
std::string SlideOf(int bottle) { return "track " + std::to_string(SlideTrack(bottle)) + " bottle slide " + std::to_string(bottle); }

}  // namespace

void BabyFoodMachine::describe(Type<BabyFoodMachine>& type) {
  using B = BabyFoodMachine;
  type.base<WheelMachine>().base<Tappable>().field("foodItemSlots", &B::foodItemSlots).field("bottleTemplate", &B::bottleTemplate);
  type.field("foodAskingOffset", &B::foodAskingOffset).field("bottleMaking", &B::bottleMaking).field("bottleSlide", &B::bottleSlide);
  type.field("counterNumberChange", &B::counterNumberChange).field("tapSound", &B::tapSound);
  type.method("ActivateAskForFood", &B::ActivateAskForFood).method("StorytimeActivateQPM", &B::StorytimeActivateQPM);
}

void BabyFoodMachine::onCreated() {
  WheelMachine::onCreated();
  skinController = std::make_unique<BFMSkinController>(skeletonAnimation);
  activeFoodItems = std::clamp(SavedData::ReadInt(KEY_SAVEDATA_BOTTLES), 0, MAX_BOTTLES);
  for (int bottle = MAX_BOTTLES; bottle > activeFoodItems; --bottle) skinController->UnloadSlotSkin(BottleInPlace(bottle));
  HouseCreatures::Instance->babyFoodMachine = this;
}

void BabyFoodMachine::onFrame() {
  RefillForBeginners();
  WheelMachine::onFrame();
}

void BabyFoodMachine::OnTap() {
  const auto wobble = Movements()->current(Tap);
  if (QPMSlot.activeAnimal || (wobble && !wobble->isComplete())) return;
  Movements()->set(Tap, "track 7 player tap", false);
  SoundManager::Play(Ref<Transform>(transform), &tapSound);
}

// ---- Bottles

// False if the machine is full.
bool BabyFoodMachine::SpawnBottle() {
  if (activeFoodItems >= MAX_BOTTLES) return false;
  ++activeFoodItems;
  skinController->LoadSlotSkin(BottleInPlace(activeFoodItems));
  SaveBottles();
  return true;
}

void BabyFoodMachine::TakeBottle() {
  skinController->UnloadSlotSkin(BottleInPlace(activeFoodItems));
  Movements()->setEmpty(SlideTrack(activeFoodItems), 0);
  --activeFoodItems;
  SaveBottles();
}

// Counts the bottle that is being made, so that it is not lost if the game ends now.
void BabyFoodMachine::SaveBottles() const {
  SavedData::SetInt(KEY_SAVEDATA_BOTTLES, std::min(activeFoodItems + static_cast<int>(IsMaking()), MAX_BOTTLES));
}

// ---- A creature runs in the wheel

bool BabyFoodMachine::Suits(const nibbets::Slot& slot, const Animal& animal, const std::string& target) {
  return QPMMachine::Suits(slot, animal, target) && activeFoodItems < foodItemSlots;
}

void BabyFoodMachine::ActivateQPM(Ref<GrownAnimal> animal, nibbets::Slot::Completed onComplete) {
  QPMMachine::ActivateQPM(animal, onComplete);
  if (QPMSlot.activeAnimal != animal && onComplete) onComplete(animal, false);
}

void BabyFoodMachine::InteractQPM(const Stay& stay) {
  AnalyticsWrapper::TrackEventOnce("Used Baby Food Machine", "Used Baby Food Machine");
  isInStory = false;
  StartWheel(stay.Grown());
  if (IsMaking())
    SetTimer(CalculateTimeForNextItem());
  else
    MakeNext();
}

// A story gets the wheel even if another creature runs in it, or if the machine is full.
void BabyFoodMachine::StorytimeActivateQPM(Ref<GrownAnimal> animal, nibbets::Slot::Completed onComplete) {
  if (const auto other = QPMSlot.activeAnimal; other && other != animal) other->GetInterrupted(true, {});
  animal->TakePlace(QPMSlot, std::move(onComplete));
  animal->interactingItem = this;
  isInStory = true;
  StartWheel(*animal);
  if (!IsMaking()) MakeNext();
}

void BabyFoodMachine::MakeNext() {
  if (isInStory)
    CountDown(kStoryPeriod);
  else
    StartPeriod();
}

void BabyFoodMachine::OnSecond() { SoundManager::Play(Ref<Transform>(transform), &counterNumberChange); }

void BabyFoodMachine::EndPeriod() {
  if (!isInStory) {
    if (activeFoodItems >= foodItemSlots) return Leave(Runner());
    SetTimer(CalculateTimeForNextItem());  // lets the runner go on after a restart if the game ends before the bottle is finished
  }
  Movements()->clear(Making);
  bottleCreationTrackEntry = Movements()->set(Making, "track 1 bottle making", false);
  bottleCreationTrackEntry->onComplete.add(this, &BabyFoodMachine::FinishBottle);
  bottleMakingSO = SoundManager::Play(Ref<Transform>(transform), &bottleMaking, true);
  SaveBottles();
}

// Finishes the bottle even if the creature that made it has left the wheel meanwhile.
void BabyFoodMachine::FinishBottle() {
  bottleCreationTrackEntry = nullptr;
  SpawnBottle();
  Movements()->setEmpty(SlideTrack(activeFoodItems), 0);
  Movements()->set(SlideTrack(activeFoodItems), SlideOf(activeFoodItems), false);
  skeletonAnimation->applyTracks();  // otherwise the bottle shows in its final place for a moment before it slides there
  if (bottleMakingSO) bottleMakingSO->Stop();
  SoundManager::Play(Ref<Transform>(transform), &bottleSlide);
  if (!QPMSlot.activeAnimal) return;
  if (activeFoodItems < (isInStory ? kStoryBottles : foodItemSlots)) return MakeNext();
  if (isInStory)
    End(Runner(), true);
  else
    Leave(Runner());
}

void BabyFoodMachine::Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) {
  const auto asking = std::ranges::find(foodAskingAnimalList, animal, &Asking::kid);
  if (asking != foodAskingAnimalList.end()) {
    StopAsking(asking->number, false);
    if (callback) callback();
    return;
  }
  WheelMachine::Interrupt(animal, instant, std::move(callback));
}

// ---- Milk made while the game was closed

// Before `PlayFirstMinigame` the tutorial needs the creatures, so none of them goes back into the wheel.
void BabyFoodMachine::SetAnimalIntoMachine(const std::string& animalKey) {
  if (TutorialManager::Instance->tutorialStage >= TutorialManager::PlayFirstMinigame) QPMMachine::SetAnimalIntoMachine(animalKey);
}

void BabyFoodMachine::GiveOfflineCompletedReward(const std::string& animalKey) {
  const auto timer = TimerManager::Instance->GetTimer(_TIMER_KEY);
  if (!timer) return;
  if (timer->IsDone()) SpawnBottle();
  const auto elapsed = Time::unixSeconds() - timer->GetTargetTime();
  const int period = CalculateTimeForNextItem();
  for (int more = 1; activeFoodItems < foodItemSlots && more * period < elapsed; ++more) SpawnBottle();
  if (activeFoodItems >= foodItemSlots) return QPMManager::Instance->ReleaseEntry(animalKey);
  SetTimer(period);  // begins a new round, since the time until now has been turned into bottles
  SetAnimalIntoMachine(animalKey);
}

}  // namespace nibbets
