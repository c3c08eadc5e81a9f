/*
 * Writes saved data as older versions left it, lets the house start and checks what the conversion
 * made of it. "ST_con" holds the version of the saved data, and 5 means that all steps are done.
 * The tests prepare amounts, played stories, creatures, rooms and things on the floor first,
 * because the conversion begins as the managers come up. It also needs a CurrencyManager, so the
 * order of addCurrencies and enterHouse is part of what is tested.
 */
#include "game/creatures/growing/AnimalManager.h"
#include "game/house/HouseManager.h"
#include "game/house/purse/CurrencyManager.h"
#include "tests/game/story/StoryHouse.h"

using namespace nibbets;
using Stage = AnimalManager::AnimalStage;

// What becomes of games that were saved by older versions.
class OldGamesTest : public StoryHouse {
 protected:
  // Prepares the list of currencies but no CurrencyManager. Each test decides with addCurrencies
  // when the manager arrives.
  OldGamesTest() {
    for (auto* key : {"1Ball", "13Sea", "34Stars"}) story(key, {});
    currencies = asset<CurrencyManagerData>("CurrencyManagerData", "currencies");
    for (auto* key : {"star", "reward", "bolt", "seashell", "marble", "key", "egg"}) currencies->currencyDict.emplace_back(key, CurrencyData());
    add<HouseManager>();
  }
  // The progress has one number for each story, separated by "|", and the position counts from
  // zero. Any number but 0 is read as played.
  void comeFrom(int version, const std::string& progress) {
    SavedData::SetInt("ST_con", version);
    SavedData::SetString("Story_Played", progress);
  }
  void own(std::map<std::string, int> amounts) {
    for (auto& [key, amount] : amounts) SavedData::SetInt("Currency_" + key, amount);
  }
  void addCurrencies() {
    add<CurrencyManager>([&](CurrencyManager& made) { made.data = currencies; });
  }
  void dropOnFloor(CollectibleType type, const std::string& key, int amount) {
    auto thing = std::make_shared<CollectibleData>();
    thing->type = type;
    thing->key = key;
    thing->amount = amount;
    HouseManager::Instance->collectablesData.push_back(thing);
  }
  // The room reaches 5 to each side of x, so rooms that are 10 apart touch without overlapping. It
  // starts inactive, and the story named here decides whether it opens.
  Ref<RoomData> room(const std::string& key, const std::string& story, float x) {
    auto made = asset<RoomUnlockAsset>("RoomUnlockAsset", key);
    made->roomKey = key;
    made->activeAfterStorytime.name = story;
    const auto object = SceneObject::create(key);
    object->transform->setPosition({x, 0, 0});
    object->add<BoxCollider2D>()->setSize({10, 10});
    const auto data = object->add<RoomData>();
    data->roomUnlockData = made;
    object->setActive(false);
    return data;
  }
  static std::string version() { return SavedData::GetString("ST_con"); }
  static int rewards() { return SavedData::GetInt("Currency_reward"); }

  Ref<CurrencyManagerData> currencies;
};

TEST_F(OldGamesTest, ANewGameHasNothingToConvert) {
  addCurrencies();
  SavedData::DeleteKey("ST_con");  // a player who once left at the start screen, and enters the house for the first time
  enterHouse();
  EXPECT_EQ(version(), "5");
  EXPECT_FALSE(SavedData::HasKey("Story_Played"));
}

TEST_F(OldGamesTest, TheFirstVersionPassesThroughAllSteps) {
  addCurrencies();
  // The numbers at 0, 2, 7 and 16 are not zero. The last one causes the expected error, which must
  // not keep the other steps from running.
  comeFrom(0, "1|0|2|0|0|0|0|1|0|0|0|0|0|0|0|0|1");
  expectError("Couldn't convert at index 16. ");
  enterHouse();
  EXPECT_EQ(version(), "5");
  Keys played;
  for (int i = 0; i < 49; ++i)
    if (SaveDataContainer<int>("Story_Played", 0, '|', false, true).GetValue(i) != 0) played.push_back(std::to_string(i));
  EXPECT_EQ(played, (Keys{"0", "12", "30", "48"}));
  EXPECT_EQ(place("13Sea"), "F");
  EXPECT_EQ(SavedData::GetInt("Reward_Currency_Collected"), 4);
}

TEST_F(OldGamesTest, OldCurrenciesBecomeRewards) {
  own({{"bolt", 3}, {"egg", 1}, {"reward", 9}});
  addCurrencies();
  comeFrom(2, "1");
  SavedData::SetInt("Unlocked_Animal_cat", Stage::Kid);
  dropOnFloor(CollectibleType::Food, "MilkBottle", 1);
  dropOnFloor(CollectibleType::Currency, "marble", 2);
  dropOnFloor(CollectibleType::Currency, "star", 5);
  room("Kitchen", "1Ball", 0);
  enterHouse();
  EXPECT_EQ(rewards(), 2);  // the old currencies are worth 1.8 rewards; the old number of rewards does not count
  // Of the three things on the floor only the food is left, as currencies that lie around are
  // taken away together with the old kinds.
  ASSERT_EQ(HouseManager::Instance->collectablesData.size(), 1u);
  EXPECT_EQ(HouseManager::Instance->collectablesData[0]->key, "MilkBottle");
  // a kill at this moment must not lose the change
  EXPECT_EQ(HouseRecords::ReadCollectables(SavedData::GetString(HouseManager::collectableString)).size(), 1u);
  EXPECT_EQ(SavedData::GetInt("Reward_Currency_Collected"), 5 + 1 + 2);  // five for the room, one for the creature, and one for each of two stories
}

TEST_F(OldGamesTest, AWholeRewardIsNotRoundedUp) {
  // These amounts come to exactly one reward. Since 1.8 becomes 2 in the test above, even a tiny
  // surplus from adding fractions would give 2 here.
  own({{"bolt", 2}, {"seashell", 4}});
  addCurrencies();
  comeFrom(2, "");
  enterHouse();
  EXPECT_EQ(rewards(), 1);
}

// The conversion waits for the list of currencies. If it were marked as done before, a game closed in between would lose them.
TEST_F(OldGamesTest, TheCurrenciesMayComeLater) {
  own({{"key", 3}, {"bolt", 5}});
  comeFrom(2, "1");
  enterHouse();
  // Still the old version, although the house is running: nothing has been marked as converted
  // yet.
  EXPECT_EQ(version(), "2");
  addCurrencies();
  run(0.1);
  EXPECT_EQ(version(), "5");
  EXPECT_EQ(rewards(), 4);
}

TEST_F(OldGamesTest, NothingStaysInABoxInRoomsThatWereOpen) {
  addCurrencies();
  comeFrom(2, "1");
  room("Nursery", "START", 0);
  room("Kitchen", "1Ball", 10);
  room("Bathroom", "13Sea", 20);
  add<HouseManager>();
  add<TutorialManager>();
  house = add<HouseController>();
  items = add<ItemManager>();
  std::vector<Ref<ItemBase>> things;
  // One thing for each room and one at 90, which lies in no room. The progress "1" covers only the
  // first story, so the nursery and the kitchen are open, and the things at 0 and 10 have to leave
  // their boxes. The other two boxes stay.
  for (float x : {0.0f, 10.0f, 20.0f, 90.0f}) {
    const auto thing = add<ItemBase>([&](ItemBase& made) {
      made.itemTag = "thing" + std::to_string(static_cast<int>(x));
      made.transform->setPosition({x, 0, 0});
    });
    thing->object->setActive(false);
    items->AddItemBoxReference(add<ItemBox>([&](ItemBox& box) { box.item = thing; }), false);
    things.push_back(thing);
  }
  add<StickerBookPopUp>();
  add<AnimalManager>([&](AnimalManager& made) { made.data = creatures; });
  manager = add<StoryTimeManager>([&](StoryTimeManager& made) { made.manager = stories; });
  frame();
  std::string active;
  for (auto& thing : things) active += thing->object->isActiveItself() ? "1" : "0";
  EXPECT_EQ(active, "1100");
  EXPECT_EQ(items->activeItemBoxList.size(), 2u);
  EXPECT_TRUE(SavedData::HasKey("thing10_unlocked"));
}

TEST_F(OldGamesTest, StickersAreHandedOverLater) {
  addCurrencies();
  comeFrom(3, "1");
  const std::tuple<const char*, UnlockRequirement> all[] = {{"cat", UnlockRequirement::Animal},
                                                            {"dog", UnlockRequirement::Animal},
                                                            {"1Ball", UnlockRequirement::StoryTime},
                                                            {"13Sea", UnlockRequirement::StoryTime}};
  for (auto& [key, requirement] : all) {
    auto sticker = asset<StickerParameterSO>("StickerParameterSO", std::string("sticker ") + key);
    // The ids run from 4 to 7 in the order of the table. In the saved text each id is followed by
    // 1 if the sticker was earned: the cat is an adult and the first story was played, but the dog
    // is still a kid and the other story was not played.
    sticker->id = static_cast<int>(stickers.size()) + 4;
    sticker->key = key;
    sticker->unlockRequirement = requirement;
    stickers.push_back(sticker);
  }
  SavedData::SetInt("Unlocked_Animal_cat", Stage::Adult);
  SavedData::SetInt("Unlocked_Animal_dog", Stage::Kid);
  enterHouse();
  EXPECT_EQ(SavedData::GetString("StickerStateData"), "4;1|5;0|6;1|7;0");
  EXPECT_EQ(SavedData::GetString("StickerBookButtonFlag"), "1");
}
