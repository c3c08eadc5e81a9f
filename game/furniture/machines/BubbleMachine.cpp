/*
 * Blows bubbles from two sources that share one pool: a steady stream while a creature runs in the
 * wheel, and a short burst after a tap on the empty machine. Both go through SpawnBubble, which
 * takes a free bubble or makes a new one, starts its life and then asks the star rule of that
 * source whether to put a star in it. Each source has its own star clock, advanced from onFrame.
 * The finished round in the wheel is paid for separately, in PayForCycle.
 */
#include "game/furniture/machines/BubbleMachine.h"

#include <algorithm>

#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/GrownAnimal.h"
#include "game/furniture/machines/QPMManager.h"

namespace nibbets {

void BubbleMachine::describe(Type<BubbleMachine>& type) {
  using B = BubbleMachine;
  type.base<WheelMachine>().base<Tappable>().field("bubblePrefab", &B::bubblePrefab).field("bubbleOffset", &B::bubbleOffset);
  type.field("bubblePoolTransform", &B::bubblePoolTransform)
      .field("bubbleSpawnDelay", &B::bubbleSpawnDelay)
      .field("bubbleLifetime", &B::bubbleLifetime);
  type.field("bubbleMaxDistLeft", &B::bubbleMaxDistLeft).field("bubbleMaxDistRight", &B::bubbleMaxDistRight);
  type.field("clickBubbleSpawnAmount", &B::clickBubbleSpawnAmount).field("clickBubbleSpawnInterval", &B::clickBubbleSpawnInterval);
  type.field("animator", &B::animator)
      .field("machineJump", &B::machineJump)
      .field("machineLand1", &B::machineLand1)
      .field("machineLand2", &B::machineLand2);
  type.field("rewardAfterBubbleMachineTimerEnds", &B::rewardAfterBubbleMachineTimerEnds).field("bubbleReward", &B::bubbleReward);
  type.field("helperBubbleSpritePrefab", &B::helperBubbleSpritePrefab)
      .field("petCoinTimer", &B::petCoinTimer)
      .field("petCoinVariance", &B::petCoinVariance);
  type.field("playerCoinTimer", &B::playerCoinTimer).field("playerCoinSpawnChance", &B::playerCoinSpawnChance);
  type.method("AnimationEndEvent", &B::AnimationEndEvent);
}

// The clock for the player's stars runs with or without a runner; the one for creatures is kept in
// BlowForRunner. Distance counts along x only, with a limit for each side: with limits of 10 and
// the machine at x = 3, a bubble at 13.5 is 10.5 away and has its life ended.
void BubbleMachine::onFrame() {
  WheelMachine::onFrame();
  timeAfterLastPlayerCoinSpawn += Time::delta();
  BlowForRunner();
  const float x = transform->position().x;
  for (auto& bubble : bubblePool) {
    const float way = bubble->transform->position().x - x;
    if (bubble->object->isActiveItself() && (way > bubbleMaxDistRight || way < -bubbleMaxDistLeft)) bubble->EndLifetime();
  }
}

// ---- A creature runs in the wheel

int BubbleMachine::CalculateTimeForNextItem() const { return (1020 - 60 * QPMSlot.activeAnimal->GetParamValue(SLOW_FAST)) / 16; }

void BubbleMachine::InteractQPM(const Stay& stay) {
  StartWheel(stay.Grown());
  ContinuePeriod();
}

void BubbleMachine::EndPeriod() {
  if (Runner().IsOver()) return;  // the runner was destroyed a moment ago
  PayForCycle();
  Leave(Runner());
}

// A stay that is already over is ignored, so a second call changes nothing.
void BubbleMachine::End(const Stay& stay, bool success) {
  if (stay.IsOver()) return;
  HideCountdown();
  WheelMachine::End(stay, success);
}

void BubbleMachine::PayForCycle() const {
  constexpr float kAside = 0.5f, kBefore = 3;
  if (!rewardAfterBubbleMachineTimerEnds) return;
  // The reward drops up to 0.5 to either side of the bubble outlet and 2 to 3 units from it
  // towards negative z.
  DropReward(transform->position() + bubbleOffset + glm::vec3(Random::range(-kAside, kAside), 0, Random::range(0.0f, 1.0f) - kBefore), 0);
}

void BubbleMachine::GiveOfflineCompletedReward(const std::string& animalKey) {
  PayForCycle();
  QPMManager::Instance->ReleaseEntry(animalKey);
}

// ---- Bubbles

void BubbleMachine::BlowForRunner() {
  if (!QPMSlot.activeAnimal) {
    // An empty wheel sets the star clock back to zero, so the next runner waits afresh. The bubble
    // timer keeps its value.
    timeAfterLastPetCoinSpawn = 0;
    return;
  }
  timeAfterLastPetCoinSpawn += Time::delta();
  bubbleSpawnTimer += Time::delta();
  if (bubbleSpawnTimer <= bubbleSpawnDelay) return;
  SpawnBubble(RewardSpawnedBy::Pet, false);
  // Any excess over the delay is dropped, so even a long frame gives one bubble at most.
  bubbleSpawnTimer = 0;
}

void BubbleMachine::OnTap() {
  if (QPMSlot.activeAnimal) return;
  // Only the hop starts here. The bubbles follow when the animation calls AnimationEndEvent.
  animator->setTrigger("Click");
  SoundManager::Play(Ref<Transform>(transform), &machineJump);
}

void BubbleMachine::AnimationEndEvent() {
  SoundManager::Play(Ref<Transform>(transform), &machineLand1);
  SoundManager::Play(Ref<Transform>(transform), &machineLand2);
  start(BlowForPlayer());
}

// With the default values, five bubbles come out at 0, 0.15, 0.3, 0.45 and 0.6 seconds.
Routine BubbleMachine::BlowForPlayer() {
  for (int i = 0; i < clickBubbleSpawnAmount; ++i) {
    SpawnBubble(RewardSpawnedBy::Player, true);
    co_await seconds(clickBubbleSpawnInterval);
  }
}

Ref<Bubble> BubbleMachine::FreeBubble() {
  const auto free = std::ranges::find_if(bubblePool, [](auto& bubble) { return !bubble->object->isActiveItself(); });
  return free == bubblePool.end() ? Ref<Bubble>() : *free;
}

void BubbleMachine::SpawnBubble(RewardSpawnedBy rewardSpawnedBy, bool useImpulse) {
  constexpr float kRises = 0.25f, kUsedRises = 2, kNewRises = 0.75f;  // seconds
  auto bubble = FreeBubble();
  const bool isNew = !bubble;
  if (isNew) {
    bubble = instantiate(bubblePrefab, bubblePoolTransform)->get<Bubble>();
    bubblePool.push_back(bubble);
  }
  bubble->object->setActive(true);
  bubble->transform->setPosition(transform->position() + bubbleOffset);
  // The impulse needs both a tap and a newly made bubble. A bubble from the pool gets none, but
  // may rise for up to 2 seconds instead of 0.75.
  bubble->StartLifetime(bubbleLifetime, Random::range(kRises, isNew ? kNewRises : kUsedRises), isNew && useImpulse);
  const bool hasStar = rewardSpawnedBy == RewardSpawnedBy::Pet ? TakePetCoin() : TakePlayerCoin();
  if (hasStar) SpawnRewardInsideBubble(*bubble);
}

// ---- Stars in bubbles

// The very first star comes after a quarter of the usual time.
bool BubbleMachine::TakePetCoin() {
  constexpr float kFirst = 0.25f;
  // The share is drawn again for each bubble, not once for each star. With 20 seconds and a
  // variance of 0.3, the limit lies between 14 and 26 seconds; for the first star it is 5.
  const float share = firstPetCoinSpawned ? 1 + Random::range(-petCoinVariance, petCoinVariance) : kFirst;
  if (timeAfterLastPetCoinSpawn <= petCoinTimer * share) return false;
  firstPetCoinSpawned = true;
  timeAfterLastPetCoinSpawn = 0;
  return true;
}

// The first star needs luck alone, later ones also more than playerCoinTimer seconds since the
// last. A failed try leaves the clock as it is, so the next bubble may win.
bool BubbleMachine::TakePlayerCoin() {
  const bool isLucky = playerCoinSpawnChance >= Random::range(0.0f, 1.0f);
  if (!isLucky || (firstPlayerCoinSpawned && timeAfterLastPlayerCoinSpawn <= playerCoinTimer)) return false;
  firstPlayerCoinSpawned = true;
  timeAfterLastPlayerCoinSpawn = 0;
  return true;
}

void BubbleMachine::SpawnRewardInsideBubble(Bubble& bubble) {
  const auto star = instantiate(helperBubbleSpritePrefab, Ref<Transform>(bubble.transform))->get<SpriteRenderer>();
  star->sprite = bubbleReward.Icon();
  star->setEnabled(false);
  bubble.SetReward(star, bubbleReward.name);
}

}  // namespace nibbets
