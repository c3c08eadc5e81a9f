#pragma once

#include "engine/physics/Collider3D.h"
#include "engine/skeleton/SkeletonData.h"
#include "game/backbone/sounds/SoundObject.h"
#include "game/backbone/touches/Tappable.h"
#include "game/creatures/BabyAnimal.h"
#include "game/progression/eggs/AnimalTimer.h"

namespace nibbets {

class EggSkipUI;

// An egg in the nursery. It needs its time; then it cannot wait to be tapped, and a tap opens the view in which every
// further tap cracks it, until the baby comes out.
class Egg : public BabyAnimal, public Tappable {
 public:
  static constexpr std::pair<float, float> EXTRA_SLOT_COLLIDER_PARAMS{6.2f, 15};  // centre and height, in a basket
  static constexpr int LAST_CRACK = 5;                                            // hatches it
  static constexpr const char* TimerPrefix = "animal_";                           // before the key: its timer

  Event<std::string, glm::vec3, Ref<Egg>> OnAnimalHatch;       // with its key and place
  engine::AnimationReference eggIdle01, eggIdle02, eggIdle03;  // waiting, cracking, ready
  engine::AnimationReference eggHatchFadeOut, eggHatchFadeIn;  // on the way into the hatching view
  Ref<SceneObject> clickParticlePrefab, FinishExplosionParticlePrefab;
  std::vector<SoundItem> crackSounds, readyToHatchSounds;
  SoundItem crackSoundFinal, clickSound;
  Ref<AnimalTimer> timer;
  Ref<EggSkipUI> eggSkipUI;
  Ref<BoxCollider3D> mainCollider;

  void Init(const std::string& key) override;
  std::string GetAnimalKey() override { return animalKey; }
  std::shared_ptr<Timer> GetTimer() const { return timer ? timer->GetTimer() : nullptr; }
  // Stories hide the bubble.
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

  // An egg does none of this; asking it to is a fault of the caller.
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
  Ref<TrackEntry> entry;  // of the ready loop
  int crackLevel = 0;
  bool canCrack = false;
  bool timerComplete = false;
};

}  // namespace nibbets
