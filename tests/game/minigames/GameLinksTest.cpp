/*
 * Checks how an address opened from outside leads into a scene, and when it has to wait or is
 * refused. The tests play the real scenes, hand an address to DeepLinks and then look at the
 * active scene. Links that should change nothing yet go through follow, which leaves them three
 * seconds to do harm; arrivesIn waits for a scene that should come.
 */
#include "engine/platform/DeepLinks.h"
#include "game/backbone/windows/UIManager.h"
#include "game/minigames/MinigameManager.h"
#include "game/story/StoryTimeManager.h"
#include "tests/game/backbone/PlayingTest.h"

using namespace nibbets;

// A link from outside starts the game or brings it to the front.
class GameLinksTest : public PlayingTest {
 protected:
  bool arrivesIn(const std::string& scene) {
    // The name alone is not enough, because the new scene may still be covered by the transition.
    return runUntil([&] { return Scenes::active() == scene && !SceneTransitionManager::Instance->IsTransitionActive(); }, 30);
  }
  void follow(const std::string& link) {
    DeepLinks::open(link);
    run(3);
  }
};

TEST_F(GameLinksTest, OneThatStartsTheGameWaitsForTheLogo) {
  DeepLinks::setLaunchAddress("nibbets://house");
  play("Zelkaro_Intro");
  EXPECT_EQ(Scenes::active(), "Zelkaro_Intro");
  EXPECT_TRUE(arrivesIn("House"));
}

TEST_F(GameLinksTest, EachGameHasOne) {
  play("House");
  const std::vector<std::pair<std::string, std::string>> games{{"jumping", "JumperV3"}, {"race", "PetsRacing"},    {"building", "Constructor"},
                                                               {"golf", "Golf"},        {"hats", "HatDecoration"}, {"drawing", "Drawing"}};
  follow("nibbets://house/golf");
  EXPECT_EQ(Scenes::active(), "House");  // golf is still locked
  for (auto game : ALL_MINIGAMES) MinigameManager::Instance->SetMinigameState(game, MinigameState::Unlocked, false);
  run(3);
  // The refused link must not be kept: unlocking golf later sends nobody there.
  EXPECT_EQ(Scenes::active(), "House");
  for (auto& [link, scene] : games) {
    DeepLinks::open("nibbets://house/" + link);
    EXPECT_TRUE(arrivesIn(scene)) << link;
    changeTo("House");
  }
}

TEST_F(GameLinksTest, TheyInterruptNothing) {
  play("_StartScene");
  MinigameManager::Instance->SetMinigameState(Minigame::Golf, MinigameState::Unlocked, false);
  hand.tap(thing("Settings button"));
  run(1);
  follow("nibbets://house/golf");
  EXPECT_EQ(Scenes::active(), "_StartScene");
  hand.tap(thing("Close"));
  EXPECT_TRUE(arrivesIn("Golf"));  // the way leads through the house

  follow("nibbets://house/golf");
  follow("nibbets://house");  // the last link counts
  EXPECT_EQ(Scenes::active(), "Golf");
  changeTo("House");
  // Had the link to golf still been waiting, the return to the house would have led straight back
  // to golf.
  run(3);
  EXPECT_EQ(Scenes::active(), "House");

  // A playing story holds the link back without dropping it, so golf opens once the flag is
  // cleared.
  StoryTimeManager::Instance->isStoryTimePlaying = true;
  follow("nibbets://house/golf");
  EXPECT_EQ(Scenes::active(), "House");
  StoryTimeManager::Instance->isStoryTimePlaying = false;
  EXPECT_TRUE(arrivesIn("Golf"));
}
