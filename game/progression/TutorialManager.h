#pragma once

#include "framework/SavedData.h"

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
  static inline StaticEvent<TutorialStageProgress> OnTutorialProgress;
  static constexpr float currencyHintTimeOut = 5;  // seconds after which a hand points at what was dropped

  TutorialStageProgress tutorialStage = None;  // the furthest that is completed
  void SetCompletedTutorialStage(TutorialStageProgress stage) {
    if (stage < tutorialStage) return;
    tutorialStage = stage;
    SavedData::SetInt("Completed_Tutorial", stage);
    OnTutorialProgress(stage);
  }

  // Calls one of these, where there is a tutorial.
  template <class... Parameters, class... Arguments>
  static void Tell(void (TutorialManager::*method)(Parameters...), Arguments&&... arguments) {
    if (auto* self = Instance.get()) (self->*method)(std::forward<Arguments>(arguments)...);
  }

  // ---- Hints. One of each kind at a time.
  void ShowFirstEggHatchHint(Ref<Transform> egg) {
    if (!hatchFirstEggHint && tutorialStage >= CollectableRewardCompleted) hatchFirstEggHint = egg;
  }
  void HideFirstEggHatchHint() { hatchFirstEggHint = nullptr; }
  void ShowGrowAnimalHint(Ref<Transform> animal) {
    if (!growAnimalHint) growAnimalHint = animal;
  }
  void HideGrowAnimalHint() { growAnimalHint = nullptr; }
  void ShowFeedBabyHint(Ref<Transform> baby, Ref<Transform>) {
    if (!feedBabyHint) feedBabyHint = baby;
  }
  void ShowFeedBabyHintTutorial(Ref<Transform> baby, Ref<Transform> machine) { ShowFeedBabyHint(baby, machine); }
  void HideFeedBabyHint() { feedBabyHint = nullptr; }
  void ShowCollectableHint(Ref<Transform> collectable) {
    if (!collectableHint) collectableHint = collectable;
  }
  void HideCollectableHint() { collectableHint = nullptr; }
  void ShowClickItemHatchHint(Ref<Transform> itemBox) {
    if (!clickItemHatchHint) clickItemHatchHint = itemBox;
  }
  void HideClickItemHatchHint() { clickItemHatchHint = nullptr; }
  Ref<Transform> hatchFirstEggHint, growAnimalHint, feedBabyHint, collectableHint, clickItemHatchHint;  // whom they point at

  void onCreated() override {
    if (Instance.claim(this, Duplicate::RemoveComponent)) tutorialStage = static_cast<TutorialStageProgress>(SavedData::GetInt("Completed_Tutorial"));
  }
  void onDestroyed() override { Instance.release(this); }
};

}  // namespace nibbets
