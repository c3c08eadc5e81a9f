#pragma once

#include "game/progression/hints/ActionHint.h"
#include "game/story/StoryTimeItem.h"

namespace nibbets {

// Leads a new player through the first steps. It remembers how far they have come, and has a hand show what comes next.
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
  // Seconds after which a hand points at what was dropped, and at a story or a door.
  static constexpr float currencyHintTimeOut = 5, storyHintTimeOut = 5;
  static inline Single<TutorialManager> Instance;
  static inline StaticEvent<TutorialStageProgress> OnTutorialProgress;

  TutorialStageProgress tutorialStage = None;  // the furthest that is completed
  StoryTimeItem firstStorySTKey;

  // Works outside the house too: the last step is made in a mini-game.
  static void SetCompletedTutorialStage(TutorialStageProgress completedStage);
  static TutorialStageProgress SavedStage();
  bool TutorialStoryTime(const std::string& stKey) const { return stKey == firstStorySTKey.name; }

  // Calls one of those below, where there is a tutorial.
  template <class... Parameters, class... Arguments>
  static void Tell(void (TutorialManager::*method)(Parameters...), Arguments&&... arguments) {
    if (auto* self = Instance.get()) (self->*method)(std::forward<Arguments>(arguments)...);
  }

  // ---- What a hand can show. One that does not come, because something else matters more, is simply asked for again.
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
  void HideClickStoryHintAt(Ref<Transform> storyMarker);  // not one that shows another story
  void ShowStoryHint(Ref<Transform> tutorialStoryTimeHint);
  void HideStoryHint() { Hide(storyActionHint); }

  // Those that came; none once they have gone, for whatever reason.
  Ref<ActionHint> collectablesActionHint, minigameActionHint, hatchFirstEggActionHint, growAnimalActionHint, feedBabyKidActionHint,
      hatchItemActionHint, clickStoryActionHint, storyActionHint;

  void onCreated() override;
  static void describe(Type<TutorialManager>& type) { type.field("firstStorySTKey", &TutorialManager::firstStorySTKey); }

 private:
  struct Request;  // for a hand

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
