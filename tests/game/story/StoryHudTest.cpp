#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/Adult.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/behaviour/ObjectOfInterest.h"
#include "game/story/StoryTimeManager.h"
#include "game/story/StoryTimePopUp.h"
#include "game/story/StoryTimeUI.h"
#include "game/story/TVShow.h"
#include "tests/game/backbone/Ear.h"
#include "tests/game/story/TellingHouse.h"

using namespace nibbets;

// What the player can press while a story plays.
class StoryHudTest : public CreatureHouse {
 protected:
  void begin(const std::string& story) {
    StoryTimeManager::Instance->InitTestStoryTime(story);
    ASSERT_TRUE(runUntil([] { return StoryTimeManager::IsPlaying(); }, 10));
    frame();
  }
  bool isUncovered() {
    return runUntil([] { return SceneTransitionManager::Instance->State() == TransitionState::AnimateInDone; }, 10);
  }
  bool isOver(double limit = 5) {
    return runUntil([] { return !StoryTimeManager::IsPlaying(); }, limit);
  }
  static StoryTimePopUp& window() { return *findAll<StoryTimePopUp>(Inactive::Include).at(0); }
  bool isPauseShown() { return thing("Story HUD").transform->find("Pause")->object->isActiveInHierarchy(); }
  void press(const std::string& button) {
    hand.tap(thing(button));
    run(0.6);
  }

  // The story has left nothing locked, hidden, sounding or slow, and its hero can be picked up.
  void expectOrdinaryHouse(Adult& hero) {
    EXPECT_EQ(hero.behaviourState, GrownAnimal::ANIMAL_BEHAVIOUR_STATE::AI);
    EXPECT_TRUE(hero.spawnedShadow->isActiveItself());
    EXPECT_TRUE(hero.skinController->activeAttachments.empty());
    run(3);
    EXPECT_TRUE(hero.animalAI->currentAction());  // the creature has found something to do
    EXPECT_EQ(Time::scale(), 1);
    EXPECT_FALSE(isPauseShown());
    EXPECT_FALSE(window().object->isActiveItself());
    EXPECT_TRUE(TouchControls::Instance->touchesEnabled());
    EXPECT_FALSE(TVShow::Instance->IsShowing());
    const auto effects = SoundManager::Instance->GetStoryMixer()->group("Master/SFX");
    for (auto& sound : findAll<SoundObject>()) EXPECT_FALSE(sound->source->loop && sound->source->group == effects) << sound->source->clip->name();
  }
};

TEST_F(StoryHudTest, APausedHouseAllButStandsStill) {
  adult("bear", {2, 0, -4});
  begin("3MuddyPaws");
  EXPECT_TRUE(isPauseShown());
  press("Pause");  // the cover still hides the story
  EXPECT_FALSE(window().object->isActiveItself());
  ASSERT_TRUE(isUncovered());
  press("Pause");
  EXPECT_TRUE(window().isOpen());
  EXPECT_FALSE(isPauseShown());
  EXPECT_FLOAT_EQ(Time::scale(), 0.1f);
  press("Go on");
  EXPECT_TRUE(isPauseShown());
  EXPECT_EQ(Time::scale(), 1);
  EXPECT_TRUE(StoryTimeManager::IsPlaying());

  press("Pause");
  press("Skip");
  ASSERT_TRUE(isOver());
  expectOrdinaryHouse(*findAll<Adult>().at(0));
}

// A story may cover its last picture while the pause window is open. The cover must open again.
TEST_F(StoryHudTest, ACoverEndsThePause) {
  adult("bear", {2, 0, -4});
  begin("5RainyDay");
  ASSERT_TRUE(isUncovered());
  const float rain = Ear::volumeOf("rain"), music = Ear::volumeOf("rainy-tune");
  EXPECT_GT(rain, 0.1f);
  press("Pause");
  EXPECT_LT(Ear::volumeOf("rain"), 0.001f);
  EXPECT_FLOAT_EQ(Ear::volumeOf("rainy-tune"), music);
  press("Go on");
  EXPECT_FLOAT_EQ(Ear::volumeOf("rain"), rain);
  press("Pause");
  StoryTimeManager::Instance->activeFlowMachine->triggerCustomEvent(StoryTimePopUp::SKIP_EVENT);
  EXPECT_EQ(Time::scale(), 1);
  ASSERT_TRUE(isOver(2));
  expectOrdinaryHouse(*findAll<Adult>().at(0));
}

// The stories are skipped while the bear bathes, and while the television is on.
TEST_F(StoryHudTest, WhatAStoryHasChangedIsPutBackWhenItIsSkipped) {
  const auto hero = adult("bear", {2, 0, -4});
  for (auto& [story, moment] : {std::pair("3MuddyPaws", 29), std::pair("5RainyDay", 12)}) {
    SCOPED_TRACE(story);
    begin(story);
    run(moment);
    press("Pause");
    press("Skip");
    ASSERT_TRUE(isOver());
    expectOrdinaryHouse(*hero);
  }
}

// Whatever is wrong with a story, a child can always leave it.
TEST_F(StoryHudTest, AStoryThatHangsCanBeSkipped) {
  const auto hero = adult("bear", {2, 0, -4});
  begin("3MuddyPaws");
  ASSERT_TRUE(isUncovered());
  window().flowMachine = nullptr;  // the "Skip" button cannot reach the story any more
  expectError("The story 3MuddyPaws was skipped and did not end");
  press("Pause");
  press("Skip");
  ASSERT_TRUE(isOver(12));
  for (auto& use : findAll<ObjectOfInterest>(Inactive::Include)) EXPECT_FALSE(use->manualDisable) << use->object->name;
  EXPECT_TRUE(isUncovered());
  EXPECT_TRUE(TouchControls::Instance->touchesEnabled());
  EXPECT_EQ(hero->behaviourState, GrownAnimal::ANIMAL_BEHAVIOUR_STATE::AI);
}

// Faults of the story's file are logged, and the player gets back into the house.
TEST_F(StoryHudTest, AStoryWithoutABeginningOpensItsCover) {
  adult("bear", {2, 0, -4});
  auto graph = Content::readJson(Content::find("MuddyPaws", {".json"}, "flows"));
  graph.remove("start");
  graph.remove("skip");
  Content::put("flows/MuddyPaws.json", graph.dump());
  expectError("flows/MuddyPaws.json: \"SkipStoryTime\" leads nowhere");
  expectError("The story 3MuddyPaws left its player in the dark");
  begin("3MuddyPaws");
  ASSERT_TRUE(isOver(15));
  EXPECT_TRUE(isUncovered());
  EXPECT_TRUE(TouchControls::Instance->touchesEnabled());
}
