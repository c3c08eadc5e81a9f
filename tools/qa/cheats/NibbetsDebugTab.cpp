/*
 * Runs the testers' tab: it lists what the active scene offers, carries out one-press cheats,
 * starts mini-game levels and sets the A/B test. Init connects buttons, while onEnabled notes the
 * scene name and rebuilds the lists, so reopening the tab brings the rows up to date. The same
 * scene name later decides whether a typed level may start. The rows act on the game themselves;
 * the tab keeps them so that it can destroy them before the next rebuild.
 */
#include "tools/qa/cheats/NibbetsDebugTab.h"

#include <algorithm>

#include "engine/scene/Scenes.h"
#include "engine/text/NumberText.h"
#include "engine/text/TextTools.h"
#include "framework/configuration/ABTesting.h"
#include "framework/saving/SavedData.h"
#include "game/backbone/TimerManager.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/house/HouseController.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/house/purse/HiddenRewardsManager.h"
#include "game/house/things/ItemManager.h"
#include "game/house/windows/ShopUI.h"
#include "game/minigames/MinigameManager.h"
#include "game/minigames/golf/GameManager.h"
#include "game/minigames/jumper/GameManager.h"
#include "game/minigames/racing/GameManager.h"
#include "game/progression/eggs/Egg.h"
#include "game/story/StoryTimeManager.h"
#include "services/ads_analytics/analytics/ABTestingWrapper.h"

namespace nibbets {
namespace {

// Minus 720 hours, or 30 days. The sign matters: added to a timer, the span shortens it.
constexpr Timer::TimeSpan kLongAgo = -std::chrono::hours(24 * 30);
constexpr int kManyBoosters = 10;

// The member is emptied before the first row is destroyed, so it never holds rows that are already
// gone. Entries that have become null are skipped.
template <class Row>
void Clear(std::vector<Ref<Row>>& rows) {
  for (auto& row : std::exchange(rows, {}))
    if (row) destroy(row->object);
}

void SkipEggs() {
  if (!AnimalManager::Instance || !HouseController::Instance) return;
  for (auto& key : AnimalManager::Instance->GetAllAnimalsOfStage(AnimalManager::Egg)) {
    const auto object = HouseController::Instance->GetAnimalObject(key);
    // A creature in the egg stage may have no object in the house, or one without an Egg part;
    // both are passed over.
    if (const auto egg = object ? object->get<Egg>() : Ref<Egg>()) egg->SkipTimer(kLongAgo);
  }
}

void SkipStories() {
  // The setting is saved even when no story manager exists, whereas running timers can be removed
  // only through the manager.
  SavedData::SetInt("NO_WAIT", 1);
  if (StoryTimeManager::Instance) StoryTimeManager::Instance->DebugRemoveTimers();
}

// Only a running timer gets shorter, and the one of the last session runs again after `StartTimer`.
void SkipFreeReward() {
  if (const auto known = TimerManager::Instance->GetTimer(ShopUI::freeRewardTimerKey)) known->StartTimer();
  bool wasCompleted = false;
  const auto timer = TimerManager::Instance->AddTimer(ShopUI::freeRewardTimerKey, kLongAgo, TimerAddRule::ExtendTime, wasCompleted);
  timer->StartTimer();
  timer->IsDone();
  if (ShopUI::Instance) ShopUI::Instance->SkipFreeRewardTimer();
}

// Flips the saved flag: a missing value reads as 0 and becomes 1, and 1 or any other non-zero
// value becomes 0. A second press therefore undoes the first.
void SwitchMinigameLocks() {
  const char* key = MinigameManager::ALL_UNLOCKED_KEY;
  SavedData::SetInt(key, SavedData::ReadInt(key, 0) == 0);
}

// The typed level; none if the field holds no number or the scene is not that of the `wanted` mini-game.
std::optional<int> LevelIn(const TextInput& field, const std::string& scene, const char* wanted) {
  // Spaces around the number are dropped first, so " 12 " gives 12.
  const auto level = NumberText::tryParse<int>(TextTools::trimmed(field.text()));
  // Numbers outside the range are moved to its nearest end instead of being refused: 0 becomes 1
  // and 12000 becomes 9999.
  return level && scene == wanted ? std::optional(std::clamp(*level, 1, 9999)) : std::nullopt;
}

}  // namespace

// Each string is tied to its member by hand, so a new field needs an entry here as well as in the
// class. The methods at the end are registered by name too.
void NibbetsDebugTab::describe(Type<NibbetsDebugTab>& type) {
  using T = NibbetsDebugTab;
  type.field("TabObjects", &T::TabObjects)
      .field("storiesButton", &T::storiesButton)
      .field("PetsButton", &T::PetsButton)
      .field("ItemsButton", &T::ItemsButton);
  type.field("MiscButton", &T::MiscButton)
      .field("JumperButton", &T::JumperButton)
      .field("PetsRacingButton", &T::PetsRacingButton)
      .field("GolfButton", &T::GolfButton);
  type.field("ABTestButton", &T::ABTestButton)
      .field("storyTemplate", &T::storyTemplate)
      .field("petTemplate", &T::petTemplate)
      .field("itemTemplate", &T::itemTemplate);
  type.field("golfLevelTemplate", &T::golfLevelTemplate)
      .field("StoriesScrollContent", &T::StoriesScrollContent)
      .field("PetsScrollContent", &T::PetsScrollContent);
  type.field("ItemsScrollContent", &T::ItemsScrollContent)
      .field("GolfLevelsScrollContent", &T::GolfLevelsScrollContent)
      .field("jumperInputField", &T::jumperInputField);
  type.field("petsRacingInputField", &T::petsRacingInputField)
      .field("jumperStartButton", &T::jumperStartButton)
      .field("jetPackButton", &T::jetPackButton);
  type.field("magnetButton", &T::magnetButton)
      .field("coinsGeneratorButton", &T::coinsGeneratorButton)
      .field("petsRacingStartButton", &T::petsRacingStartButton);
  type.field("petsRacingPaddleButton", &T::petsRacingPaddleButton).field("petsRacingSpringButton", &T::petsRacingSpringButton);
  type.field("petsRacingCoinsGeneratorButton", &T::petsRacingCoinsGeneratorButton).field("testID", &T::testID).field("variantID", &T::variantID);
  type.field("statusTextABTest", &T::statusTextABTest).field("messageTextABTest", &T::messageTextABTest);
  type.method("PressButton", &T::PressButton)
      .method("PressMiscButton", &T::PressMiscButton)
      .method("GetABTestInfo", &T::GetABTestInfo)
      .method("SetABTestInfo", &T::SetABTestInfo);
}

// Connects the panel, jumper and racing buttons, then opens the Misc panel. The Misc cheats and
// the A/B test methods are not connected here; describe registers them by name.
void NibbetsDebugTab::Init() {
  const auto bind = [](Ref<Button>& button, auto action) { button->onClick.add(action); };
  const std::pair<Ref<Button>*, ButtonType> panels[] = {{&storiesButton, DebugTab::Stories}, {&PetsButton, DebugTab::Pets},
                                                        {&ItemsButton, DebugTab::Items},     {&MiscButton, DebugTab::Misc},
                                                        {&JumperButton, DebugTab::Jumper},   {&PetsRacingButton, DebugTab::PetsRacing},
                                                        {&GolfButton, DebugTab::Golf},       {&ABTestButton, DebugTab::ABTest}};
  // The lambda copies the type because the array and the loop variable are gone when a button is
  // clicked later.
  for (auto& [button, type] : panels) bind(*button, [this, type = type] { EnableTab(type); });
  bind(jumperStartButton, [this] { StartJumperLevel(); });
  bind(magnetButton, [this] { GiveJumperPowerUp(JumperV3::Booster::Magnet); });
  bind(jetPackButton, [this] { GiveJumperPowerUp(JumperV3::Booster::JetPack); });
  bind(coinsGeneratorButton, [this] { GiveJumperPowerUp(JumperV3::Booster::CoinsGenerator); });
  bind(petsRacingStartButton, [this] { StartPetsRacingLevel(); });
  bind(petsRacingPaddleButton, [this] { GiveRacingPowerUp(PetsRacing::Boosters::Paddle); });
  bind(petsRacingSpringButton, [this] { GiveRacingPowerUp(PetsRacing::Boosters::Spring); });
  bind(petsRacingCoinsGeneratorButton, [this] { GiveRacingPowerUp(PetsRacing::Boosters::CoinGenerator); });
  EnableTab(DebugTab::Misc);
}

void NibbetsDebugTab::EnableTab(ButtonType type) {
  // Exactly the object whose index equals the type stays active. For Items, which is 2,
  // TabObjects[2] is switched on and the others off, so the vector must follow the order of
  // ButtonType.
  for (std::size_t i = 0; i < TabObjects.size(); ++i) TabObjects[i]->setActive(i == static_cast<std::size_t>(type));
}

// ---- The lists

void NibbetsDebugTab::onEnabled() {
  // This is the one place where the scene name is stored, and it must come before the rebuild,
  // which reads it. StartJumperLevel and StartPetsRacingLevel rely on it later.
  currentScene = Scenes::active();
  Instance_OnSceneLoadedEvent();
}

// Clearing comes first so that rows are not listed twice. In scenes other than these two the lists
// stay empty.
void NibbetsDebugTab::Instance_OnSceneLoadedEvent() {
  ClearLists();
  if (currentScene == "House") ListHouse();
  if (currentScene == "Golf") ListGolfLevels();
}

// The creature rows listen to an event shared by all creatures and to the creature itself, so they
// are unsubscribed while they still exist. Clear destroys them afterwards.
void NibbetsDebugTab::ClearLists() {
  for (auto& row : petsItems)
    if (row) row->ClearSubscriptions();
  Clear(storyItems);
  Clear(petsItems);
  Clear(itemsItems);
  Clear(golfLevelItems);
}

// Fills three lists, each from its own manager. The things come last because a missing ItemManager
// ends the method, and the stories and creatures should be listed regardless.
void NibbetsDebugTab::ListHouse() {
  if (const auto& stories = StoryTimeManager::Instance)
    for (auto& row : stories->manager->storyTimeDict)
      storyItems.emplace_back(instantiate(storyTemplate, StoriesScrollContent))
          ->Init(row.Key, stories->IsStoryTimeFinished(row.Key), row.Value->isLive);
  for (auto& row : AnimalManager::Instance->data->animalDict) petsItems.emplace_back(instantiate(petTemplate, PetsScrollContent))->Init(row.Key);
  if (!ItemManager::Instance) return;
  for (auto& [tag, item] : ItemManager::Instance->activeItemDict)
    if (!tag.empty() && item) itemsItems.emplace_back(instantiate(itemTemplate, ItemsScrollContent))->Init(item, tag);
}

void NibbetsDebugTab::ListGolfLevels() {
  if (!Golf::GameManager::Instance) return;
  // Numbers follow the order of gameLevels and start at 0: the third level gets 2. The row hands
  // this number back when its button is clicked.
  for (int number = 0; auto& level : Golf::GameManager::Instance->gameLevels)
    golfLevelItems.emplace_back(instantiate(golfLevelTemplate, GolfLevelsScrollContent))->Init(level->name, number++);
}

// ---- Cheats

void NibbetsDebugTab::PressMiscButton(MiscButtons button) {
  struct Cheat {
    const char* name;
    // A plain function pointer is enough, since the lambdas below capture nothing; kOrigin is
    // static and needs no capture.
    void (*work)();
  };
  static constexpr glm::vec3 kOrigin{0};
  // The table is indexed by MiscButtons, so its order must match the enum: Get1Star is 2 and finds
  // the third entry. A new cheat needs a place at the same position in both. The name serves the
  // log only.
  static const Cheat cheats[] = {
      {"Get1Coin", [] { CurrencyManager::Instance->AddCoins(1, kOrigin); }},
      {"Get10Coins", [] { CurrencyManager::Instance->AddCoins(10, kOrigin); }},
      {"Get1Star", [] { CurrencyManager::Instance->ChangeCurrency("reward", 1, false); }},
      {"Get10Stars", [] { CurrencyManager::Instance->ChangeCurrency("reward", 10, false); }},
      {"SkipStoriesTimeout", SkipStories},
      {"SkipEggsTimeout", SkipEggs},
      {"UnlockAllMinigames", SwitchMinigameLocks},
      {"SkipFreeRewardTimeout", SkipFreeReward},
      {"CompleteMinigame",
       [] {
         if (MinigameManager::Instance) MinigameManager::Instance->CompleteCurrentMinigame();
       }},
      {"SpawnAllAvailableRewards",
       [] {
         if (HiddenRewardsManager::Instance) HiddenRewardsManager::Instance->SpawnAllAvailableRewards();
       }},
  };
  // With ten entries, 0 to 9 pass; a value outside that range is ignored before it can index the
  // table.
  if (button < 0 || button >= static_cast<int>(std::size(cheats))) return;
  Log::info(std::string("CHEATS: ") + cheats[button].name);
  cheats[button].work();
}

// Three things must hold: a readable number, the jumper as the scene noted when the tab was
// enabled, and a live game manager. Otherwise the press has no effect.
void NibbetsDebugTab::StartJumperLevel() {
  const auto level = LevelIn(*jumperInputField, currentScene, "JumperV3");
  if (level && JumperV3::GameManager::Instance) JumperV3::GameManager::DebugLevelPlay(*level);
}

void NibbetsDebugTab::StartPetsRacingLevel() {
  const auto level = LevelIn(*petsRacingInputField, currentScene, "PetsRacing");
  if (level && PetsRacing::GameManager::Instance) PetsRacing::GameManager::DebugLevelPlay(*level);
}

// Depends on the running game alone, not on the noted scene name as the level start does.
void NibbetsDebugTab::GiveJumperPowerUp(JumperV3::Booster booster) {
  if (JumperV3::GameManager::Instance) JumperV3::GameManager::Instance->ChangeBoosterAmount(booster, kManyBoosters);
}

void NibbetsDebugTab::GiveRacingPowerUp(PetsRacing::Boosters booster) {
  if (PetsRacing::GameManager::Instance) PetsRacing::GameManager::Instance->ChangeBoosterAmount(booster, kManyBoosters);
}

// ---- The test of this player

void NibbetsDebugTab::GetABTestInfo() {
  // Zeros are what the fields show if the wrapper leaves the numbers untouched.
  int test = 0, variant = 0;
  ABTestingWrapper::TryGetABTestData(test, variant);
  testID->setText(std::to_string(test));
  variantID->setText(std::to_string(variant));
  ShowABTestState();
  // The time is written in the pattern of the device's culture, so its form differs between
  // devices.
  const auto& culture = Culture::device();
  TellABTest("ABTest info refreshed. Time: " + DateTime::now().write(culture.timePattern, culture), true);
}

void NibbetsDebugTab::SetABTestInfo() {
  // Both numbers are read before anything is changed, so one bad field leaves the old pair
  // complete.
  const auto test = NumberText::tryParse<int>(testID->text()), variant = NumberText::tryParse<int>(variantID->text());
  if (!test || !variant) return TellABTest("One or more inputs could not be parsed into numbers.", false);
  // The pair goes to three places: the values in memory, the saved data and the analytics wrapper.
  // They should be changed together, or they would disagree about the player's test. Typing 12 and
  // 3 stores test 12, variant 3 in each.
  ABTesting::test_id = *test;
  ABTesting::variant_id = *variant;
  SavedData::SetInt(ABTesting::KEY_AB_TEST_ID, *test);
  SavedData::SetInt(ABTesting::KEY_AB_TEST_VARIANT_ID, *variant);
  ABTestingWrapper::Debug_SetData(*test, *variant);
  ShowABTestState();
  TellABTest("ABTest info set successfully.", true);
}

void NibbetsDebugTab::ShowABTestState() {
  static constexpr const char* names[] = {"Disabled", "Initializing", "Enabled"};
  const int state = ABTesting::state();
  // States 0 to 2 pick a name, so 1 reads "Initializing"; the range check keeps other values out
  // of the array.
  statusTextABTest->setText(std::string("ABTesting state: ") + (state >= 0 && state < 3 ? names[state] : "State Not Defined"));
}

// Green marks a success and red a failure. The colour is set with every message, so an earlier red
// does not linger.
void NibbetsDebugTab::TellABTest(const std::string& message, bool isGood) {
  messageTextABTest->setText(message);
  messageTextABTest->setColour(isGood ? glm::vec4(0, 1, 0, 1) : glm::vec4(1, 0, 0, 1));
}

}  // namespace nibbets
