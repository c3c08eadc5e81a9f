/*
 * Tests the record of which creatures are unlocked, at which stage and in which order, without
 * loading the house. The manager reports through static events, which the fixture turns into
 * notes, and keeps its state in the saved data, so a new manager can be started to see what
 * survives. Other tests check the names of skins, the pace of growing and the needs, which are
 * derived from or stored beside that record.
 */
#include "engine/testkit/GameTest.h"
#include "framework/saving/SavedData.h"
#include "game/creatures/behaviour/AnimalParams.h"
#include "game/creatures/growing/AnimalHouseData.h"
#include "game/creatures/growing/AnimalManager.h"

using namespace nibbets;
using namespace std::chrono_literals;
using Stage = AnimalManager::AnimalStage;
using Words = std::vector<std::string>;

class CreatureManagerTest : public GameTest {
 protected:
  CreatureManagerTest() {
    SavedData::Init();
    // The type must be known before the table is parsed, and the listeners below must be in place
    // before `begin`, since the manager already reports while it starts. Only the owl has a type
    // of its own; the others use the default.
    Types::add<AnimalManagerData>("AnimalManagerData");
    table = DataAssets::add(Json::parse(R"({"type": "AnimalManagerData", "name": "creatures", "animalDict": [
        {"Key": "dog"}, {"Key": "owl", "Value": {"type": 1}}, {"Key": "cat"}, {"Key": "bear"}]})"))
                .as<AnimalManagerData>();
    AnimalManager::OnUnlockAnimal.add([this](const std::string& key) { note("unlocked " + key); });
    AnimalManager::OnLoadAnimal.add([this](const std::string& key, Stage) { note("loaded " + key); });
    AnimalManager::OnAnimalManagerLoad.add([this] { note("ready"); });
    AnimalManager::OnAnimalStateChanged.add([this](const std::string& key, Stage stage) { note(key + " is " + AnimalManager::StageName(stage)); });
    begin();
  }
  // Makes a new `AnimalManager`, which knows only what was saved, as after a restart.
  void begin() {
    if (AnimalManager::Instance) destroyNow(Ref<SceneObject>(AnimalManager::Instance->object));
    const auto object = SceneObject::create("creatures");
    // The object stays inactive until the manager has its table, because it starts up on
    // activation and needs the data by then.
    object->setActive(false);
    object->add<AnimalManager>()->data = table;
    object->setActive(true);
  }
  static AnimalManager& creatures() { return *AnimalManager::Instance; }
  Ref<AnimalManagerData> table;
};

TEST_F(CreatureManagerTest, TheCatAlwaysComesFirst) {
  EXPECT_EQ(takeNotes(), Words{"ready"});
  creatures().UnlockAnimal("owl", Stage::Egg);
  // Asking for the owl alone unlocks the cat before it. The cat thereby gets number 1 and the owl
  // number 2.
  EXPECT_EQ(takeNotes(), (Words{"unlocked cat", "unlocked owl"}));
  EXPECT_EQ(creatures().GetAnimalStage("cat"), Stage::Egg);
  EXPECT_EQ(creatures().GetAnimalNumber("owl"), 2);
  creatures().UnlockAnimal("owl", Stage::Baby);  // an owl that is unlocked again keeps its number
  EXPECT_EQ(creatures().GetUnlockedAnimals(), (Words{"cat", "owl"}));
  EXPECT_EQ(creatures().GetAnimalNumber("owl"), 2);
  takeNotes();
  begin();
  // Loading follows the order of the table, where the owl stands before the cat, not the order of
  // unlocking. The numbers come from the save and stay as they were.
  EXPECT_EQ(takeNotes(), (Words{"loaded owl", "loaded cat", "ready"}));
  EXPECT_EQ(creatures().GetAnimalNumber("owl"), 2);
}

TEST_F(CreatureManagerTest, StoriesBringCreaturesWithoutAnUnlock) {
  takeNotes();
  creatures().FakeUnlockAnimal("bear", Stage::Adult);
  creatures().SetAnimalStage("bear", Stage::Adult);  // the same stage again is not reported
  EXPECT_EQ(takeNotes(), Words{"bear is Adult"});
  EXPECT_TRUE(creatures().IsAnimalLocked("cat"));
  // The table holds four creatures and only the bear has been brought in. Unlike a real unlock,
  // this neither reports one nor brings the cat along.
  EXPECT_EQ(creatures().AnimalCountOfStage(Stage::Locked), 3);
  EXPECT_EQ(creatures().GetAllAnimalsOfStage(Stage::Locked), (Words{"dog", "owl", "cat"}));
  creatures().SetAnimalStage("bear", Stage::Locked);
  EXPECT_EQ(creatures().GetUnlockedAnimalCount(), 0);
}

TEST_F(CreatureManagerTest, OldSavesWithoutNumbersGetThem) {
  SavedData::SetInt("Unlocked_Animal_dog", Stage::Kid);
  SavedData::SetInt("Unlocked_Animal_bear", Stage::Adult);
  // Only the bear has a number in this save. It keeps its 7, while the dog gets 1 when the new
  // manager loads.
  SavedData::SetInt("Animal_bear_Unlocked", 7);
  begin();
  EXPECT_EQ(creatures().GetAnimalNumber("dog"), 1);
  EXPECT_EQ(creatures().GetAnimalNumber("bear"), 7);
}

TEST_F(CreatureManagerTest, SkinsFollowKindAndStage) {
  const struct {
    const char* key;
    Stage stage;
    // The folder depends on stage and kind: eggs have their own, the owl's is that of the birds,
    // and a key missing from the table falls back to the animals. A kid wears the baby's skin.
    const char *skin, *plain;
  } cases[] = {{"owl", Stage::Egg, "eggs/owl egg", "eggs/owl egg"},
               {"owl", Stage::Baby, "birds/owl baby", "owl baby"},
               {"owl", Stage::Kid, "birds/owl baby", "owl baby"},
               {"dog", Stage::Adult, "animals/dog", "dog"},
               {"dog", Stage::Locked, "animals/", ""},
               {"nobody", Stage::Adult, "animals/nobody", "nobody"}};
  for (auto& c : cases) {
    creatures().SetAnimalStage(c.key, c.stage);
    EXPECT_EQ(creatures().GetFullSkinName(c.key), c.skin);
    EXPECT_EQ(creatures().GetSkinName(c.key), c.plain);
  }
  // The list of keys ends with an extra "any" that is not in the table, so its index equals the
  // number of creatures, 4.
  EXPECT_EQ(table->Keys(), (Words{"dog", "owl", "cat", "bear", "any"}));
  EXPECT_EQ(table->GetIndex("any"), 4);
}

TEST_F(CreatureManagerTest, TheFirstCreaturesGrowFastest) {
  const struct {
    const char* key;
    int number;
    Stage stage;
    Timer::TimeSpan egg;
    // The number sets the egg's time, as 5 hours for the 11th and 6 for the 12th, whatever the
    // stage. The active time also depends on the stage: with a sleep of 120, a kid has 300 and an
    // adult 600.
    int sleep, active, cycles;
  } cases[] = {{"cat", 9, Stage::Kid, 0s, 5, 15, 0},  // the cat always counts as the first creature, whatever number was saved
               {"dog", 2, Stage::Baby, 5s, 10, 10, 1},
               {"dog", 11, Stage::Adult, 5h, 120, 600, 3},
               {"dog", 12, Stage::Kid, 6h, 120, 300, 4},
               {"dog", 4, Stage::Egg, 10min, 120, 600, 3}};
  for (auto& c : cases) {
    creatures().SetAnimalNumber(c.key, c.number);
    creatures().SetAnimalStage(c.key, c.stage);
    auto& pace = creatures().animalParameters;
    EXPECT_EQ(pace.GetEggTimerTime(c.key), c.egg) << c.number;
    EXPECT_EQ(pace.GetSleepTime(c.key), c.sleep) << c.number;
    EXPECT_EQ(pace.GetActiveTime(c.key), c.active) << c.number;
    EXPECT_EQ(pace.GetEatSleepIterations(c.key), c.cycles) << c.number;
  }
}

TEST_F(CreatureManagerTest, NeedsStayWithinTheirRangeAndSharedRecordsFollow) {
  AnimalParams params;
  expectError("Tried to access a need value of nonexisting type");
  EXPECT_EQ(params.GetNeedValue(FUN), -1);
  AnimalHouseData record;
  // The record shares the list of needs before `Init` fills it, so `Init` and the later changes
  // must work on that same list and not replace it.
  record.savedNeeds = params.needs;
  params.Init();
  params.SetNeedValue(HUNGER, 150);
  params.ChangeNeedValue(ENERGY, -70);
  params.SubtractNeedAmount(10);
  std::vector<int> levels;
  for (auto& need : *record.savedNeeds) levels.push_back(need.value);
  // Needs start at 50. Hunger is capped at 100 and loses 10, which leaves 90; energy stops at 0
  // instead of -20 and stays there; the two untouched needs fall to 40.
  EXPECT_EQ(levels, (std::vector<int>{0, 40, 40, 90}));
}
