/*
 * Runs the life of a baby: it idles, asks for milk, eats, idles again and sleeps, until its rounds
 * are enough to grow. The `Needs` routine starts the asking and the sleep, while the ends of body
 * animations lead from one step to the next. Replacing a body animation therefore also cancels the
 * step that waited for it, and whoever does so must set the state right. A story halts all this
 * through `GetReadyForStoryTime`, and `EndStoryTime` sets it going again.
 */
#include "game/creatures/Baby.h"

#include <cmath>

#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/furniture/beds/NurseryBed.h"
#include "game/furniture/food/BabyFoodMachine.h"
#include "game/furniture/food/Food.h"
#include "game/house/HouseCreatures.h"
#include "game/house/HouseManager.h"
#include "game/progression/TutorialManager.h"
#include "game/story/StoryTimeManager.h"
#include "services/ads_analytics/analytics/AnalyticsWrapper.h"

namespace nibbets {
namespace {

constexpr const char* babyHatch = "reactions/bodyFrontHatching01";
constexpr const char* babyIdle = "idle/bodyFrontIdle01";
constexpr const char* babyFrontHungry01 = "needs/bodyFrontHungry01";
constexpr const char* babyFrontHungry02 = "needs/bodyFrontHungry02";
constexpr const char* babyEatStart = "food/bodyFrontEatStart01";
constexpr const char* babyEat = "food/bodyFrontEat01";
constexpr const char* babyEatEnd = "food/bodyFrontEatEnd01";
constexpr const char* babySleepStartFront = "sleep/bodyFrontSleepStart01";
constexpr const char* babySleepFront01 = "sleep/bodyFrontSleep01";
constexpr const char* babySleepFront02 = "sleep/bodyFrontSleep02";
constexpr const char* babySleepEndFront = "sleep/bodyFrontSleepEnd01";

constexpr float kSleepyBubble = 3;  // seconds

bool HasFedABaby() { return TutorialManager::Instance && TutorialManager::Instance->tutorialStage >= TutorialManager::FeedFirstBaby; }

Ref<Transform> MilkMachine() {
  const auto machine = HouseCreatures::Instance ? HouseCreatures::Instance->babyFoodMachine : Ref<BabyFoodMachine>();
  return machine ? Ref<Transform>(machine->transform) : Ref<Transform>();
}

}  // namespace

void Baby::describe(Type<Baby>& type) {
  type.base<Animal>();
  type.field("hungryEmoticon", &Baby::hungryEmoticon).field("sleepyEmoticon", &Baby::sleepyEmoticon).field("growth", &Baby::growth);
  type.field("hatchedHelloSound", &Baby::hatchedHelloSound).field("hatchedWave1Sound", &Baby::hatchedWave1Sound);
  type.field("hatchedWave2Sound", &Baby::hatchedWave2Sound)
      .field("eatStart", &Baby::eatStart)
      .field("eat", &Baby::eat)
      .field("eatEnd", &Baby::eatEnd);
  type.field("hungry01", &Baby::hungry01).field("hungry02", &Baby::hungry02).field("sleepStart01", &Baby::sleepStart01);
  type.field("sleep01", &Baby::sleep01).field("sleep02", &Baby::sleep02).field("sleepEnd01", &Baby::sleepEnd01);
  type.field("readyToGrow", &Baby::readyToGrow).field("animationTimeMin", &Baby::animationTimeMin).field("animationTimeMax", &Baby::animationTimeMax);
  type.field("probabilityMin", &Baby::probabilityMin).field("probabilityMax", &Baby::probabilityMax).base<Tappable>();
}

void Baby::Init(const std::string& key) {
  Animal::Init(key);
  animalParams.Init();
  // The first baby gets hungry without delay; later ones start a few seconds apart, so that they do not all ask at once.
  StartNeeds(HasFedABaby() ? Random::range(0, 4) : 0);
  rounds.Load(key);
  // Overrides the half-full values that `animalParams.Init` has set for these two needs.
  SetNeedValue(ENERGY, 100);
  SetNeedValue(HUNGER, 100);
  PlayIdle();
  CalculateChangeValue();
  if (dialogController && dialogController->GetBubble() && dialogController->GetBubble()->dialogClick)
    dialogController->GetBubble()->dialogClick->onClickEvent.add(this, &Baby::OnClickDialog);
  // The rounds just loaded may already be enough. This comes after `StartNeeds` and `PlayIdle`,
  // because `GrowUpStart` stops the needs and takes over the body track.
  CheckGrowth(false);
}

void Baby::PlayIdle() { PlayAnimation(babyIdle, true, TrackBody); }

// A face animation refused during sleep never calls back, so no step may depend on it.
void Baby::PlayAnimation(const std::string& name, bool loop, AnimationTrack track, Callback onComplete, Progress onProgress) {
  if (track == TrackFace && state == State::Sleeping) return;  // its eyes stay closed
  Animal::PlayAnimation(name, loop, track, std::move(onComplete), std::move(onProgress));
}

// A looping sound plays until it is stopped, so callers keep the returned object for `StopSound`.
Ref<SoundObject> Baby::Sound(SoundItem& item, bool loop, Callback onStop) {
  return SoundManager::Play(Ref<Transform>(transform), &item, loop, {}, SoundManager::kNoBeat, true, std::move(onStop));
}

void Baby::StopSound(Ref<SoundObject>& sound) {
  if (sound) sound->Stop();
  sound = nullptr;
}

// ---- Needs

void Baby::StartNeeds(int delay) {
  // Two routines at once would make the needs fall twice as fast.
  needTick.stop();
  needTick = start(Needs(delay));
}

Routine Baby::Needs(int delay) {
  co_await seconds(delay);
  for (;;) {
    LowerNeeds();
    co_await seconds(needUpdateInterval);
  }
}

// Hunger falls only while the baby idles, energy also while it eats; asking and sleeping cost
// nothing. Food and sleep cannot compete, since `WantsFood` requires that the baby has not eaten
// in this round and `IsTired` that it has.
void Baby::LowerNeeds() {
  if (state == State::Idle) ChangeNeedValue(HUNGER, -changeValue);
  if (state == State::Idle || state == State::Eating) ChangeNeedValue(ENERGY, -changeValue);
  if (HouseManager::Instance) HouseManager::Instance->AddBabyAnimalHouseData(animalKey);

  if (WantsFood()) return AskForFood();
  if (!IsTired()) return;
  // A story or another state may begin while the bubble shows, so both are checked again before
  // the baby falls asleep.
  ShowBubble(sleepyEmoticon, kSleepyBubble, [this] {
    if (!inStoryTime && (state == State::Idle || state == State::AskingForFood)) StartSleeping();
  });
}

// A need of 1 already counts as empty: with a `changeValue` of 3, a full need stands at 1 after 33
// intervals.
bool Baby::WantsFood() const {
  const bool hasMilk = HouseCreatures::Instance && HouseCreatures::Instance->IsMilkMachineUnlocked();
  return hasMilk && GetNeedValue(HUNGER) <= 1 && state == State::Idle && !rounds.didEat && !justGrownUp && !StoryTimeManager::IsPlaying();
}

bool Baby::IsTired() const {
  return GetNeedValue(ENERGY) <= 1 && state == State::Idle && rounds.didEat && !justGrownUp && !IsBubbleShowing() && !StoryTimeManager::IsPlaying();
}

// ---- Asking for milk

bool Baby::DrawsBelow(int limit) const { return Random::range(probabilityMin, probabilityMax) < limit; }
int Baby::AskingTime() const { return Random::range(animationTimeMin, animationTimeMax); }

void Baby::AskForFood() {
  // This bubble has no time limit and stays until `StartEating` hides it.
  if (dialogController) dialogController->ShowBubbleNoTimer(hungryEmoticon, 0);
  // Set before the first request, because `GoOnAsking` gives up in any other state.
  state = State::AskingForFood;
  AskHungrily(true);
  TutorialManager::Tell(&TutorialManager::ShowFeedBabyHint, Ref<Transform>(transform), MilkMachine());
}

// A baby has two movements for asking. The first request lasts four seconds and shows the first movement in 4 of 9 cases;
// each later request lasts for `AskingTime` and shows it in 5 of 9.
void Baby::AskHungrily(bool first) {
  // Comparing with `first` turns the draw around: a 3 selects the first movement in the first
  // request, but the second movement in a later one.
  const bool inFirstWay = DrawsBelow(5) == first;
  AnimalManager::Instance->TryToPlayHungrySound(Ref<BabyAnimal>(this), inFirstWay ? hungry02 : hungry01);
  PlayAnimationFor(inFirstWay ? babyFrontHungry01 : babyFrontHungry02, first ? 4 : AskingTime(), TrackBody, [this] { GoOnAsking(); });
}

void Baby::GoOnAsking() {
  // Ends the chain of requests once the baby eats or takes part in a story.
  if (state != State::AskingForFood || inStoryTime) return;
  // A draw below 6 gives a pause in the idle movement, after which the baby draws again; otherwise
  // it asks again at once.
  if (!DrawsBelow(6)) return AskHungrily(false);
  StopSound(hungryLoopSoundObject);
  PlayAnimationFor(babyIdle, AskingTime(), TrackBody, [this] { GoOnAsking(); });
}

// ---- Eating

void Baby::StartEating(Ref<Food> food) {
  // Also stops hunger from falling and ends the chain of `GoOnAsking`.
  state = State::Eating;
  justGrownUp = false;  // eating replaces the hatching movement, whose end would have reset this
  if (dialogController) {
    dialogController->HideBubbleNoTimer();
    dialogController->End(true, {});
  }
  StopSound(hungryLoopSoundObject);
  TutorialManager::Tell(&TutorialManager::HideFeedBabyHint);
  // Only the first meal sets the stage, so that later ones cannot turn the tutorial back.
  if (!HasFedABaby()) TutorialManager::SetCompletedTutorialStage(TutorialManager::FeedFirstBaby);
  if (HouseManager::Instance && food) HouseManager::Instance->RemoveCollectable(food, true);
  AnalyticsWrapper::TrackEventOnce("Gave Food To Baby Pet", "Gave Food To Baby Pet");
  if (food) ActivateAttachment(food->InPaws());
  Sound(eatStart);
  // The chewing loop starts when the opening movement is over. After `kBites` passes `EatUp` ends
  // the meal; if the animation is replaced before that, the meal does not count.
  PlayAnimation(babyEatStart, false, TrackBody, [this] {
    eatLoopSoundObject = Sound(eat, true);
    PlayLoopAnimation(babyEat, kBites, TrackBody, [this] { EatUp(); });
  });
}

void Baby::EatUp() {
  StopSound(eatLoopSoundObject);
  SetNeedValue(HUNGER, 100);
  // Counted before the closing movement, so an interruption during that movement no longer costs
  // the baby its meal.
  rounds.Eat();
  Sound(eatEnd);
  PlayAnimation(babyEatEnd, false, TrackBody, [this] {
    DeactivateAllAttachments();
    state = State::Idle;
    // Idling has to start before the growth check, since it would otherwise replace the movement
    // with which the baby calls the player.
    PlayIdle();
    CheckGrowth(false);
  });
}

// ---- Sleeping

void Baby::StartSleeping() {
  TutorialManager::Tell(&TutorialManager::HideFeedBabyHint);
  // From here on `PlayAnimation` ignores the face track and the needs stand still.
  state = State::Sleeping;
  Sound(sleepStart01);
  PlayAnimation(babySleepStartFront, false, TrackBody, [this] { FallAsleep(); });
}

void Baby::FallAsleep() {
  const auto usual = static_cast<float>(AnimalManager::Instance->animalParameters.GetSleepTime(animalKey));
  // A usual sleep of 30 seconds lasts between 24 and 36.
  const int length = static_cast<int>(std::nearbyint(usual * Random::range(0.8f, 1.2f)));
  rounds.FallAsleep(length);
  const bool inFirstWay = Random::range(0, 10) > 4;
  sleepingLoopSoundObject = Sound(inFirstWay ? sleep01 : sleep02, true);
  PlayAnimationFor(inFirstWay ? babySleepFront01 : babySleepFront02, length, TrackBody, [this] { WakeUp(); });
}

void Baby::WakeUp() {
  StopSound(sleepingLoopSoundObject);
  SetNeedValue(ENERGY, 100);
  SetNeedValue(HUNGER, 100);
  Sound(sleepEnd01);
  PlayAnimation(babySleepEndFront, false, TrackBody, [this] {
    // The sleep counts only when the waking movement is over. If that is interrupted,
    // `GetInterrupted` reports an early waking instead.
    rounds.Sleep();
    state = State::Idle;
    // Draws a new speed, so that the next round does not take exactly as long as this one.
    CalculateChangeValue();
    PlayIdle();
    CheckGrowth(false);
  });
}

// ---- Growing up

void Baby::CheckGrowth(bool checkEat) {
  // Does nothing during a story; `EndStoryTime` checks again for a baby that took part.
  if (!StoryTimeManager::IsPlaying() && rounds.AreEnough() && (!checkEat || rounds.didEat)) GrowUpStart();
}

// May run several times, as it hands itself to `growth` to be called again; that is why the
// earlier sound is stopped first. A baby in a story leaves at once, while one that only sees a
// story going on elsewhere tries again later.
void Baby::GrowUpStart() {
  if (inStoryTime) return;
  StopSound(readyToGrowLoopSoundObject);
  if (StoryTimeManager::IsPlaying()) return growth.CallLater(*this, [this] { GrowUpStart(); });
  // A baby that waits to grow gets neither hungry nor tired.
  needTick.stop();
  if (dialogController) dialogController->End(true, {});
  CallLoudly();
  // Opens the way for `TryToGrow`, which ignores touches before this.
  growUpStart = true;
  readyToGrowUp_ = true;
  if (dialogController && dialogController->GetBubble()) dialogController->GetBubble()->Pulsate(true);
  growth.Call(*this, [this] { GrowUpStart(); });
}

void Baby::CallLoudly() {
  const auto call = [this] { return SoundManager::PlayRandom(Ref<Transform>(transform), readyToGrow); };
  readyToGrowLoopSoundObject = call();
  const auto calling = spineAnimationsController->SetAnimation(babyFrontHungry01, TrackBody, true);
  // Repeats the call when the movement has completed a pass. These sounds go into
  // `hungryLoopSoundObject`, so `BeQuiet` has to stop both objects.
  calling->onComplete.add(this, [this, call] { hungryLoopSoundObject = call(); });
  // Stops only the sound of this call: `readyToGrowLoopSoundObject` may already hold that of the next one.
  calling->onEnd.add(this, [sound = readyToGrowLoopSoundObject] {
    if (sound) sound->Stop();
  });
}

void Baby::TryToGrow() {
  if (inStoryTime || !growUpStart || !rounds.AreEnough()) return;
  StopSound(readyToGrowLoopSoundObject);
  growth.Answer(*this);
}

void Baby::GrowAnimation() {
  // Keeps `WantsFood`, `IsTired` and `BeQuiet` from disturbing the hatching movement.
  justGrownUp = true;
  SwapSkin(AnimalManager::Instance->GetFullSkinName(animalKey));
  // `BeginAnew` works by key and not on `rounds`, which therefore has to be loaded again
  // afterwards.
  GrowthRounds::BeginAnew(animalKey);
  rounds.Load(animalKey);
  PlayAnimation(babyHatch, false, TrackBody, [this] {
    PlayIdle();
    justGrownUp = false;
  });
  // Each sound starts when the one before it has stopped.
  Sound(hatchedHelloSound, false, [this] { Sound(hatchedWave1Sound, false, [this] { Sound(hatchedWave2Sound); }); });
}

// ---- Stories

// Only stops movement and sounds. `StoryTimeManager::GiveHouseBack` and `GrowUpStart` let the baby ask again after the story.
void Baby::BeQuiet() {
  // Idling now would replace a movement whose end is needed to leave the state, and the baby would
  // be stuck in it.
  if (state == State::Sleeping || state == State::Eating || justGrownUp) return;
  StopSound(hungryLoopSoundObject);
  StopSound(readyToGrowLoopSoundObject);
  PlayIdle();
}

// Ignores `instant`: a sleeping or eating baby first plays its closing movement, any other calls
// back at once. The needs stay stopped afterwards, until `StartNeeds` is called, as in
// `EndStoryTime`.
void Baby::GetInterrupted(bool, Callback callback) {
  needTick.stop();
  if (dialogController) dialogController->End(true, {});
  if (state != State::Sleeping && state != State::Eating) {
    if (callback) callback();
    return;
  }
  const bool slept = state == State::Sleeping;
  if (slept) rounds.WakeEarly();
  spineAnimationsController->PlayEmptyAnimation(TrackBody);
  StopSound(slept ? sleepingLoopSoundObject : eatLoopSoundObject);
  // Takes the place of the pending animation, so `WakeUp` or `EatUp` no longer follows. A baby
  // disturbed at its second bite stays as hungry as it was.
  PlayAnimation(slept ? babySleepEndFront : babyEatEnd, false, TrackBody, [this, callback = std::move(callback)] {
    DeactivateAllAttachments();
    PlayIdle();
    state = State::Idle;
    if (callback) callback();
  });
}

void Baby::GetReadyForStoryTime(Ref<AIAction>, Callback onComplete) {
  GetInterrupted(false, [this, onComplete = std::move(onComplete)] {
    // Set before the story is told that the baby is ready, so that asking and growing are already
    // blocked when it begins.
    inStoryTime = true;
    if (onComplete) onComplete();
  });
}

// Puts the baby back on its place in the nursery bed, or in its basket, after a story has moved it.
void Baby::LieDown() {
  const auto bed = HouseCreatures::Instance ? HouseCreatures::Instance->nurseryBed : Ref<NurseryBed>();
  if (!bed) return;
  // A baby that has no place in either list stays where the story left it.
  for (auto* places : {&bed->bedSlots, &bed->extraBedSlots})
    for (auto& place : *places)
      if (place.activeBabyAnimal.get() == this) transform->setPosition(bed->transform->position() + place.positionOffset);
}

void Baby::EndStoryTime() {
  PlayAnimation("emotions/faceEmpty01", false, TrackFace);
  LieDown();
  // Cleared before the growth check, because `GrowUpStart` refuses while `inStoryTime` is set.
  // `justGrownUp` is reset too, as the story may have replaced the hatching movement that would
  // have done it.
  inStoryTime = justGrownUp = false;
  state = State::Idle;
  PlayIdle();
  StartNeeds(0);
  CheckGrowth(false);
  if (!HasFedABaby()) TutorialManager::Tell(&TutorialManager::ShowFeedBabyHintTutorial, Ref<Transform>(transform), MilkMachine());
  // Empties the stored callback before calling it, so that it runs once and may itself store a new
  // one.
  if (const auto callback = std::exchange(storyTimeEndCallback, {})) callback();
}

// ---- Touches

// A press on the speech bubble always counts, while `Tappable` ignores touches on the baby that moved too far.
void Baby::OnClickDialog(glm::vec2) { TryToGrow(); }

}  // namespace nibbets
