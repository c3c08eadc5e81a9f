#pragma once

#include "game/backbone/touches/Tappable.h"
#include "game/creatures/BabyAnimal.h"
#include "game/creatures/growing/GrowthCall.h"
#include "game/creatures/growing/GrowthRounds.h"

namespace nibbets {

// A creature that has hatched and lies in the nursery. It asks for milk, eats, gets tired and sleeps, and after some
// rounds of that it calls to be tapped, and grows into a kid.
class Baby : public BabyAnimal, public Tappable {
 public:
  EmoticonItem hungryEmoticon, sleepyEmoticon;
  GrowthCall growth;
  SoundItem hatchedHelloSound, hatchedWave1Sound, hatchedWave2Sound;
  SoundItem eatStart, eat, eatEnd;
  std::vector<SoundItem> hungry01, hungry02;
  SoundItem sleepStart01, sleep01, sleep02, sleepEnd01;
  std::vector<SoundItem> readyToGrow;
  // A baby stays with one movement of asking for this many seconds; the maximum itself is never drawn.
  int animationTimeMin = 4, animationTimeMax = 9;
  // Range of the random numbers by which a baby chooses how to ask; the maximum itself is never drawn.
  int probabilityMin = 1, probabilityMax = 10;

  bool readyToGrowUp() const { return readyToGrowUp_; }

  void Init(const std::string& key) override;
  std::string GetAnimalKey() override { return animalKey; }
  void StartEating(Ref<Food> food) override;
  void StartSleeping() override;
  void ActivateBasket() { EnableBedSkin(); }
  void BeQuiet();        // while a story plays: the baby no longer asks for milk, nor for a tap
  void GrowAnimation();  // shows how the baby comes out of its egg
  void GetInterrupted(bool instant, Callback callback) override;
  void GetReadyForStoryTime(Ref<AIAction> emptyAction, Callback onComplete) override;
  void EndStoryTime() override;
  void PlayAnimation(const std::string& name, bool loop, AnimationTrack track, Callback onComplete = {}, Progress onProgress = {}) override;

  Transform* GetTransform() override { return transform; }
  void OnClickDialog(glm::vec2);

  static void describe(Type<Baby>& type);

 protected:
  void OnTap() override { TryToGrow(); }

 private:
  void PlayIdle();
  Ref<SoundObject> Sound(SoundItem& item, bool loop = false, Callback onStop = {});
  static void StopSound(Ref<SoundObject>& sound);

  void LieDown();
  void StartNeeds(int delay);
  Routine Needs(int delay);
  void LowerNeeds();
  bool WantsFood() const;
  bool IsTired() const;
  void AskForFood();
  void GoOnAsking();
  void AskHungrily(bool first);
  int AskingTime() const;
  bool DrawsBelow(int limit) const;

  void EatUp();
  void FallAsleep();
  void WakeUp();
  void CheckGrowth(bool checkEat);
  void GrowUpStart();
  void CallLoudly();
  void TryToGrow();

  bool readyToGrowUp_ = false;
  Ref<SoundObject> eatLoopSoundObject, hungryLoopSoundObject, sleepingLoopSoundObject, readyToGrowLoopSoundObject;
  GrowthRounds rounds;
  RoutineHandle needTick;
  bool inStoryTime = false;
  bool growUpStart = false;
  bool justGrownUp = false;  // true while `GrowAnimation` plays: the baby does not ask for anything then
};

}  // namespace nibbets
