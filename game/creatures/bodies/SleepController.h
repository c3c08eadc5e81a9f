#pragma once

#include "game/backbone/sounds/SoundObject.h"
#include "game/creatures/bodies/BaseAnimationController.h"

namespace nibbets {

// From when to when a creature sleeps, in Unix seconds.
struct SleepData {
  std::int64_t start = 0;
  std::int64_t end = 0;
};

// Lets a creature sleep: it lies down, breathes, now and then stirs or turns over, and wakes when it has slept enough.
// Time in which the game does not run does not count.
class SleepController : public BaseAnimationController, public IEndable {
 public:
  using Ending = std::function<void(bool success, float slept)>;
  static constexpr float MIN_TIME = 8, MAX_TIME = 8;  // seconds between two stirs
  static constexpr float TURN_AROUND_CHANCE = 0.5f;

  std::vector<WeightedAssetSound> stayRefs;
  std::vector<WeightedAssetSound> sleepStartRightRefs, sleepStartLeftRefs, sleepRightRefs, sleepLeftRefs, sleepStopRightRefs, sleepStopLeftRefs;
  std::vector<WeightedAssetSound> sleepActionRightRefs, sleepActionLeftRefs, sleepTurnRightRefs, sleepTurnLeftRefs;
  bool IsSleeping = false;

  void Init() override;
  // The creature is seen lying down only if `data.start` is now; otherwise it is asleep from the first frame.
  void StartSleepFor(SleepData data, Direction dir, Ending onEnd);
  // Does nothing, and never calls back, if the creature is awake. Without `instant` it is seen waking up first.
  void End(bool instant, Callback callback) override;

  static void describe(Type<SleepController>& type);

 private:
  using List = WeightedAnimSoundList;
  bool SleepsThroughStory() const;
  Routine Sleep();
  Routine Wake(bool success);
  void Stir();
  void PlayAloud(List& list);
  void SleepOn();
  void Sound(List& list);
  void StopSound();
  void Finish(bool success);
  List& Side(List& rights, List& lefts) { return sleepDirection == Direction::Right ? rights : lefts; }

  SleepData data;
  List stays, sleepStartRights, sleepStartLefts, sleepRights, sleepLefts, sleepStopRights, sleepStopLefts;
  List sleepActionRights, sleepActionLefts, sleepTurnRights, sleepTurnLefts;
  RoutineHandle sleeping;
  Ending onSleepEnd;
  Callback wakeCallback;  // from the `End` that woke the creature
  Callback endCallback;   // from an `End` while the creature was waking up already
  Direction sleepDirection = Direction::Right;
  double timer = 0;
  bool isStopping = false;
  Ref<SoundObject> sleepSound;
};

}  // namespace nibbets
