/*
 * Checks creatures that follow somebody else's plan instead of their own. A finished tutorial
 * stage sends the cat to a waiting place, an AnimalInteraction brings a bear and an owl together,
 * and a JumpAction moves the bear for a story. The tests start the plan and run until a place, a
 * callback or a progress value shows that it is done.
 */
#include "game/creatures/Adult.h"
#include "game/creatures/Kid.h"
#include "game/creatures/behaviour/AnimalInteraction.h"
#include "game/creatures/behaviour/InteractionController.h"
#include "game/creatures/behaviour/JumpAction.h"
#include "game/progression/TutorialAIS.h"
#include "game/progression/TutorialManager.h"
#include "tests/game/creatures/CreatureHouse.h"

using namespace nibbets;
using Behaviour = GrownAnimal::ANIMAL_BEHAVIOUR_STATE;

// Creatures that are led by the tutorial, by a meeting of two, or by a story.
class GuideTest : public CreatureHouse {};

TEST_F(GuideTest, TheFirstCreatureWaitsAtTheDoorAndComesBack) {
  const auto cat = kid("cat", {-3, 0, -2});
  TutorialManager::Instance->SetCompletedTutorialStage(TutorialManager::FeedFirstBaby);
  // Feeding the first baby is too early for a guide; it appears with the end of the first story.
  EXPECT_FALSE(find<TutorialAIS>());
  TutorialManager::Instance->SetCompletedTutorialStage(TutorialManager::FirstStoryCompleted);
  const auto guide = find<TutorialAIS>();
  ASSERT_TRUE(guide);
  const auto isThere = [&] { return glm::distance(cat->transform->position(), guide->tutorialDestination) < TutorialAIS::MinPositionCheckDistance; };
  EXPECT_EQ(cat->behaviourState, Behaviour::Tutorial);
  ASSERT_TRUE(runUntil(isThere, 60));
  // Having arrived, the cat has to stay there and not wander off.
  run(5);
  EXPECT_TRUE(isThere());

  cat->OnDragStart({});
  cat->transform->setPosition({10, 2, -2});
  // The drag is broken off far from the door. The cat stays under the tutorial and walks back
  // without a new order.
  cat->OnDragCanceled({});
  run(1);
  EXPECT_FALSE(isThere());
  EXPECT_TRUE(runUntil(isThere, 60));
  EXPECT_EQ(cat->behaviourState, Behaviour::Tutorial);
}

TEST_F(GuideTest, TwoCreaturesMeetAndFeelLessLonely) {
  // Has to exist before InteractionController::Instance is used further down.
  SceneObject::create("meetings")->add<InteractionController>();
  const auto bear = adult("bear", {-3, 0, -2}), owl = adult("owl", {2, 0, -2});
  for (auto& animal : {bear, owl}) {
    animal->behaviourState = Behaviour::None;
    animal->SetNeedValue(SOCIAL, 20);
  }
  const auto meeting = SceneObject::create("meeting")->add<AnimalInteraction>();
  meeting->target = owl;
  int ended = 0;
  bear->animalAI->SetCurrentAction(meeting);
  // Only a success is counted, so a meeting that fails runs into the time limit.
  meeting->InvokeAction(bear, [&](bool success) { ended += success; });
  ASSERT_TRUE(runUntil([&] { return ended == 1; }, 30));
  EXPECT_GT(bear->GetNeedValue(SOCIAL), 30);
  // The owl gains as well, although the bear alone was given the action, and is left without a
  // current action.
  EXPECT_GT(owl->GetNeedValue(SOCIAL), 30);
  EXPECT_FALSE(owl->animalAI->currentAction());

  // A meeting for which one creature has no time does not keep the other one.
  owl->behaviourState = Behaviour::Manual;
  int refused = 0;
  // The owl is led by hand now, so the bear must hear of the refusal soon instead of waiting for
  // it.
  InteractionController::Instance->PlayRandomInteraction(bear, owl, [&](bool success) { refused += !success; });
  run(1);
  EXPECT_EQ(refused, 1);
}

TEST_F(GuideTest, AStoryKnowsHowFarAJumpHasCome) {
  const auto bear = adult("bear", {-3, 0, -2});
  bear->behaviourState = Behaviour::Manual;
  const auto jump = SceneObject::create("jump")->add<JumpAction>();
  jump->animal = bear;
  // Counted from where the bear stands: from -3 it lands at 2.
  jump->targetOffset = {5, 0, 0};
  jump->Begin({}, {});
  frame();
  EXPECT_LT(jump->GetProgress(), 0.1f);
  // The progress has to reach exactly 1, since a story may wait for that value.
  ASSERT_TRUE(runUntil([&] { return jump->GetProgress() == 1; }, 6));
  EXPECT_NEAR(bear->transform->position().x, 2, 0.1f);
}
