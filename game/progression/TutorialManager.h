#pragma once

#include "game/progression/hints/ActionHint.h"
#include "game/story/StoryTimeItem.h"

namespace nibbets {

// Leads a new player through the first steps in the house: saves which steps are completed, and shows the next one with a hand.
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
  static constexpr const char* completedTutorialString = "Completed_Tutorial";
  // Seconds until a hand points at dropped rewards, and at a story or a door.
  static constexpr float currencyHintTimeOut = 5, storyHintTimeOut = 5;
  static inline Single<TutorialManager> Instance;
  static inline StaticEvent<TutorialStageProgress> OnTutorialProgress;

  TutorialStageProgress tutorialStage = None;  // the last completed stage
  StoryTimeItem firstStorySTKey;

  // Also works without an `Instance`, since the last stage is completed in a mini-game, outside the house.
  static void SetCompletedTutorialStage(TutorialStageProgress completedStage);
  static TutorialStageProgress SavedStage();
  bool TutorialStoryTime(const std::string& stKey) const { return stKey == firstStorySTKey.name; }

  // Calls one of the methods below, if there is an `Instance`.
  template <class... Parameters, class... Arguments>
  static void Tell(void (TutorialManager::*method)(Parameters...), Arguments&&... arguments) {
    if (auto* self = Instance.get()) (self->*method)(std::forward<Arguments>(arguments)...);
  }

  // ---- What a hand can show. A hand does not appear while one that is at least as important is there; callers ask again later.
  void ShowCollectableHint(Ref<Transform> collectable);
  void HideCollectableHint() { Hide(collectablesActionHint); }
  void ShowMinigameHint(Ref<Transform> doorTransform);
  void HideMinigameHint() { Hide(minigameActionHint); }
  void ShowFirstEggHatchHint(Ref<Transform> egg);
  void HideFirstEggHatchHint() { Hide(hatchFirstEggActionHint); }
  void ShowGrowAnimalHint(Ref<Transform> animal);
  void HideGrowAnimalHint() { Hide(growAnimalActionHint); }
  void ShowFeedBabyHint(Ref<Transform> baby, Ref<Transform> babyMilkBottleMachine);
  void ShowFeedBabyHintTutorial(Ref<Transform> baby, Ref<Transform> babyMilkBottleMachine);
  void HideFeedBabyHint();
  void ShowClickItemHatchHint(Ref<Transform> itemBox);
  void HideClickItemHatchHint();
  void ShowClickStoryHint(Ref<Transform> storyMarker);
  void HideClickStoryHint() { Hide(clickStoryActionHint); }
  void HideClickStoryHintAt(Ref<Transform> storyMarker);  // leaves a hand alone that points at another story
  void ShowStoryHint(Ref<Transform> tutorialStoryTimeHint);
  void HideStoryHint() { Hide(storyActionHint); }

  // The present hands; each is empty once its hand has been removed.
  Ref<ActionHint> collectablesActionHint, minigameActionHint, hatchFirstEggActionHint, growAnimalActionHint, feedBabyKidActionHint,
      hatchItemActionHint, clickStoryActionHint, storyActionHint;

  void onCreated() override;
  static void describe(Type<TutorialManager>& type) { type.field("firstStorySTKey", &TutorialManager::firstStorySTKey); }

 private:
  struct Request;

  static bool Leads(const Ref<ActionHint>& hand) { return hand && hand->HasTarget(); }
  static void Show(Ref<ActionHint>& hand, const Request& request);
  static void Hide(Ref<ActionHint> hand);
  void ShowFeedBabyHintAfter(float wait, Ref<Transform> baby, Ref<Transform> machine);
  void LeadMilkTo(Ref<Transform> baby, Ref<Transform> machine);
  void OnStoryTimeFinished(const std::string& name);
  void OnHintHide();

  RoutineHandle feedWait;
  bool isHidingItemHint = false;
};

}  // namespace nibbets
