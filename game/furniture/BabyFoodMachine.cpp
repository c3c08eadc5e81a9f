/*
 * Turns the running of a creature in the wheel into bottles. Each round goes from `StartPeriod`,
 * which counts down on the display, through `EndPeriod`, which starts the making, to
 * `FinishBottle`, which adds the bottle and begins the next round if there is room and a runner.
 * `activeFoodItems` is the saved number of bottles and also picks the place and track of the last
 * one. A story runs the same rounds with its own length and limit, and without the lasting timer.
 */
#include "game/furniture/BabyFoodMachine.h"

#include <algorithm>

#include "framework/SavedData.h"
#include "game/backbone/SoundManager.h"
#include "game/backbone/TimerManager.h"
#include "game/creatures/AnimalManager.h"
#include "game/furniture/QPMManager.h"
#include "game/house/HouseController.h"
#include "game/progression/TutorialManager.h"
#include "services/ads_analytics/AnalyticsWrapper.h"

// How it makes milk.
namespace nibbets {
namespace {

// The numbers match those in the names of the animations. Tracks 2 to 4 are left for the slides of
// the bottles, see `SlideTrack`.
enum Track { Display = 0, Making = 1, Wheel = 5, Power = 6, Tap = 7 };
constexpr int kStoryPeriod = 3;  // seconds
constexpr int kStoryBottles = 2;

// In the order in which they are filled.
AttachmentData BottleInPlace(int number) {
  // Bottles count from 1, so 1 is on the right and 3 on the left. Any other number would read
  // outside the list.
  constexpr const char* kPlaces[] = {"right", "middle", "left"};
  const std::string name = std::string("bottle ") + kPlaces[number - 1];
  return {"default", name + " target", name};
}
int SlideTrack(int bottle) { return bottle + 1; }
// Bottle 2 gives "track 3 bottle slide 2".
std::string SlideOf(int bottle) { return "track " + std::to_string(SlideTrack(bottle)) + " bottle slide " + std::to_string(bottle); }

}  // namespace

void BabyFoodMachine::describe(Type<BabyFoodMachine>& type) {
  using B = BabyFoodMachine;
  type.base<QPMMachine>().base<Tappable>().field("foodItemSlots", &B::foodItemSlots).field("bottleTemplate", &B::bottleTemplate);
  type.field("foodAskingOffset", &B::foodAskingOffset).field("textTransform", &B::textTransform);
  type.field("timerTextMin", &B::timerTextMin).field("timerTextSec", &B::timerTextSec).field("wheelActive", &B::wheelActive);
  type.field("bottleMaking", &B::bottleMaking).field("bottleSlide", &B::bottleSlide);
  type.field("counterNumberChange", &B::counterNumberChange).field("wheelStopping", &B::wheelStopping);
  type.method("ActivateAskForFood", &B::ActivateAskForFood).method("StorytimeActivateQPM", &B::StorytimeActivateQPM);
}

void BabyFoodMachine::onCreated() {
  QPMMachine::onCreated();
  skeletonAnimation->initialise();
  skinController = std::make_unique<BFMSkinController>(skeletonAnimation);
  activeFoodItems = std::clamp(SavedData::ReadInt(KEY_SAVEDATA_BOTTLES), 0, MAX_BOTTLES);
  // Clears every place above the saved number, so that only bottles which exist are seen.
  for (int bottle = MAX_BOTTLES; bottle > activeFoodItems; --bottle) skinController->UnloadSlotSkin(BottleInPlace(bottle));
  if (textTransform) textTransform->setActive(false);
  HouseController::Instance->babyFoodMachine = this;
}

void BabyFoodMachine::onFrame() {
  RefillForBeginners();
  MissRunner();
  QPMMachine::onFrame();
}

void BabyFoodMachine::OnTap() {
  const auto wobble = Movements()->current(Tap);
  // A tap does nothing while somebody runs or while the last wobble is still going on.
  if (!QPMSlot.activeAnimal && (!wobble || wobble->isComplete())) Movements()->set(Tap, "track 7 player tap", false);
}

// ---- Bottles

// False when it is full already.
bool BabyFoodMachine::SpawnBottle() {
  if (activeFoodItems >= MAX_BOTTLES) return false;
  // The number is raised first, because the new bottle goes into the place of that number.
  skinController->LoadSlotSkin(BottleInPlace(++activeFoodItems));
  SaveBottles();
  return true;
}

void BabyFoodMachine::TakeBottle() {
  // Needs at least one bottle. The last one filled goes first, and the number is lowered only
  // after its place and track are cleared.
  skinController->UnloadSlotSkin(BottleInPlace(activeFoodItems));
  Movements()->setEmpty(SlideTrack(activeFoodItems), 0);
  --activeFoodItems;
  SaveBottles();
}

void BabyFoodMachine::SaveBottles() const { SavedData::SetInt(KEY_SAVEDATA_BOTTLES, activeFoodItems); }

// ---- Somebody runs in it

bool BabyFoodMachine::Suits(const nibbets::Slot& slot, GrownAnimal& animal, const std::string& target) {
  return QPMMachine::Suits(slot, animal, target) && activeFoodItems < foodItemSlots;
}

void BabyFoodMachine::ActivateQPM(Ref<GrownAnimal> animal, nibbets::Slot::Completed onComplete) {
  QPMMachine::ActivateQPM(animal, onComplete);
  // If the runner did not get the slot, the caller is told here that it failed.
  if (QPMSlot.activeAnimal != animal && onComplete) onComplete(animal, false);
}

void BabyFoodMachine::InteractQPM(const Stay& stay) {
  AnalyticsWrapper::TrackEventOnce("Used Baby Food Machine", "Used Baby Food Machine");
  isInStory = false;
  StartWheel(stay.Animal());
  // A bottle may still be in the making from an earlier runner. `FinishBottle` then starts the
  // next period, and starting one here as well would overlap with it.
  if (!bottleCreationTrackEntry) StartPeriod();
}

// A story asks nobody whether there is room.
void BabyFoodMachine::StorytimeActivateQPM(Ref<GrownAnimal> animal, nibbets::Slot::Completed onComplete) {
  // Whoever runs there is sent out at once, as the slot is filled directly below.
  if (const auto other = QPMSlot.activeAnimal; other && other != animal) other->GetInterrupted(true, {});
  QPMSlot.SetUpSlot(animal, animal->transform->position(), std::move(onComplete));
  // Without this, `MissRunner` would take the runner for lost in the next frame.
  animal->interactingItem = this;
  isInStory = true;
  StartWheel(*animal);
  if (!bottleCreationTrackEntry) StartPeriod();
}

void BabyFoodMachine::StartWheel(GrownAnimal& runner) {
  runner.PlayAnimation("movement/bodyRightRun01", true, TrackBody);
  const auto movements = Movements();
  movements->add(Display, "track 0 timer up", false);
  movements->add(Power, "track 6 Nibbet power " + std::to_string(runner.GetParamValue(SLOW_FAST)), true);
  movements->add(Wheel, "track 5 machine active", true);
  // The sound loops, so it is started only if it is not on already.
  if (!wheelActiveSO) wheelActiveSO = SoundManager::Play(Ref<Transform>(transform), &wheelActive, true);
}

void BabyFoodMachine::StopQPMAnimation() {
  // After an interruption this comes with a delay, and a new runner may be in the wheel by then.
  if (QPMSlot.activeAnimal) return;
  const auto movements = Movements();
  movements->add(Display, "track 0 timer down", false);
  movements->add(Wheel, "track 5 machine off", true);
  movements->add(Power, "track 6 Nibbet power off", true);
  if (textTransform) textTransform->setActive(false);
  if (wheelActiveSO) wheelActiveSO->Stop();
  wheelActiveSO = nullptr;
  SoundManager::Play(Ref<Transform>(transform), &wheelStopping);
}

int BabyFoodMachine::CalculateTimeForNextItem() const {
  constexpr int kWithoutRunner = 15;
  // Whole seconds, rounded down, and fewer for a higher value: 1 gives 240 / 16 = 15, 5 gives 180
  // / 16 = 11, and 10 gives 105 / 16 = 6.
  return QPMSlot.activeAnimal ? (255 - 15 * QPMSlot.activeAnimal->GetParamValue(SLOW_FAST)) / 16 : kWithoutRunner;
}

void BabyFoodMachine::StartPeriod() {
  const int length = isInStory ? kStoryPeriod : CalculateTimeForNextItem();
  if (!isInStory) {
    bool wasCompleted;
    // `GiveOfflineCompletedReward` later reads this timer to work out what was made meanwhile. A
    // story leaves none, so it earns nothing that way.
    TimerManager::Instance->AddTimer(_TIMER_KEY, std::chrono::seconds(length), TimerAddRule::OverrideTime, wasCompleted)->StartTimer();
  }
  countdown.stop();
  countdown = start(TimerFor(length, [this] { EndPeriod(); }));
}

Routine BabyFoodMachine::TimerFor(int length, Callback callback) {
  constexpr int kMinute = 60;
  const auto show = [](const Ref<TextRenderer>& text, int number) {
    if (text) text->setText((number < 10 ? "0" : "") + std::to_string(number));
  };
  if (textTransform) textTransform->setActive(true);
  // A length of 75 begins with 01 and 15. The last round shows zero and does not wait, so the
  // callback comes after exactly `length` waits of a second.
  for (int left = length; left >= 0; --left) {
    show(timerTextMin, left / kMinute);
    show(timerTextSec, left % kMinute);
    if (left == 0) break;
    co_await seconds(1);
    SoundManager::Play(Ref<Transform>(transform), &counterNumberChange);
  }
  callback();
}

void BabyFoodMachine::EndPeriod() {
  if (!isInStory) {
    // Without room for another bottle, the runner leaves instead of making one.
    if (activeFoodItems >= foodItemSlots) return Leave(Runner());
    if (const auto timer = TimerManager::Instance->GetTimer(_TIMER_KEY)) timer->StopTimer(false);
  }
  Movements()->clear(Making);
  bottleCreationTrackEntry = Movements()->set(Making, "track 1 bottle making", false);
  bottleCreationTrackEntry->onComplete.add(this, &BabyFoodMachine::FinishBottle);
  bottleMakingSO = SoundManager::Play(Ref<Transform>(transform), &bottleMaking, true);
}

// Also when whoever made it has left meanwhile.
void BabyFoodMachine::FinishBottle() {
  // Cleared first, as a set entry means that a bottle is in the making and keeps new runners from
  // starting a period.
  bottleCreationTrackEntry = nullptr;
  SpawnBottle();
  Movements()->setEmpty(SlideTrack(activeFoodItems), 0);
  Movements()->set(SlideTrack(activeFoodItems), SlideOf(activeFoodItems), false);
  skeletonAnimation->applyTracks();  // or it would be seen in its place for a moment
  if (bottleMakingSO) bottleMakingSO->Stop();
  SoundManager::Play(Ref<Transform>(transform), &bottleSlide);
  if (!QPMSlot.activeAnimal) return;
  // The limit is for all bottles in the machine, not for those of this runner: a story that starts
  // with one bottle ends after making one more.
  if (activeFoodItems < (isInStory ? kStoryBottles : foodItemSlots)) return StartPeriod();
  isInStory ? End(Runner(), true) : Leave(Runner());
}

void BabyFoodMachine::Leave(const Stay& stay) {
  QPMManager::Instance->ReleaseEntry(stay.Animal().animalKey);
  QPMMachine::Leave(stay);
}

void BabyFoodMachine::End(const Stay& stay, bool success) {
  constexpr float kRunsOut = 1.5f;
  if (stay.IsOver()) return;
  // Released while the stay still has its creature, before the base class ends it.
  QPMManager::Instance->ReleaseEntry(stay.Animal().animalKey);
  countdown.stop();
  QPMMachine::End(stay, success);
  // Comes after the base class has ended the stay, since `StopQPMAnimation` does nothing while the
  // slot is taken. After a failure the wheel runs on for a moment.
  success ? StopQPMAnimation() : static_cast<void>(after(kRunsOut, [this] { StopQPMAnimation(); }));
}

void BabyFoodMachine::Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) {
  // A kid that only asks for food is not in the slot, so its asking is stopped and the runner is
  // left alone.
  const auto asking = std::ranges::find(foodAskingAnimalList, animal, &Asking::kid);
  if (asking != foodAskingAnimalList.end()) {
    StopAsking(asking->number, false);
    if (callback) callback();
    return;
  }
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
  const auto out = transform->position() + glm::vec3(0, 0, -1);
  const auto way = WayInto(QPMSlot);
  animal->Jump(out, -1, -1, false, JumpLandingType::Instant, stay.WhileOn([this, stay, callback](bool success) {
    // A failed jump is logged but still ends the stay, so the slot does not remain taken.
    if (!success) Log::error("BabyFoodMachine - Failed EndInteraction Jump: callback returned with failure.");
    End(stay, false);
    if (callback) callback();
  }), {}, way.jumpOutSound, way.landOutSound);
}

// Somebody took the runner away without a word.
void BabyFoodMachine::MissRunner() {
  const auto runner = QPMSlot.activeAnimal;
  // An id without a living object means that the creature is gone, while no id means an empty
  // slot. A living runner counts as lost once it interacts with another item.
  if (!runner.id() || (runner && runner->interactingItem == Ref<ItemBase>(this))) return;
  if (runner) QPMManager::Instance->ReleaseEntry(runner->animalKey);
  // Emptied before `StopQPMAnimation`, which would otherwise return at once. A bottle in the
  // making is still finished.
  QPMSlot.activeAnimal = {};
  countdown.stop();
  StopQPMAnimation();
}

// ---- While nobody looked

// A beginner's creatures have other things to do.
void BabyFoodMachine::SetAnimalIntoMachine(const std::string& animalKey) {
  if (TutorialManager::Instance->tutorialStage >= TutorialManager::PlayFirstMinigame) QPMMachine::SetAnimalIntoMachine(animalKey);
}

void BabyFoodMachine::GiveOfflineCompletedReward(const std::string& animalKey) {
  const auto timer = TimerManager::Instance->GetTimer(_TIMER_KEY);
  if (!timer) return;
  // The timer itself stands for the first bottle; the loop below adds those for the time after it.
  if (timer->IsDone()) SpawnBottle();
  const auto elapsed = Time::unixSeconds() - timer->GetTargetTime();
  const int period = CalculateTimeForNextItem();
  // With a period of 15 and 40 seconds since the target time, 15 and 30 are below 40 but 45 is
  // not, so two more bottles are added if there is room. Before the target time `elapsed` is
  // negative and adds none.
  for (int more = 1; activeFoodItems < foodItemSlots && more * period < elapsed; ++more) SpawnBottle();
  DeleteTimer(*timer);
  // With room left the creature goes back to running; otherwise its entry is given up.
  activeFoodItems < foodItemSlots ? SetAnimalIntoMachine(animalKey) : QPMManager::Instance->ReleaseEntry(animalKey);
}

}  // namespace nibbets
