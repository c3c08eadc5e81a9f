/*
 * Plays a meal on the body track as one routine: a start movement, a loop for the time asked for,
 * and an end movement, after which the caller is told.
 */
#pragma once

#include "game/creatures/bodies/BaseAnimationController.h"

namespace nibbets {

// Lets a creature eat for a while.
class EatingController : public BaseAnimationController, public IEndable {
 public:
  std::vector<WeightedAsset> bodyFrontEatRefs, bodyFrontEatEndRefs, bodyFrontEatStartRefs;

  void Init() override {
    BaseAnimationController::Init();
    AddRefs(bodyFrontEats, bodyFrontEatRefs, TrackBody);
    AddRefs(bodyFrontEatEnds, bodyFrontEatEndRefs, TrackBody);
    AddRefs(bodyFrontEatStarts, bodyFrontEatStartRefs, TrackBody);
  }
  // `time` covers only the loop. With start and end movements of one second each, a `time` of 5
  // calls `onEnd` after about seven seconds.
  void StartEatFor(float time, Callback onEnd) { start(Eat(time, std::move(onEnd))); }
  // A meal that has begun is eaten up.
  void End(bool, Callback callback) override {
    // Called at once, while the meal may still be going on.
    if (callback) callback();
  }

  static void describe(Type<EatingController>& type) {
    using E = EatingController;
    type.field("bodyFrontEatRefs", &E::bodyFrontEatRefs).field("bodyFrontEatEndRefs", &E::bodyFrontEatEndRefs);
    type.field("bodyFrontEatStartRefs", &E::bodyFrontEatStartRefs);
  }

 private:
  Routine Eat(float time, Callback onEnd) {
    co_await PlayedOut(Play(bodyFrontEatStarts, false));
    Play(bodyFrontEats, true);
    co_await seconds(time);
    co_await PlayedOut(Play(bodyFrontEatEnds, false));
    if (onEnd) onEnd();
  }
  WeightedAnimList bodyFrontEats, bodyFrontEatEnds, bodyFrontEatStarts;
};

}  // namespace nibbets
