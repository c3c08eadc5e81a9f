#pragma once

#include "game/backbone/touches/Tappable.h"
#include "game/furniture/machines/Bubble.h"
#include "game/furniture/machines/WheelMachine.h"

namespace nibbets {

// Blows soap bubbles as long as an adult runs in its wheel, and a few when it is tapped. Some bubbles hold a star.
class BubbleMachine : public WheelMachine, public Tappable {
 public:
  enum class RewardSpawnedBy { Pet = 0, Player = 1 };
  static constexpr const char* _TIMER_KEY = "BubbleMachineTimerKey";

  Ref<SceneObject> bubblePrefab;
  glm::vec3 bubbleOffset{0};  // from the machine to the point where bubbles come out
  Ref<Transform> bubblePoolTransform;
  float bubbleSpawnDelay = 1, bubbleLifetime = 8;         // seconds
  float bubbleMaxDistLeft = 10, bubbleMaxDistRight = 10;  // bubbles further away than this burst
  int clickBubbleSpawnAmount = 5;
  float clickBubbleSpawnInterval = 0.15f;
  Ref<Animator> animator;
  SoundItem machineJump, machineLand1, machineLand2;

  bool rewardAfterBubbleMachineTimerEnds = false;
  CurrencyItem bubbleReward;  // the star in the bubbles
  Ref<SceneObject> helperBubbleSpritePrefab;
  // Seconds between two stars: in bubbles blown by a creature, and in those that the player asks for with a tap.
  float petCoinTimer = 20, petCoinVariance = 0.3f;
  float playerCoinTimer = 10, playerCoinSpawnChance = 0.05f;

  std::vector<Ref<Bubble>> bubblePool;  // includes burst bubbles, which are used again

  std::string TimerKey() const override { return _TIMER_KEY; }
  void GiveOfflineCompletedReward(const std::string& animalKey) override;
  void AnimationEndEvent();  // called when the machine lands after the hop of a tap
  Transform* GetTransform() override { return transform; }

  void onFrame() override;
  static void describe(Type<BubbleMachine>& type);
  BubbleMachine() : WheelMachine({5, "machine", 6}) {}

 protected:
  // Creatures go on running after a restart, unless they merely walk up to the wheel.
  bool Remembers(bool) const override { return QPMSlot.jumpIn || QPMSlot.dropIn; }
  int CalculateTimeForNextItem() const override;
  void InteractQPM(const Stay& stay) override;
  void EndPeriod() override;
  void End(const Stay& stay, bool success) override;
  void OnTap() override;

 private:
  void BlowForRunner();
  Routine BlowForPlayer();
  void SpawnBubble(RewardSpawnedBy rewardSpawnedBy, bool useImpulse);
  Ref<Bubble> FreeBubble();
  // Whether the next bubble gets a star. True also starts the wait for the one after it.
  bool TakePetCoin();
  bool TakePlayerCoin();
  void SpawnRewardInsideBubble(Bubble& bubble);
  void PayForCycle() const;

  bool firstPetCoinSpawned = false, firstPlayerCoinSpawned = false;
  float timeAfterLastPetCoinSpawn = 0, timeAfterLastPlayerCoinSpawn = 0;
  float bubbleSpawnTimer = 0;
};

}  // namespace nibbets
