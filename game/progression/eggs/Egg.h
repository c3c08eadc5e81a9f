#pragma once

#include "engine/physics/Collider3D.h"
#include "engine/skeleton/SkeletonData.h"
#include "engine/types/BoundEvent.h"
#include "game/backbone/sounds/SoundObject.h"
#include "game/backbone/touches/Tappable.h"
#include "game/creatures/BabyAnimal.h"
#include "game/progression/eggs/AnimalTimer.h"

namespace nibbets {

class EggSkipUI;

// An egg in the nursery. Once its timer is over, a tap opens the hatching view, in which every further tap cracks the egg until
// the baby comes out.
class Egg : public BabyAnimal, public Tappable {
 public:
  static constexpr std::pair<float, float> EXTRA_SLOT_COLLIDER_PARAMS{6.2f, 15};  // centre and height of the collider in a basket
  static constexpr int LAST_CRACK = 5;                                            // the crack at which the baby comes out
  static constexpr const char* TimerPrefix = "animal_";                           // followed by the creature's key in names of timers

  BoundEvent<std::string, glm::vec3, Ref<Egg>> OnAnimalHatch;  // for content, with the creature's key, the egg's place and the egg
  engine::AnimationReference eggIdle01, eggIdle02, eggIdle03;  // while the egg waits, cracks, and is ready
  engine::AnimationReference eggHatchFadeOut, eggHatchFadeIn;  // while the egg moves into the hatching view
  Ref<SceneObject> clickParticlePrefab, FinishExplosionParticlePrefab;
  std::vector<SoundItem> crackSounds, readyToHatchSounds;
  SoundItem crackSoundFinal, clickSound;
  Ref<AnimalTimer> timer;
  Ref<EggSkipUI> eggSkipUI;
  Ref<BoxCollider3D> mainCollider;

  void Init(const std::string& key) override;
  std::string GetAnimalKey() override { return animalKey; }
  std::shared_ptr<Timer> GetTimer() const { return timer ? timer->GetTimer() : nullptr; }
  // Stories hide the timer's bubble, and show it again at their end.
  void SetShowTimer();
  void SetHideTimer();
  void SkipTimer(Timer::TimeSpan span);
  bool isReady() const { return timerComplete; }
  int cracks() const { return crackLevel; }

  void OpenHatchingScreen(bool instant);
  void AdvanceCrack();
  void PlayHatchingStartFadeOutAnim(Callback onComplete) { Play(eggHatchFadeOut, std::move(onComplete)); }
  void PlayHatchingStartFadeInAnim(Callback onComplete) { Play(eggHatchFadeIn, std::move(onComplete)); }
  void PlayCrackAnim(Callback onComplete) { Play(eggIdle02, std::move(onComplete)); }
  void PlayIdleAnim();
  void SetScale(glm::vec3 scale) { transform->setLocalScale(scale); }

  // These three throw: an egg cannot do any of this, so the call is a fault of the caller.
  void GetInterrupted(bool instant, Callback callback) override;
  void StartEating(Ref<Food> food) override;
  void StartSleeping() override;
  void EnableBedSkin() override;

  Transform* GetTransform() override { return transform; }

  void onStarted() override;
  void onFrame() override;
  static void describe(Type<Egg>& type);

 protected:
  void OnTap() override;

 private:
  void Play(const engine::AnimationReference& animation, Callback onComplete);
  void OnTimerEnd(const std::string&) { BecomeReady(); }
  void BecomeReady();
  void StartReadyLoop();
  void CallAgain();
  void EndReadyLoop();
  void OfferSkip();
  void PlaceBubble();

  void ShowCrack();
  void Hatch();
  void Burst(Ref<SceneObject> particles) const;

  Ref<SoundObject> readyToHatchLoopSoundObject;
  Ref<TrackEntry> entry;  // the looping animation of a ready egg; none while it does not play
  int crackLevel = 0;
  bool canCrack = false;
  bool timerComplete = false;
};

}  // namespace nibbets
