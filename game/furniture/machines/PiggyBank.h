#pragma once

#include "engine/motion/Animator.h"
#include "engine/skeleton/BoneFollower.h"
#include "game/backbone/touches/Tappable.h"
#include "game/furniture/AnimationSequencer.h"
#include "game/furniture/machines/MachineTimer.h"
#include "game/furniture/machines/QPMMachine.h"

namespace nibbets {

// A pig full of stars. An adult takes the pig from its stand, plays with it for some minutes, and at last shakes three stars
// out of it.
class PiggyBank : public QPMMachine, public Tappable {
 public:
  static constexpr const char* TIMER_KEY = "PiggyBankTimerKey";
  static constexpr const char* KEY_GIVEN = "PiggyBank_Given";  // stars of the present round that have fallen
  using SequencePointer = AnimationSequencing::AnimationSequencer::Sequence;

  Ref<Animator> animator;
  Ref<BoneFollower> boneFollower;  // keeps the pig in the paws of the creature that carries it
  Ref<Renderer> piggyShadow;
  Ref<MachineTimer> timer;
  SequencePointer firstSequence, finalSequence;
  std::vector<SequencePointer> randomSequences;
  SoundItem machineJump, piggy_pickUp, piggy_putDown, piggy_coinDrop;

  std::string TimerKey() const override { return TIMER_KEY; }
  int CalculateTimeForNextItem() const;  // seconds
  void Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) override;
  void GiveOfflineCompletedReward(const std::string& animalKey) override;
  void AnimationEndEvent() {}  // called at the end of the hop after a tap
  Transform* GetTransform() override { return transform; }

  void onCreated() override;
  static void describe(Type<PiggyBank>& type);

 protected:
  Way WayInto(const nibbets::Slot& slot) const override;
  void InteractQPM(const Stay& stay) override;
  void End(const Stay& stay, bool success) override;
  void StopWork() override;
  void OnTap() override;

 private:
  Transform& Pig() const { return *boneFollower->transform; }
  void PlayFirst(const Stay& stay);
  void PlayNext(const Stay& stay);
  void PlayFinal(const Stay& stay);
  void OnFirstProgress(const Stay& stay, int set, float progress);
  void OnFinalProgress(const Stay& stay, int& step, int set, float progress);

  void PickUp(GrownAnimal& animal);
  void PutDownBeside(const GrownAnimal& animal);
  void PutBack();
  void PutAt(glm::vec3 localPosition);
  void GiveStar(int number);

  glm::vec3 originalPiggyLocalPos{0}, originalShadowLocalPos{0};
};

}  // namespace nibbets
