#include "game/backbone/camera/CameraController.h"
#include "game/creatures/Adult.h"
#include "game/creatures/Baby.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/Kid.h"
#include "game/furniture/beds/NurseryBed.h"
#include "game/house/HouseManager.h"
#include "game/progression/TutorialAIS.h"
#include "game/progression/TutorialManager.h"
#include "game/progression/boxes/StickerBox.h"
#include "game/story/StoryTimeManager.h"
#include "tests/game/creatures/CreatureHouse.h"

using namespace nibbets;
using Behaviour = GrownAnimal::ANIMAL_BEHAVIOUR_STATE;

// What stories do to the creatures that act in them, and to all others.
class StoryGuestsTest : public CreatureHouse {
 protected:
  static StoryTimeManager& stories() { return *StoryTimeManager::Instance; }
  void tellMoonLamp() {
    stories().InitTestStoryTime("1TheMoonLamp");
    ASSERT_TRUE(runUntil([] { return stories().isStoryTimePlaying; }, 10));
  }
  bool untilItIsOver() {
    return runUntil([] { return !stories().isStoryTimePlaying; }, 90);
  }
};

TEST_F(StoryGuestsTest, TheGuideRestsAndBeginsAnew) {
  const auto cat = adult("cat", {-3, 0, -2});
  TutorialManager::Instance->SetCompletedTutorialStage(TutorialManager::FeedFirstBaby);
  TutorialManager::Instance->SetCompletedTutorialStage(TutorialManager::FirstStoryCompleted);
  const auto guide = find<TutorialAIS>();
  ASSERT_TRUE(guide);
  run(1);
  tellMoonLamp();
  run(8);
  EXPECT_EQ(cat->behaviourState, Behaviour::Manual);
  EXPECT_LT(cat->transform->position().x, 0);  // the stage of the story
  ASSERT_TRUE(untilItIsOver());
  const auto stage = cat->transform->position();
  run(25);
  const auto gift = find<StickerBox>();
  ASSERT_TRUE(gift);
  EXPECT_GT(std::abs(gift->transform->position().x - guide->tutorialDestination.x), 2) << "they would stand inside each other";
  // the cat stays for a while at the end of a story, so that the player is not left alone
  EXPECT_LT(glm::distance(cat->transform->position(), stage), 4);
  EXPECT_TRUE(
      runUntil([&] { return glm::distance(cat->transform->position(), guide->tutorialDestination) < TutorialAIS::MinPositionCheckDistance; }, 60));
  EXPECT_EQ(cat->behaviourState, Behaviour::Tutorial);
}

TEST_F(StoryGuestsTest, AKidInTheMiddleOfItsFirstJumpStaysWithTheStory) {
  baby("cat", {3, 1.5f, 2});
  creatures().GrowAnimal("cat");
  const auto cat = house().GetAnimalObject("cat")->get<Kid>();
  run(0.1);
  EXPECT_EQ(cat->bodyState(), Body::Jumping);
  bool isReady = false;
  cat->GetReadyForStoryTime(stories().emptyAction, [&] { isReady = true; });
  EXPECT_TRUE(isReady);
  run(3);
  EXPECT_EQ(cat->behaviourState, Behaviour::Manual);
  EXPECT_EQ(cat->animalAI->currentAction(), Ref<AIAction>(stories().emptyAction));
}

TEST_F(StoryGuestsTest, BabiesLieWhereTheyBelongAfterwards) {
  const auto& bed = house().nurseryBed;
  for (auto* key : {"dog", "owl", "mouse", "hamster"}) {
    creatures().FakeUnlockAnimal(key, Stage::Baby);
    bed->AddToSlotSpawnDebug(key, false);
  }
  std::size_t inBaskets = 0;
  for (auto& place : bed->extraBedSlots) inBaskets += static_cast<bool>(place.activeBabyAnimal);
  ASSERT_GT(inBaskets, 0u);
  for (auto& little : findAll<Baby>()) {
    const auto place = little->transform->position();
    little->GetReadyForStoryTime({}, {});
    little->transform->setPosition({0, 0, -4});
    little->EndStoryTime();
    EXPECT_EQ(little->transform->position(), place) << little->animalKey;
  }
}

// Players would take them for actors. All of them on one spot look like a single creature with too many ears.
TEST_F(StoryGuestsTest, WhoeverStandsOnTheStageIsOutOfSightWhenTheCurtainOpens) {
  const auto cat = adult("cat", {3, 0, -2});
  const std::vector<Ref<GrownAnimal>> guests{adult("owl", {-4.3f, 0, -4.5f}), adult("dog", {-11, 0, -4}), kid("mouse", {-6, 0, -4}),
                                             kid("bear", {3, 0, -3})};
  tellMoonLamp();
  ASSERT_TRUE(runUntil([] { return SceneTransitionManager::Instance->State() == TransitionState::AnimateInStart; }, 10));
  ASSERT_LT(cat->transform->position().x, 0);
  const auto apart = [](auto& one, auto& other) { return std::abs(one->transform->position().x - other->transform->position().x); };
  for (int second = 0; second < 10; ++second, run(1))
    for (auto& guest : guests) {
      EXPECT_GT(apart(guest, cat), 9.5f) << guest->animalKey << ", second " << second;
      for (auto& other : guests) EXPECT_TRUE(other == guest || apart(guest, other) > 1.4f) << guest->animalKey << " and " << other->animalKey;
    }
}

// Kids that ask for milk would stand in front of the actors.
TEST_F(StoryGuestsTest, HungryKidsWaitWithTheirQuestionForMilk) {
  putMilkMachine();
  adult("cat", {-3, 0, -2});
  const auto mouse = kid("mouse", {6, 0, -2});
  const auto asks = [&] { return mouse->interactingItem == Ref<ItemBase>(HouseCreatures::Instance->babyFoodMachine); };
  tellMoonLamp();
  mouse->SetNeedValue(HUNGER, 0);
  int moments = 0;
  for (; stories().isStoryTimePlaying; run(0.5), ++moments) ASSERT_FALSE(asks()) << "after " << moments;
  EXPECT_GT(moments, 20);
  EXPECT_TRUE(runUntil(asks, 40));
}

// One baby asks for milk, another one to be tapped, and a third gets hungry during the story.
TEST_F(StoryGuestsTest, BabiesAreQuietUntilTheStoryIsOver) {
  putMilkMachine();
  adult("cat", {-3, 0, -2});
  SavedData::SetInt("Growth_Cycle_mouse", 9);
  const auto dog = baby("dog", {2, 1, 2}), mouse = baby("mouse", {4, 1, 2}), owl = baby("owl", {6, 1, 2});
  const auto cries = [](const Ref<Baby>& little) {
    return little->skeletonAnimation->state()->current(TrackBody)->animation->name.find("needs/") == 0;
  };
  dog->SetNeedValue(HUNGER, 0);
  ASSERT_TRUE(runUntil([&] { return cries(dog) && cries(mouse) && !cries(owl); }, 10));
  tellMoonLamp();
  owl->SetNeedValue(HUNGER, 0);
  int moments = 0;
  for (; stories().isStoryTimePlaying; run(0.5), ++moments)
    for (auto& little : {dog, mouse, owl})
      ASSERT_FALSE(cries(little) || little->dialogController->GetBubble()->isShowing) << little->animalKey << " after " << moments;
  EXPECT_GT(moments, 20);
  // Babies also rest between their cries.
  for (auto& little : {dog, mouse, owl}) EXPECT_TRUE(runUntil([&] { return cries(little); }, 90)) << little->animalKey;
}

// A creature that gets off a thing beside the stage would walk through the picture.
TEST_F(StoryGuestsTest, NobodySetsOutBeforeTheStoryIsOver) {
  adult("cat", {-3, 0, -2});
  const auto owl = adult("owl", {7, 0, -3}), bear = adult("bear", {7, 0, -3});
  tellMoonLamp();
  run(2);
  const auto walks = [](const Ref<Adult>& guest) { return guest->bodyState() == Body::Moving; };
  owl->animalAI->DecideNewAction();
  for (int moment = 0; stories().isStoryTimePlaying; run(0.5), ++moment) ASSERT_FALSE(walks(owl) || walks(bear)) << "after " << moment;
  EXPECT_TRUE(runUntil([&] { return walks(owl) && walks(bear); }, 60));
}

// A kid that is ready to grow up calls the player again when the story is over.
TEST_F(StoryGuestsTest, NobodyAsksToGrowUpDuringAStory) {
  adult("cat", {-3, 0, -2});
  SavedData::SetInt("Growth_Cycle_mouse", 9);
  const auto mouse = kid("mouse", {6, 0, -2});
  mouse->EndStoryTime();  // lets the kid check whether it is ready to grow up
  ASSERT_TRUE(mouse->readyToGrowUp() && mouse->dialogController->GetBubble()->isShowing);
  tellMoonLamp();
  run(1);
  for (int i = 0; i < 20 && stories().isStoryTimePlaying; ++i) {
    EXPECT_FALSE(mouse->dialogController->GetBubble()->isShowing) << "after " << i;
    run(1);
  }
  ASSERT_TRUE(untilItIsOver());
  EXPECT_TRUE(runUntil([&] { return mouse->dialogController->GetBubble()->isShowing; }, 15));
}
