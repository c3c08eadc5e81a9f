/*
 * Follows the player from the house into its games and back, by the door, the list of games and
 * the bubble beside a box. Most tests write saved data or set the state of games, then read which
 * games are offered. Others check the hand that points to the first door, the return from a game
 * and the place of the bubble in windows of several shapes. The last group starts with damaged
 * records of unlocked games and expects the same offer as with none.
 */
#include <set>

#include "engine/draw/Camera.h"
#include "engine/input/Screen.h"
#include "game/creatures/GrownAnimal.h"
#include "game/house/HouseCreatures.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/house/rooms/DoorLoadMinigame.h"
#include "game/house/things/ItemManager.h"
#include "game/house/windows/ItemPurchasePopUp.h"
#include "game/minigames/MinigamePopUpUI.h"
#include "game/minigames/jumper/GameManager.h"
#include "game/progression/TutorialManager.h"
#include "game/progression/boxes/EggBox.h"
#include "game/progression/hints/ActionHintManager.h"
#include "tests/game/backbone/PlayingTest.h"

using namespace nibbets;

// Doors and tiles of the house that lead into its games, and the way back.
class WaysIntoGamesTest : public PlayingTest {
 protected:
  // Enters the house as a player who has seen the first story and not played any game.
  void playAfterTheFirstStory() {
    // These records have to be written before the house is loaded at the end. None of the keys is
    // one that DamagedWaysTest fills with noise, so the noise is not overwritten here.
    SavedData::Init();
    SavedData::SetInt(TutorialManager::completedTutorialString, TutorialManager::FirstStoryCompleted);
    SavedData::SetInt("ST_con", 5);
    SavedData::SetString("Story_Played", "1");
    SavedData::SetInt("nursery_milk_machine_unlocked", 1);
    SavedData::SetInt("nursery_lamp_unlocked", 1);
    SavedData::SetInt("Unlocked_Animal_cat", 4);
    SavedData::SetInt("Currency_reward", 1);
    play("House");
  }
  static bool canOpenEggs() {
    const auto& boxes = ItemManager::Instance->activeEggBoxList;
    return std::any_of(boxes.begin(), boxes.end(), [](auto& box) { return box && box->isActive(); });
  }
  // The list need not be open, so it is searched for among inactive objects too. The value of the
  // enum is the index of the panel; at() throws if the two no longer match.
  static bool isOffered(Minigame minigame) {
    return find<MinigamePopUpUI>(Inactive::Include)->minigamePanels.at(static_cast<std::size_t>(minigame))->minigameButton->isInteractable();
  }
};

TEST_F(WaysIntoGamesTest, AGameOfAnEarlierDayGoesOnThroughTheDoorToTheOtherEggs) {
  playAfterTheFirstStory();
  run(2);
  const auto door = findObject("Jumper door")->get<DoorLoadMinigame>();
  EXPECT_TRUE(door->minigameUnlocked);
  EXPECT_TRUE(isOffered(Minigame::Jumper));
  EXPECT_FALSE(isOffered(Minigame::PetsRacing));
  // No egg can be opened before the first game. The same question after the way back must give the
  // opposite answer.
  EXPECT_FALSE(canOpenEggs());

  door->OnClickStart({});
  door->OnClickEnd({});
  ASSERT_TRUE(
      runUntil([] { return static_cast<bool>(JumperV3::GameManager::Instance) && !SceneTransitionManager::Instance->IsTransitionActive(); }, 10));
  ASSERT_TRUE(JumperV3::GameManager::Instance->ExitMiniGame());
  ASSERT_TRUE(runUntil([] { return Scenes::active() == "House" && !SceneTransitionManager::Instance->IsTransitionActive(); }, 90));
  run(1);
  EXPECT_EQ(TutorialManager::Instance->tutorialStage, TutorialManager::PlayFirstMinigame);
  EXPECT_TRUE(canOpenEggs());
}

// The player can do nothing else before the first game was played. So the hand shows the way there at each start, after the
// creature was carried, and after anything that hid the hand.
TEST_F(WaysIntoGamesTest, AHandLeadsTheFirstCreatureToItsFirstDoor) {
  playAfterTheFirstStory();
  const auto leads = [] {
    const auto& hand = TutorialManager::Instance->minigameActionHint;
    return hand && hand->HasTarget();
  };
  EXPECT_TRUE(runUntil(leads, 7));
  ActionHintManager::Instance->HideHints();  // as stories and decorating do
  EXPECT_FALSE(leads());
  EXPECT_TRUE(runUntil(leads, 7));
  // The hand is taken away first, so that the one seen after the drag must be a new one.
  TutorialManager::Instance->HideMinigameHint();
  const auto cat = HouseCreatures::Instance->GetAnimalObject("cat")->get<GrownAnimal>();
  cat->OnDragStart({});
  run(1);
  cat->OnDragEnd({});
  // The hand may not return at once: it is still missing 4 seconds after the creature was put
  // down, and must be there within the next 4.
  run(4);
  EXPECT_FALSE(leads());
  EXPECT_TRUE(runUntil(leads, 4));
}

// A player who lacks a star for a box can earn it in every open game, and always in the first one.
TEST_F(WaysIntoGamesTest, TheBubbleBesideABoxOffersWhatIsOpen) {
  play("House");
  auto& bubble = *ItemPurchasePopUp::Instance;
  // Opens the bubble anew at each call, because the states of the games change between the calls,
  // and reads the panels after a second.
  const auto offered = [&] {
    bubble.Open({0, 0}, {}, {}, "", {});
    run(1);
    std::set<Minigame> games;
    for (auto& panel : bubble.minigamePanels)
      if (panel->object->isActiveInHierarchy()) games.insert(panel->minigame);
    return games;
  };
  for (auto game : ALL_MINIGAMES) MinigameManager::Instance->SetMinigameState(game, MinigameState::Locked, false);
  // Every game was locked above, the first one too, and it is offered all the same.
  EXPECT_EQ(offered(), std::set{Minigame::Jumper});
  const float narrow = bubble.background->width();
  MinigameManager::Instance->SetMinigameState(Minigame::Golf, MinigameState::Unlocked, false);
  EXPECT_EQ(offered(), (std::set{Minigame::Jumper, Minigame::Golf}));
  // The bubble grows with its panels: narrow was measured with one panel, and now there are two.
  EXPECT_GT(bubble.background->width(), narrow);
  SavedData::SetInt(MinigameManager::ALL_UNLOCKED_KEY, 1);  // as testers do
  // Games are gathered in a set, so equal sizes mean that each panel is shown and that no two
  // stand for the same game.
  EXPECT_EQ(offered().size(), bubble.minigamePanels.size());
}

TEST_F(WaysIntoGamesTest, TheBubbleBesideABoxLiesWhollyInTheWindow) {
  play("House");
  auto& bubble = *ItemPurchasePopUp::Instance;
  // With every game unlocked the bubble has the most to show and is hardest to fit in. Four
  // windows with 3 * 6 places each make 72 cases.
  for (auto game : ALL_MINIGAMES) MinigameManager::Instance->SetMinigameState(game, MinigameState::Unlocked, false);
  for (const auto window : {glm::ivec2(1280, 720), glm::ivec2(960, 432), glm::ivec2(390, 844), glm::ivec2(1024, 768)}) {
    Screen::setSize(window.x, window.y);
    run(0.1);
    for (const float across : {0.02f, 0.3f, 0.9f})
      for (const float up : {0.1f, 0.3f, 0.45f, 0.52f, 0.6f, 0.9f}) {
        SCOPED_TRACE(testing::Message() << window.x << " x " << window.y << ", box at " << across << ", " << up);
        // The place is a share of the window and is converted only after the new size has had time
        // to reach the camera. In the first window 0.02 across is about 26 of 1280 pixels.
        const glm::vec2 box = Camera::main()->viewportToWorld({across, up, 0});
        bubble.Open(box, {}, {}, "", {});
        // The corners are measured only when the bubble rests, since they still change while it
        // moves.
        ASSERT_TRUE(runUntil([&] { return bubble.isOpen() && !bubble.isMoving(); }, 3));
        for (auto& corner : bubble.background->worldCorners()) {
          const glm::vec2 place = Camera::main()->worldToViewport(corner);
          EXPECT_TRUE(place.x >= 0 && place.x <= 1 && place.y >= 0 && place.y <= 1) << place.x << ", " << place.y;
        }
      }
  }
}

class DamagedWaysTest : public WaysIntoGamesTest, public testing::WithParamInterface<const char*> {};

// The noise is in place before the house loads. It must neither open PetsRacing, not even where
// the key for unlocking all holds "-5", nor take away the first game or the one unit of currency
// saved with the story.
TEST_P(DamagedWaysTest, TheListOpensAndKnowsWhatTheStoriesHaveBrought) {
  SavedData::Init();
  for (auto* key : {MinigameManager::ALL_UNLOCKED_KEY, MinigameManager::UnlockedMinigamesDataString, "Minigame_Jumper_Playtime"})
    SavedData::SetString(key, GetParam());
  playAfterTheFirstStory();
  const auto list = find<MinigamePopUpUI>(Inactive::Include);
  list->Open();
  ASSERT_TRUE(runUntil([&] { return list->isOpen(); }, 2));
  EXPECT_TRUE(isOffered(Minigame::Jumper));
  EXPECT_FALSE(isOffered(Minigame::PetsRacing));
  EXPECT_EQ(CurrencyManager::Instance->GetCurrencyAmount("reward"), 1);
}

// The last value is beyond the 2147483647 that a 32-bit int can hold, so reading it as a number
// has to cope with overflow.
INSTANTIATE_TEST_SUITE_P(Noise, DamagedWaysTest, testing::Values("", "0;", "-5", "99999999999"));
