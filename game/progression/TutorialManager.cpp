#include "game/progression/TutorialManager.h"

#include "game/backbone/saving/SavedDataHelper.h"
#include "game/creatures/Animal.h"
#include "game/furniture/food/BabyFoodMachine.h"
#include "game/house/HouseController.h"
#include "game/house/things/ItemManager.h"
#include "game/progression/hints/ActionHintManager.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

// Asks for a hand that taps on `from` or, if `to` is set, leads from there to `to`. `wait` is in seconds; a hand with a lower
// `priority` is more important.
struct TutorialManager::Request {
  int priority;
  float wait;
  Ref<Transform> from;
  glm::vec3 fromOffset;
  Ref<Transform> to;
  glm::vec3 toOffset{0};
};

// ---- The stage

void TutorialManager::onCreated() {
  tutorialStage = SavedStage();
  if (!Instance.claim(this, Duplicate::RemoveComponent)) return;
  StoryTimeManager::OnStoryTimeFinished.add(this, &TutorialManager::OnStoryTimeFinished);
  ActionHintManager::OnHintHide.add(this, &TutorialManager::OnHintHide);
}

// A damaged stage counts as the completed tutorial: some steps cannot be done twice, so the player must not be led back to them.
TutorialManager::TutorialStageProgress TutorialManager::SavedStage() {
  return static_cast<TutorialStageProgress>(SavedDataHelper::ReadStep(completedTutorialString, PlayFirstMinigame, PlayFirstMinigame));
}

void TutorialManager::SetCompletedTutorialStage(TutorialStageProgress completedStage) {
  if (completedStage < (Instance ? Instance->tutorialStage : SavedStage())) return;
  if (Instance) Instance->tutorialStage = completedStage;
  SavedData::SetInt(completedTutorialString, completedStage);
  OnTutorialProgress(completedStage);
}

void TutorialManager::OnStoryTimeFinished(const std::string& name) {
  if (TutorialStoryTime(name)) SetCompletedTutorialStage(FirstStoryCompleted);
}

// ---- Hands

void TutorialManager::Show(Ref<ActionHint>& hand, const Request& request) {
  const auto& hands = ActionHintManager::Instance;
  if (Leads(hand) || !hands) return;
  const auto moveType = request.to ? ActionHint::OnlyForward : ActionHint::Stacionary;
  hand = hands->ShowHint(request.from, request.fromOffset, request.to, request.toOffset, moveType, request.wait, request.priority);
}

void TutorialManager::Hide(Ref<ActionHint> hand) {
  if (hand && ActionHintManager::Instance) ActionHintManager::Instance->HideHint(hand);
}

void TutorialManager::ShowCollectableHint(Ref<Transform> collectable) {
  const bool isNew = !Leads(collectablesActionHint);
  Show(collectablesActionHint, {2, 0, collectable, {0, -0.5f, 0}});
  if (isNew && collectablesActionHint) collectablesActionHint->Show();
}

// The hand leads from the first creature to the door if that creature is an adult. Before that it cannot go in, and the hand only
// taps on the door.
void TutorialManager::ShowMinigameHint(Ref<Transform> doorTransform) {
  const auto animal = HouseCreatures::Instance ? HouseCreatures::Instance->GetAnimalObject(HouseCreatures::FirstAnimalKey) : Ref<SceneObject>();
  if (!animal) return;
  const auto creature = animal->get<Animal>();
  if (creature && creature->IsAdult())
    Show(minigameActionHint, {3, 0, animal->transform, {0, 0.5f, 0}, doorTransform, {0, 0.5f, 0}});
  else
    Show(minigameActionHint, {3, 0, doorTransform, {0, 0.5f, 0}});
}

// The very first egg needs no hand: the game opens its hatching view by itself.
void TutorialManager::ShowFirstEggHatchHint(Ref<Transform> egg) {
  if (tutorialStage >= CollectableRewardCompleted) Show(hatchFirstEggActionHint, {4, 5, egg, {0, 0, 0}});
}

void TutorialManager::ShowGrowAnimalHint(Ref<Transform> animal) { Show(growAnimalActionHint, {5, 5, animal, {0, 0.3f, 0}}); }

void TutorialManager::ShowClickStoryHint(Ref<Transform> storyMarker) { Show(clickStoryActionHint, {8, 5, storyMarker, {0, 0.1f, 0}}); }

void TutorialManager::HideClickStoryHintAt(Ref<Transform> storyMarker) {
  if (clickStoryActionHint && clickStoryActionHint->StartsAt(storyMarker)) HideClickStoryHint();
}

void TutorialManager::ShowStoryHint(Ref<Transform> tutorialStoryTimeHint) { Show(storyActionHint, {9, 0, tutorialStoryTimeHint, {0, 0.5f, 0}}); }

// ---- Milk for the baby

void TutorialManager::ShowFeedBabyHint(Ref<Transform> baby, Ref<Transform> machine) { ShowFeedBabyHintAfter(0, baby, machine); }

void TutorialManager::ShowFeedBabyHintTutorial(Ref<Transform> baby, Ref<Transform> machine) { ShowFeedBabyHintAfter(5, baby, machine); }

void TutorialManager::ShowFeedBabyHintAfter(float wait, Ref<Transform> baby, Ref<Transform> machine) {
  feedWait.stop();
  feedWait = after(wait, [this, baby, machine] { LeadMilkTo(baby, machine); });
}

void TutorialManager::LeadMilkTo(Ref<Transform> baby, Ref<Transform> machine) {
  const auto& house = HouseController::Instance;
  if (!house || !baby || Leads(feedBabyKidActionHint)) return;
  // Offsets that put the fingertip, not the middle of the hand, onto its target.
  constexpr glm::vec3 kBottles{1.2f, 0, 0}, kBottle{0, -0.4f, 0}, kMouth{0, -0.3f, 0};
  const auto& houseMachine = house->babyFoodMachine;
  if (houseMachine && houseMachine->GetActiveBottleCount() > 0)
    return Show(feedBabyKidActionHint, {7, 5, machine ? machine : Ref<Transform>(houseMachine->transform), kBottles, baby, kMouth});
  if (const auto bottle = house->GetBabyFoodOnGround()) Show(feedBabyKidActionHint, {7, 5, bottle, kBottle, baby, kMouth});
}

void TutorialManager::HideFeedBabyHint() {
  feedWait.stop();
  Hide(feedBabyKidActionHint);
}

// ---- The next box

void TutorialManager::ShowClickItemHatchHint(Ref<Transform> itemBox) {
  if (!isHidingItemHint) Show(hatchItemActionHint, {8, 5, itemBox, {0, 0.1f, 0}});
}

// Hiding any hand raises `OnHintHide`, which shows a hand at the next box. `isHidingItemHint` prevents that while the hand at a box
// is itself being hidden.
void TutorialManager::HideClickItemHatchHint() {
  isHidingItemHint = true;
  Hide(std::exchange(hatchItemActionHint, {}));
  isHidingItemHint = false;
}

void TutorialManager::OnHintHide() {
  if (ItemManager::Instance) ItemManager::Instance->TryShowItemClickHint(false);
}

}  // namespace nibbets
