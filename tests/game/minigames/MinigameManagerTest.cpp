/*
 * Plays the mini-game manager inside a running game and reads the outcome from its getters, its
 * change event and the saved values. A test that needs an earlier state writes it to SavedData
 * before play, so that the game starts with it. The Jumper game runs in the small scene of the
 * fixture, where the riddle writes down what its controller tells it.
 */
#include <gmock/gmock.h>

#include "game/house/purse/CurrencyManager.h"
#include "game/house/things/ItemBox.h"
#include "game/house/things/ItemManager.h"
#include "game/progression/TutorialManager.h"
#include "game/story/StoryTimeManager.h"
#include "tests/game/minigames/MinigameHouse.h"

using namespace nibbets;

class MinigameManagerTest : public MinigameHouse {};

TEST_F(MinigameManagerTest, AFinishedStoryOpensItsGameForGood) {
  play("House");
  std::string heard;
  MinigameManager::OnMinigameStateChanged.add([&](Minigame game, MinigameState) { heard += NameOf(game); });
  EXPECT_EQ(minigames().GetMinigameState(Minigame::Jumper), MinigameState::Locked);
  EXPECT_FALSE(minigames().IsNewMinigameAvailable());
  StoryTimeManager::OnStoryTimeFinished("1TheMoonLamp");
  // The exact string stands for one notice about one game; a second notice for the same game would
  // give "JumperJumper".
  EXPECT_EQ(heard, "Jumper");
  EXPECT_TRUE(minigames().IsNewMinigameAvailable());
  minigames().SetMinigameIsPlayed(Minigame::Jumper, true);
  EXPECT_THAT(SavedData::GetString(MinigameManager::UnlockedMinigamesDataString), testing::HasSubstr("|0;0|1;1"));
  EXPECT_FALSE(minigames().IsNewMinigameAvailable());
}

TEST_F(MinigameManagerTest, DamagedEntriesAreLockedGames) {
  SavedData::Init();
  // Five entries between the bars, each a state and a played flag. Four are damaged: letters,
  // nothing, a state without a flag, a flag without a state. The last one is whole, and it is the
  // one for which the final check expects a played game.
  SavedData::SetString(MinigameManager::UnlockedMinigamesDataString, "x;y||1|;1|1;1");
  SavedData::Save();
  play("_StartScene");
  for (const auto game : {Minigame::PetsRacing, Minigame::Drawing, Minigame::Golf})
    EXPECT_EQ(minigames().GetMinigameState(game), MinigameState::Locked) << NameOf(game);
  for (const auto game : {Minigame::PetsRacing, Minigame::Drawing, Minigame::HatDecoration, Minigame::Golf})
    EXPECT_FALSE(minigames().IsMinigameBeenPlayed(game)) << NameOf(game);
  EXPECT_TRUE(minigames().IsMinigameBeenPlayed(Minigame::Jumper));
}

TEST_F(MinigameManagerTest, CountsThePlayTimeAndMarksTheGameAsPlayed) {
  SavedData::Init();
  SavedData::SetInt("Minigame_Jumper_Playtime", 100);
  play("_StartScene");
  ASSERT_TRUE(minigames().LoadMinigame(Minigame::Jumper, "", false));
  EXPECT_EQ(minigames().GetTravellingNibbets(), std::vector<std::string>{"cat"});
  ASSERT_TRUE(runUntil([] { return !SceneTransitionManager::Instance->IsTransitionActive(); }, 10));
  EXPECT_TRUE(minigames().IsMinigameBeenPlayed(Minigame::Jumper));
  minigames().CompleteCurrentMinigame();
  riddle().EndGame(false);
  // Both endings take the controls away before they report the outcome, so "hands off" stands
  // before "won" and again before "lost".
  EXPECT_EQ(riddle().said, "hands off won hands off lost ");
  run(5);
  ASSERT_TRUE(riddle().ExitMiniGame());
  EXPECT_TRUE(riddle().ExitMiniGame());  // the scene change has already begun
  // The saved 100 and the five seconds of run(5) make at least 105. If the second exit counted the
  // same time again, the sum would reach 110.
  EXPECT_GE(SavedData::GetInt("Minigame_Jumper_Playtime", 0), 105);
  EXPECT_LT(SavedData::GetInt("Minigame_Jumper_Playtime", 0), 110);
}

// A player who went from a box into a game, to earn the price of the box, is led back to that box.
TEST_F(MinigameManagerTest, WhoeverCameFromABoxIsLedBackToIt) {
  SavedData::Init();
  SavedData::SetInt(TutorialManager::completedTutorialString, TutorialManager::PlayFirstMinigame);
  play("House");
  const auto tag = ItemManager::Instance->activeHatchableBoxList.at(0).as<ItemBox>()->item->itemTag;
  ASSERT_TRUE(minigames().LoadMinigame(Minigame::Jumper, tag, false));
  ASSERT_TRUE(runUntil([] { return !SceneTransitionManager::Instance->IsTransitionActive(); }, 10));
  CurrencyManager::Instance->ChangeCurrency("reward", 1, false);
  ASSERT_TRUE(riddle().ExitMiniGame());
  ASSERT_TRUE(runUntil([] { return HatchingUI::IsOpen(); }, 200));  // long enough for an advertisement that nobody closes
  EXPECT_EQ(minigames().GetMinigameInstructions(), "");
  EXPECT_EQ(CurrencyManager::Instance->GetCurrencyAmount("reward"), 0);
}
