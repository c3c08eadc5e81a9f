#include "game/progression/eggs/Egg.h"

#include <stdexcept>

#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/backbone/windows/UIManager.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/furniture/beds/NurseryBed.h"
#include "game/house/HouseAreas.h"
#include "game/house/HouseCreatures.h"
#include "game/house/things/ItemManager.h"
#include "game/progression/TutorialManager.h"
#include "game/progression/eggs/EggSkipUI.h"
#include "game/progression/eggs/HatchingUI.h"
#include "game/story/StoryTimeManager.h"
#include "services/ads_analytics/AdServices.h"

namespace nibbets {
namespace {

using namespace std::chrono_literals;

constexpr int kTrack = 0;
constexpr float kCrackPause = 0.7f;  // seconds until the next tap counts
constexpr float kParticleTime = 1;
constexpr glm::vec3 kMiddle(0, 1.5f, 0);

AttachmentData Crack(int level) { return {"eggs/egg cracks", "crack", "crack" + std::to_string(level)}; }

[[noreturn]] void Refuse(const char* what) { throw std::logic_error(std::string("Egg::") + what + " is not implemented"); }

}  // namespace

void Egg::describe(Type<Egg>& type) {
  type.base<Animal>();
  type.field("eggIdle01", &Egg::eggIdle01).field("eggIdle02", &Egg::eggIdle02).field("eggIdle03", &Egg::eggIdle03);
  type.field("eggHatchFadeOut", &Egg::eggHatchFadeOut).field("eggHatchFadeIn", &Egg::eggHatchFadeIn);
  type.field("clickParticlePrefab", &Egg::clickParticlePrefab).field("FinishExplosionParticlePrefab", &Egg::FinishExplosionParticlePrefab);
  type.field("crackSounds", &Egg::crackSounds).field("readyToHatchSounds", &Egg::readyToHatchSounds).field("crackSoundFinal", &Egg::crackSoundFinal);
  type.field("OnAnimalHatch", &Egg::OnAnimalHatch);
  type.field("clickSound", &Egg::clickSound)
      .field("timer", &Egg::timer)
      .field("eggSkipUI", &Egg::eggSkipUI)
      .field("mainCollider", &Egg::mainCollider);
}

void Egg::Init(const std::string& key) {
  BabyAnimal::Init(key);
  if (!timer) timer = object->getInChildren<AnimalTimer>(Inactive::Include);
  PlayIdleAnim();
  const auto wait = AnimalManager::Instance->animalParameters.GetEggTimerTime(key);
  if (wait == 0s) return BecomeReady();
  bool wasCompleted = false;
  const auto countdown = timer->StartTimer(TimerPrefix + key, wait + 1s, wasCompleted);
  timerComplete = false;
  if (wasCompleted)
    BecomeReady();
  else
    countdown->TimerEndEvent.add(this, &Egg::OnTimerEnd);
}

void Egg::onStarted() {
  crackLevel = 0;
  PlaceBubble();
}

// ---- The bubble

// Puts the timer's bubble where there is room for it: above an egg in the bed, below an egg in a basket.
void Egg::PlaceBubble() {
  const auto bed = HouseCreatures::Instance ? HouseCreatures::Instance->nurseryBed : Ref<NurseryBed>();
  if (!bed || !timer) return;
  if (const auto* place = bed->GetBedSlotByAnimal(animalKey)) {
    if (place->ID >= 0) timer->SetBubblePosition(static_cast<AnimalTimer::BubblePosition>(place->ID));
  } else if (bed->GetExtraBedSlotByAnimal(Ref<Animal>(this))) {
    timer->SetBubblePosition(AnimalTimer::BubblePosition::Down);
  }
}

// Shows the timer's bubble again after a story. If the time ran out during the story, `IsDone` makes the egg ready instead.
void Egg::SetShowTimer() {
  if (const auto countdown = GetTimer(); countdown && !countdown->IsDone()) timer->Show();
}

void Egg::SetHideTimer() {
  if (timer) timer->Hide();
}

void Egg::SkipTimer(Timer::TimeSpan span) {
  bool wasCompleted = false;
  timer->SkipTimer(TimerPrefix + animalKey, span, wasCompleted);
  if (wasCompleted) BecomeReady();
}

// ---- Ready to hatch

void Egg::BecomeReady() {
  canCrack = timerComplete = true;
  StartReadyLoop();
  SetHideTimer();
  if (eggSkipUI && eggSkipUI->activeEgg == Ref<Egg>(this)) eggSkipUI->Close();
  TutorialManager::Tell(&TutorialManager::ShowFirstEggHatchHint, Ref<Transform>(transform));
}

// A ready egg lies still while a story plays or another egg is being hatched, and starts to move again afterwards.
void Egg::onFrame() {
  if (!timerComplete) return;
  const bool isStoryOn = StoryTimeManager::IsPlaying();
  if (entry && isStoryOn) PlayIdleAnim();
  if (!entry && !isStoryOn) StartReadyLoop();
}

void Egg::StartReadyLoop() {
  if (const auto& view = HatchingUI::Instance; view && (view->isOpen() || view->isMoving())) return;
  EndReadyLoop();
  readyToHatchLoopSoundObject = SoundManager::PlayRandom(Ref<Transform>(transform), readyToHatchSounds);
  entry = spineAnimationsController->SetAnimation(eggIdle03.animation, kTrack, true);
  entry->onComplete.add(this, &Egg::CallAgain);
  entry->onEnd.add(this, &Egg::EndReadyLoop);
}

void Egg::CallAgain() {
  readyToHatchLoopSoundObject = SoundManager::PlayRandom(Ref<Transform>(transform), readyToHatchSounds);
  TutorialManager::Tell(&TutorialManager::ShowFirstEggHatchHint, Ref<Transform>(transform));
}

void Egg::EndReadyLoop() {
  if (entry) {
    entry->onComplete.remove(this, &Egg::CallAgain);
    entry->onEnd.remove(this, &Egg::EndReadyLoop);
  }
  entry = nullptr;
  if (readyToHatchLoopSoundObject) readyToHatchLoopSoundObject->Stop();
  readyToHatchLoopSoundObject = nullptr;
}

// ---- Taps in the house

void Egg::OnTap() {
  if (!timerComplete) return OfferSkip();
  if (!HatchingUI::IsOpen()) OpenHatchingScreen(false);
}

// Offers nothing until the hatching view is quite gone: a child who has tapped a box open may still be tapping, and the new egg lies
// below that finger.
void Egg::OfferSkip() {
  SoundManager::Play(&clickSound);
  if (HatchingUI::Instance && HatchingUI::Instance->isMoving()) return;
  if (timer->animating() || !AdServices::RewardedAdsEnabled()) return;
  if (!eggSkipUI) eggSkipUI = find<EggSkipUI>(Inactive::Include);
  if (!eggSkipUI) return;
  eggSkipUI->Init(Ref<Egg>(this));
  eggSkipUI->Open();
}

// Does nothing while a box is being opened: the player has paid for the box, and the hatching view shows only one thing.
void Egg::OpenHatchingScreen(bool instant) {
  const auto& view = HatchingUI::Instance;
  if (!StoryTimeManager::Instance || StoryTimeManager::IsPlayingOrStarting()) return;
  if (!view || view->isOpen() || view->isMoving() || ItemManager::Instance->isOpeningItem) return;
  TutorialManager::Tell(&TutorialManager::HideFirstEggHatchHint);
  TouchControls::Instance->EnableTouches(false);
  PlayIdleAnim();
  view->Open(Ref<Egg>(this), instant);
}

// ---- Cracking

void Egg::AdvanceCrack() {
  SoundManager::Instance->PlayOneShotRandom(crackSounds);
  Burst(clickParticlePrefab);
  if (!canCrack) return;
  ++crackLevel;
  canCrack = false;
  after(kCrackPause, [this] { canCrack = true; });
  if (crackLevel < LAST_CRACK)
    ShowCrack();
  else
    Hatch();
}

void Egg::ShowCrack() {
  if (crackLevel > 1) {
    DeactivateAttachment(Crack(crackLevel - 1));
    PlayCrackAnim([this] { PlayIdleAnim(); });
  }
  ActivateAttachment(Crack(crackLevel));
}

// `GrowAnimal` replaces the egg by its baby, so the egg's object is about to be destroyed when `HatchingUI` shows the baby.
void Egg::Hatch() {
  EndReadyLoop();
  Burst(FinishExplosionParticlePrefab);
  DeactivateAttachment(Crack(LAST_CRACK - 1));
  OnAnimalHatch(animalKey, transform->position(), Ref<Egg>(this));
  skinController.reset();
  auto& tutorial = *TutorialManager::Instance;
  if (tutorial.tutorialStage <= TutorialManager::None) {
    HouseAreas::Instance->RecalculateActiveArea();
    tutorial.SetCompletedTutorialStage(TutorialManager::HatchFirstEgg);
  }
  tutorial.HideFirstEggHatchHint();
  AnimalManager::Instance->GrowAnimal(animalKey);
  HatchingUI::Instance->OnEggHatch();
  setEnabled(false);
}

void Egg::Burst(Ref<SceneObject> particles) const {
  if (particles) destroy(instantiate(particles, transform->position() + kMiddle, glm::quat(1, 0, 0, 0)), kParticleTime);
}

// ---- Animations

void Egg::PlayIdleAnim() { spineAnimationsController->SetAnimation(eggIdle01.animation, kTrack, true); }

void Egg::Play(const engine::AnimationReference& animation, Callback onComplete) {
  const auto playing = spineAnimationsController->SetAnimation(animation.animation, kTrack, false);
  if (onComplete) playing->onComplete.add(this, std::move(onComplete));
}

// ---- Inherited from the creatures of the nursery

void Egg::EnableBedSkin() {
  const auto [middle, height] = EXTRA_SLOT_COLLIDER_PARAMS;
  if (mainCollider) {
    mainCollider->setCenter({mainCollider->center().x, middle, mainCollider->center().z});
    mainCollider->setSize({mainCollider->size().x, height, mainCollider->size().z});
  }
  BabyAnimal::EnableBedSkin();
}

void Egg::GetInterrupted(bool, Callback) { Refuse("GetInterrupted"); }
void Egg::StartEating(Ref<Food>) { Refuse("StartEating"); }
void Egg::StartSleeping() { Refuse("StartSleeping"); }

}  // namespace nibbets
