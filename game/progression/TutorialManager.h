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

  static constexpr float currencyHintTimeOut = 5;  // seconds after which a hand points at what was dropped

  TutorialStageProgress tutorialStage = None;  // the furthest that is completed

  // Never back to an earlier one.
  void SetCompletedTutorialStage(TutorialStageProgress completedStage) {
    if (completedStage >= tutorialStage) tutorialStage = completedStage;
  }
  // The hands that point at things.
  void ShowCollectableHint(Ref<Transform>) {}
  void HideCollectableHint() {}
  void ShowClickItemHatchHint(Ref<Transform>) {}
  void HideClickItemHatchHint() {}

  void onCreated() override { Instance.claim(this, Duplicate::RemoveComponent); }
  void onDestroyed() override { Instance.release(this); }
};

}  // namespace nibbets
