/*
 * Uses the cheats of the debug tab in a running game and checks that the game's own state follows
 * and stays playable. A test begins in the house, opens the tab and calls the click handlers of
 * its rows directly, then lets the game run so that the effects can arrive before it looks. The
 * rows are collected afresh below the tab's object at each request. Scene changes are
 * asynchronous, so they are waited for until the transition has ended, too.
 */
#include <algorithm>

#include "engine/scene/Scenes.h"
#include "game/backbone/GameManager.h"
#include "game/backbone/SceneTransitionManager.h"
#include "game/backbone/windows/UIManager.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/house/rooms/RoomUnlockManager.h"
#include "game/minigames/MinigameManager.h"
#include "game/minigames/jumper/GameManager.h"
#include "game/minigames/racing/GameManager.h"
#include "game/progression/TutorialManager.h"
#include "game/progression/eggs/Egg.h"
#include "game/story/StoryTimeManager.h"
#include "tests/game/progression/FirstMinutes.h"
#include "tools/qa/DebugConsole.h"
#include "tools/qa/cheats/NibbetsDebugTab.h"

using namespace nibbets;

// A tester who uses all cheats of the debug tab, starting as a new player.
class CheatsTest : public FirstMinutes {
 protected:
  // Inactive objects are searched as well, so the tab is found while it is hidden. The result is
  // dereferenced unchecked: a scene without the tab must not call this.
  static NibbetsDebugTab& tab() { return *find<NibbetsDebugTab>(Inactive::Include); }
  static void openTab() {
    DebugConsole::instance->Show();
    DebugConsole::Panel()->ShowCustomTab(Ref<SceneObject>(tab().object));
  }
  static void closeTab() { DebugConsole::instance->Close(); }
  template <class Row>
  static std::vector<Ref<Row>> rows() {
    // The references are copies in a new list, so a test may keep a row while the tab is closed or
    // the scene changes. Where the tab has no such rows, the list is empty.
    std::vector<Ref<Row>> rows;
    tab().object->collectBelow(rows, Inactive::Include);
    return rows;
  }
  // The stage is the index into the array, which relies on the enum's order: Locked 0, Egg 1, Baby
  // 2, Kid 3, Adult 4. A new stage needs its button at the same place here, and its ending in the
  // first test.
  static Button& button(PetsTestItem& row, Stage stage) {
    return *std::array{row.lockedButton, row.eggButton, row.babyButton, row.kidButton, row.adultButton}[stage];
  }
  // The short run after each click lets the game handle one creature before the next one changes.
  void makeAll(Stage stage) {
    for (auto& row : rows<PetsTestItem>()) {
      button(*row, stage).onClick();
      game().run(0.1);
    }
  }
  // A failed ASSERT leaves only this helper, and the calling test goes on with its next line.
  void press(const std::string& name) {
    ASSERT_TRUE(findObject(name)) << name;
    Hand(game()).tap(*findObject(name));
    game().run(1);
  }
  static bool isUncovered() { return SceneTransitionManager::Instance->State() == TransitionState::AnimateInDone; }
  // The name of the active scene alone is not enough, since the transition can still be running
  // when it has changed.
  void changeTo(const std::string& scene) {
    ASSERT_TRUE(GameManager::Instance->ChangeScene(scene));
    ASSERT_TRUE(waitFor([&] { return Scenes::active() == scene && !SceneTransitionManager::Instance->IsTransitionActive(); }));
  }
};

TEST_F(CheatsTest, CreaturesAreAsOldAsTheTesterLikes) {
  isFirst = true;
  begin("House");
  openTab();
  const auto& creatures = AnimalManager::Instance->data->animalDict;
  // The stages go up to Adult, then to Locked, which takes the creatures away, then back to Kid
  // and down to Baby. This covers growing, vanishing, returning without an egg and getting
  // younger.
  for (auto stage : {AnimalManager::Egg, AnimalManager::Baby, AnimalManager::Kid, AnimalManager::Adult, AnimalManager::Locked, AnimalManager::Kid,
                     AnimalManager::Baby}) {
    makeAll(stage);
    game().run(3);
    for (auto& row : creatures) {
      EXPECT_EQ(AnimalManager::Instance->GetAnimalStage(row.Key), stage) << row.Key;
      const auto object = house().GetAnimalObject(row.Key);
      ASSERT_EQ(static_cast<bool>(object), stage != AnimalManager::Locked) << row.Key << " " << stage;
      // For the key "dog" and the stage Baby the object must be called "dog_BABY". The empty first
      // entry belongs to Locked, where there is no object to compare.
      const std::array endings{"", "_EGG", "_BABY", "_KID", "_ADULT"};
      if (object) {
        EXPECT_EQ(object->name, row.Key + endings[stage]);
      }
    }
  }
  EXPECT_TRUE(ItemManager::Instance->activeEggBoxList.empty());  // a box that is left would give its egg a second time
  std::vector<int> numbers;
  for (auto& row : creatures) numbers.push_back(AnimalManager::Instance->GetAnimalNumber(row.Key));
  // Equal numbers stand side by side once sorted, so adjacent_find reports a number given to two
  // creatures: 1, 2, 2 would stop at the first 2.
  std::ranges::sort(numbers);
  EXPECT_TRUE(std::ranges::adjacent_find(numbers) == numbers.end()) << testing::PrintToString(numbers);
  // Comparing two truth values checks both directions: stickers for creatures must be filled, and
  // all others must still be empty because nothing else was unlocked.
  for (auto& sticker : ItemManager::Instance->GetStickerList())
    EXPECT_EQ(sticker->state == StickerState::Empty, sticker->unlockRequirement != UnlockRequirement::Animal) << sticker->key;
}

TEST_F(CheatsTest, TheFirstEggMayHatchInTheList) {
  begin("House");
  game().run(1);
  ASSERT_TRUE(HatchingUI::IsOpen());
  openTab();
  rows<PetsTestItem>().front()->babyButton->onClick();
  closeTab();
  // Nobody closes the hatching view here. It has to notice by itself that its egg has hatched
  // elsewhere.
  EXPECT_TRUE(waitFor([] { return !HatchingUI::IsOpen(); }, 5));
  close();
  // The second begin shows that the hatched egg was saved: the view must stay shut and the stage
  // must still be Baby.
  begin("House");
  game().run(1);
  EXPECT_FALSE(HatchingUI::IsOpen());
  EXPECT_EQ(stage(), AnimalManager::Baby);
}

// A tester uses all other cheats before the first egg has hatched. The first minutes must still work after that.
TEST_F(CheatsTest, TheFirstMinutesComeAfterEverythingElse) {
  begin("House");
  game().run(1);
  openTab();
  // The loop runs over the enum's values, so a cheat added between these two is pressed as well,
  // and one added after the last is not.
  for (int cheat = NibbetsDebugTab::Get1Coin; cheat <= NibbetsDebugTab::SpawnAllAvailableRewards; ++cheat) {
    tab().PressMiscButton(static_cast<NibbetsDebugTab::MiscButtons>(cheat));
    game().run(0.5);
  }
  for (auto& row : rows<StoryTimeTestItem>()) {
    row->finishedButton->onClick();
    game().run(0.2);
    // A finished story cannot be finished again, so its button must be disabled by now.
    EXPECT_FALSE(row->finishedButton->isInteractable());
  }
  for (auto& row : rows<ItemsTestItem>()) row->unlockButton->onClick();
  // The cat is left out because playAllSteps() needs its egg.
  for (auto& row : rows<PetsTestItem>())
    if (row->object->name != "cat") row->adultButton->onClick();
  game().run(3);
  closeTab();
  for (auto& room : house().rooms) EXPECT_TRUE(room->isActive) << room->GetRoomKey();
  EXPECT_TRUE(ItemManager::Instance->activeItemBoxList.empty());
  ASSERT_NO_FATAL_FAILURE(playAllSteps());
}

// Stories and games can be played before the first egg has hatched, and the egg is still there afterwards.
TEST_F(CheatsTest, TheFirstEggComesAfterAllStoriesAndGames) {
  begin("House");
  game().run(1);
  openTab();
  for (auto& row : rows<PetsTestItem>())
    if (row->object->name != "cat") row->adultButton->onClick();
  tab().PressMiscButton(NibbetsDebugTab::UnlockAllMinigames);
  rows<StoryTimeTestItem>().front()->finishedButton->onClick();  // the only story that needs the cat
  const auto& stories = *StoryTimeManager::Instance;
  // Story 0 was finished above, so the loop starts at 1. The rows are fetched again in each round,
  // after the tab has been closed and reopened.
  for (std::size_t story = 1; story < rows<StoryTimeTestItem>().size(); ++story) {
    openTab();
    rows<StoryTimeTestItem>()[story]->startButton->onClick();
    closeTab();
    game().run(3);
    ASSERT_TRUE(stories.isStoryTimePlaying) << story;
    press("Pause");
    press("Pause window/Skip");
    ASSERT_TRUE(waitFor([&] { return !stories.isStoryTimePlaying && isUncovered(); }, 10)) << story;
    EXPECT_EQ(stage(), AnimalManager::Egg);
  }
  for (const char* minigame : {"Jumper", "PetsRacing", "Golf", "Constructor", "HatDecoration", "Drawing"}) {
    if (HatchingUI::IsOpen()) {  // the first egg opens the hatching view whenever the house is entered; a story closes it, too
      HatchingUI::Instance->Close();
      UIManager::Instance->ShowUI(true, false);
      game().run(2);
    }
    press("Minigames button");
    press(std::string("Games/") + minigame);
    // The scene need not be called like its button ("Jumper" leads to "JumperV3"), so the test
    // waits for any scene but the house.
    ASSERT_TRUE(waitFor([] { return Scenes::active() != "House" && isUncovered(); })) << minigame;
    press("Home button");
    ASSERT_TRUE(waitFor([] { return Scenes::active() == "House" && isUncovered(); })) << minigame;
  }
  ASSERT_NO_FATAL_FAILURE(playAllSteps());
  EXPECT_EQ(TutorialManager::Instance->tutorialStage, TutorialManager::PlayFirstMinigame);
}

TEST_F(CheatsTest, EggsAreReadyAtOnce) {
  isFirst = true;
  begin("House");
  openTab();
  for (const char* key : {"dog", "owl"}) AnimalManager::Instance->UnlockAnimal(key, AnimalManager::Egg);
  game().run(1);
  const auto egg = [](const char* key) { return house().GetAnimalObject(key)->get<Egg>(); };
  // Checked before the cheat, since eggs that were ready anyway would prove nothing.
  EXPECT_FALSE(egg("dog")->isReady());
  tab().PressMiscButton(NibbetsDebugTab::SkipEggsTimeout);
  game().run(1);
  EXPECT_TRUE(egg("dog")->isReady() && egg("owl")->isReady());
}

// The rows of the debug tab still work when the player leaves the house while the tab is open.
TEST_F(CheatsTest, RowsOutliveTheHouse) {
  isFirst = true;
  begin("House");
  openTab();
  // These three rows are taken in the house and clicked after it is gone, so their handlers must
  // not rely on objects of that scene.
  const auto pet = rows<PetsTestItem>().at(1);
  const auto story = rows<StoryTimeTestItem>().front();
  const auto item = rows<ItemsTestItem>().front();
  changeTo("_StartScene");
  pet->kidButton->onClick();
  story->startButton->onClick();
  story->finishedButton->onClick();
  item->unlockButton->onClick();
  tab().PressMiscButton(NibbetsDebugTab::SpawnAllAvailableRewards);
  EXPECT_EQ(AnimalManager::Instance->GetAnimalStage(pet->object->name), AnimalManager::Kid);
  changeTo("House");
  game().run(1);
  // The stage was changed while there was no house to put the creature in, so it must appear when
  // the house is entered.
  EXPECT_TRUE(house().GetAnimalObject(pet->object->name));
}

TEST_F(CheatsTest, LevelsAreTypedIn) {
  isFirst = true;
  begin("House", [] { SavedData::SetInt("Unlocked_Animal_cat", AnimalManager::Adult); });
  MinigameManager::Instance->AddTravellingNibbet("cat", true);
  MinigameManager::Instance->LoadMinigame(Minigame::Jumper, "", false);
  ASSERT_TRUE(waitFor([] { return Scenes::active() == "JumperV3" && !SceneTransitionManager::Instance->IsTransitionActive(); }));
  openTab();
  EXPECT_TRUE(rows<PetsTestItem>().empty());
  // The saved level counts from zero and the typed one from one: "40" is saved as 39.
  const auto level = [] { return JumperV3::GameManager::LoadSavedData() + 1; };
  // Text that is no number and numbers below 1 give level 1, and larger ones end at 9999.
  const std::pair<const char*, int> cases[] = {{"x", 1}, {"40", 40}, {"-3", 1}, {"12000", 9999}};
  for (auto& [typed, expected] : cases) {
    openTab();
    tab().jumperInputField->setText(typed);
    tab().jumperStartButton->onClick();
    // The second start comes right after the first, without a frame between them. The typed level
    // must be kept and the transition must still come to an end.
    tab().petsRacingStartButton->onClick();
    EXPECT_EQ(level(), expected) << typed;
    ASSERT_TRUE(waitFor([] { return !SceneTransitionManager::Instance->IsTransitionActive(); }));
    game().run(1);
  }
  tab().magnetButton->onClick();
  EXPECT_EQ(JumperV3::GameManager::Instance->GetBoosterAmount(JumperV3::Booster::Magnet), 10);
}
