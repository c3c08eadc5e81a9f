#pragma once

#include "game/backbone/touches/Tappable.h"
#include "game/furniture/machines/Bubble.h"
#include "game/furniture/machines/WheelMachine.h"

namespace nibbets {

// Blows soap bubbles as long as an adult runs in its wheel, and a few when it is tapped. In some of them is a star.
class BubbleMachine : public WheelMachine, public Tappable {
 public:
  enum class RewardSpawnedBy { Pet = 0, Player = 1 };
  static constexpr const char* _TIMER_KEY = "BubbleMachineTimerKey";

  Ref<SceneObject> bubblePrefab;
  glm::vec3 bubbleOffset{0};  // where they come out, from here
  Ref<Transform> bubblePoolTransform;
  float bubbleSpawnDelay = 1, bubbleLifetime = 8;         // seconds
  float bubbleMaxDistLeft = 10, bubbleMaxDistRight = 10;  // further away they burst
  int clickBubbleSpawnAmount = 5;
  float clickBubbleSpawnInterval = 0.15f;
  Ref<Animator> animator;
  SoundItem machineJump, machineLand1, machineLand2;

  bool rewardAfterBubbleMachineTimerEnds = false;
  CurrencyItem bubbleReward;  // in the bubbles
  Ref<SceneObject> helperBubbleSpritePrefab;
  // How often there is one: while somebody runs, and in those that the player asks for.
  float petCoinTimer = 20, petCoinVariance = 0.3f;
  float playerCoinTimer = 10, playerCoinSpawnChance = 0.05f;

  std::vector<Ref<Bubble>> bubblePool;  // those that have burst are used again

  std::string TimerKey() const override { return _TIMER_KEY; }
  void GiveOfflineCompletedReward(const std::string& animalKey) override;
  void AnimationEndEvent();  // it has come down after a tap
  Transform* GetTransform() override { return transform; }

  void onFrame() override;
  static void describe(Type<BubbleMachine>& type);
  BubbleMachine() : WheelMachine({5, "machine", 6}) {}

 protected:
  // Whoever only walks in has other plans by tomorrow.
  bool Remembers(bool) const override { return QPMSlot.jumpIn || QPMSlot.dropIn; }
  int CalculateTimeForNextItem() const override;
  void InteractQPM(const Stay& stay) override;
  void EndPeriod() override;
  void OnTap() override;

 private:
  void BlowForRunner();
  Routine BlowForPlayer();
  void SpawnBubble(RewardSpawnedBy rewardSpawnedBy, bool useImpulse);
  Ref<Bubble> FreeBubble();
  bool IsPetCoinDue();
  bool IsPlayerCoinDue();
  void SpawnRewardInsideBubble(Bubble& bubble);
  void PayForCycle() const;

  bool firstPetCoinSpawned = false, firstPlayerCoinSpawned = false;
  float timeAfterLastPetCoinSpawn = 0, timeAfterLastPlayerCoinSpawn = 0;
  float bubbleSpawnTimer = 0;
};

}  // namespace nibbets
