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

// How it makes milk.
namespace nibbets {
namespace {

enum Track { Making = 1, Tap = 7 };
constexpr int kStoryPeriod = 3;  // seconds
constexpr int kStoryBottles = 2;

// In the order in which they are filled.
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

// False when it is full already.
bool BabyFoodMachine::SpawnBottle() {
  if (activeFoodItems >= MAX_BOTTLES) return false;
  skinController->LoadSlotSkin(BottleInPlace(++activeFoodItems));
  SaveBottles();
  return true;
}

void BabyFoodMachine::TakeBottle() {
  skinController->UnloadSlotSkin(BottleInPlace(activeFoodItems));
  Movements()->setEmpty(SlideTrack(activeFoodItems), 0);
  --activeFoodItems;
  SaveBottles();
}

// One that is being made counts already: should the game end now, it is there.
void BabyFoodMachine::SaveBottles() const {
  SavedData::SetInt(KEY_SAVEDATA_BOTTLES, std::min(activeFoodItems + static_cast<int>(IsMaking()), MAX_BOTTLES));
}

// ---- Somebody runs in it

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
  IsMaking() ? SetTimer(CalculateTimeForNextItem()) : MakeNext();
}

// A story asks nobody whether there is room.
void BabyFoodMachine::StorytimeActivateQPM(Ref<GrownAnimal> animal, nibbets::Slot::Completed onComplete) {
  if (const auto other = QPMSlot.activeAnimal; other && other != animal) other->GetInterrupted(true, {});
  animal->TakePlace(QPMSlot, std::move(onComplete));
  animal->interactingItem = this;
  isInStory = true;
  StartWheel(*animal);
  if (!IsMaking()) MakeNext();
}

void BabyFoodMachine::MakeNext() { isInStory ? CountDown(kStoryPeriod) : StartPeriod(); }

void BabyFoodMachine::OnSecond() { SoundManager::Play(Ref<Transform>(transform), &counterNumberChange); }

void BabyFoodMachine::EndPeriod() {
  if (!isInStory) {
    if (activeFoodItems >= foodItemSlots) return Leave(Runner());
    SetTimer(CalculateTimeForNextItem());  // the runner goes on from there, should the game end before this one is finished
  }
  Movements()->clear(Making);
  bottleCreationTrackEntry = Movements()->set(Making, "track 1 bottle making", false);
  bottleCreationTrackEntry->onComplete.add(this, &BabyFoodMachine::FinishBottle);
  bottleMakingSO = SoundManager::Play(Ref<Transform>(transform), &bottleMaking, true);
  SaveBottles();
}

// Also when whoever made it has left meanwhile.
void BabyFoodMachine::FinishBottle() {
  bottleCreationTrackEntry = nullptr;
  SpawnBottle();
  Movements()->setEmpty(SlideTrack(activeFoodItems), 0);
  Movements()->set(SlideTrack(activeFoodItems), SlideOf(activeFoodItems), false);
  skeletonAnimation->applyTracks();  // or it would be seen in its place for a moment
  if (bottleMakingSO) bottleMakingSO->Stop();
  SoundManager::Play(Ref<Transform>(transform), &bottleSlide);
  if (!QPMSlot.activeAnimal) return;
  if (activeFoodItems < (isInStory ? kStoryBottles : foodItemSlots)) return MakeNext();
  isInStory ? End(Runner(), true) : Leave(Runner());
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

// ---- While nobody looked

// A beginner's creatures have other things to do.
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
  SetTimer(period);  // that time is paid for
  SetAnimalIntoMachine(animalKey);
}

}  // namespace nibbets
