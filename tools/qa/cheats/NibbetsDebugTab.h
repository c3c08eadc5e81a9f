/*
 * Declares the tab that ties the console to the row classes. Its public fields are the buttons,
 * inputs, row templates and list parents that describe registers, and the private part holds the
 * rows now on show. Init connects the buttons, and onEnabled refills the lists for the active
 * scene.
 */
#pragma once

#include "engine/ui/TextInput.h"
#include "game/minigames/jumper/Booster.h"
#include "game/minigames/racing/Boosters.h"
#include "tools/qa/cheats/DebugTab.h"
#include "tools/qa/cheats/GolfLevelTestItem.h"
#include "tools/qa/cheats/ItemsTestItem.h"
#include "tools/qa/cheats/PetsTestItem.h"
#include "tools/qa/cheats/StoryTimeTestItem.h"

namespace nibbets {

// The game's own tab of the console. Here testers change money, stories, creatures, things and timers, and start any
// level of the mini-games.
class NibbetsDebugTab : public Component {
 public:
  using ButtonType = DebugTab::ButtonType;
  // The values index the cheat table in PressMiscButton, so the order here and there must stay the
  // same.
  enum MiscButtons {
    Get1Coin,
    Get10Coins,
    Get1Star,
    Get10Stars,
    SkipStoriesTimeout,
    SkipEggsTimeout,
    UnlockAllMinigames,
    SkipFreeRewardTimeout,
    CompleteMinigame,
    SpawnAllAvailableRewards
  };

  std::vector<Ref<SceneObject>> TabObjects;  // by ButtonType
  Ref<Button> storiesButton, PetsButton, ItemsButton, MiscButton, JumperButton, PetsRacingButton, GolfButton, ABTestButton;
  // Templates are copied once per listed thing, and each copy is placed in the scroll content of
  // the same kind.
  Ref<StoryTimeTestItem> storyTemplate;
  Ref<PetsTestItem> petTemplate;
  Ref<ItemsTestItem> itemTemplate;
  Ref<GolfLevelTestItem> golfLevelTemplate;
  Ref<Transform> StoriesScrollContent, PetsScrollContent, ItemsScrollContent, GolfLevelsScrollContent;
  Ref<TextInput> jumperInputField, petsRacingInputField;
  Ref<Button> jumperStartButton, jetPackButton, magnetButton, coinsGeneratorButton;
  Ref<Button> petsRacingStartButton, petsRacingPaddleButton, petsRacingSpringButton, petsRacingCoinsGeneratorButton;
  Ref<TextInput> testID, variantID;
  Ref<Label> statusTextABTest, messageTextABTest;

  void Init();
  void PressButton(ButtonType type) { EnableTab(type); }
  void EnableTab(ButtonType type);
  void PressMiscButton(MiscButtons button);
  void StartJumperLevel();
  void StartPetsRacingLevel();
  void GiveJumperPowerUp(JumperV3::Booster booster);
  void GiveRacingPowerUp(PetsRacing::Boosters booster);
  void GetABTestInfo();
  void SetABTestInfo();

  void onEnabled() override;
  static void describe(Type<NibbetsDebugTab>& type);

 private:
  // Despite its name, it is called directly by onEnabled, after currentScene has been set.
  void Instance_OnSceneLoadedEvent();
  void ClearLists();
  void ListHouse();
  void ListGolfLevels();
  void ShowABTestState();
  void TellABTest(const std::string& message, bool isGood);

  // Holds the scene as it was when the tab was last enabled.
  std::string currentScene;
  // Rows made by the tab, which also destroys them; an entry can be null by then.
  std::vector<Ref<StoryTimeTestItem>> storyItems;
  std::vector<Ref<PetsTestItem>> petsItems;
  std::vector<Ref<ItemsTestItem>> itemsItems;
  std::vector<Ref<GolfLevelTestItem>> golfLevelItems;
};

}  // namespace nibbets
