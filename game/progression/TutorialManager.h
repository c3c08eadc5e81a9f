#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// Leads a new player through the first steps.
class TutorialManager : public Component {
 public:
  enum TutorialStageProgress {
    None = 0,
    HatchFirstEgg = 1,
    CollectableRewardCompleted = 2,
    HatchFirstItem = 3,
    FeedFirstBaby = 4,
    FirstStoryCompleted = 5,
    PlayFirstMinigame = 6
  };
  static inline Single<TutorialManager> Instance;

  TutorialStageProgress tutorialStage = None;  // the furthest that is completed

  void onCreated() override { Instance.claim(this, Duplicate::RemoveComponent); }
  void onDestroyed() override { Instance.release(this); }
};

}  // namespace nibbets
