#include <algorithm>
#include <set>
#include <sstream>

#include "game/creatures/GrownAnimal.h"
#include "game/house/CollectibleReward.h"
#include "game/house/CurrencyManager.h"
#include "game/house/HouseManager.h"
#include "game/house/ItemManager.h"
#include "game/house/RoomUnlockManager.h"
#include "game/story/StoryTimeManager.h"
#include "tests/game/house/Sittings.h"

using namespace nibbets;

namespace {

// What a player would miss.
struct Belongings {
  struct Creature {
    AnimalManager::AnimalStage stage;
    glm::vec2 place{0};
    int hunger = 0;
  };
  std::map<std::string, int> money;
  std::set<std::string> rooms, boxes;
  std::map<std::string, Creature> creatures;
  std::multiset<std::string> floor;

  static Belongings now() {
    Belongings all;
    auto& house = *HouseController::Instance;
    const auto& purse = *CurrencyManager::Instance;
    for (auto& key : purse.data->Keys()) all.money[key] = purse.GetCurrencyAmount(key);
    all.money["earned"] = purse.GetRewardCurrencyCollected();
    for (auto& room : house.rooms)
      if (room->isActive) all.rooms.insert(room->GetRoomKey());
    for (auto& box : ItemManager::Instance->activeItemBoxList)
      if (box) all.boxes.insert(box->item->itemTag);
    for (auto& [key, object] : house.animalList) {
      if (!object) continue;
      const auto place = object->transform->position();
      const auto grown = object->get<GrownAnimal>();
      all.creatures[key] = {AnimalManager::Instance->GetAnimalStage(key), {place.x, place.z}, grown ? grown->GetNeedValue(HUNGER) : 0};
    }
    for (auto& thing : HouseManager::Instance->GetCollectablesData()) {
      std::ostringstream text;
      text << thing->key << " " << thing->amount << " at " << std::lround(thing->position.x) << " " << std::lround(thing->position.z);
      all.floor.insert(text.str());
    }
    return all;
  }
  bool isCountedLike(const Belongings& other) const { return money == other.money && rooms == other.rooms && boxes == other.boxes; }
};

}  // namespace

// Plays a little, goes away or is cut off, and comes back later.
class RestartsTest : public Sittings {
 protected:
  static HouseController& house() { return *HouseController::Instance; }
  static glm::vec3 somewhere() {
    const float x = Random::range(-8.0f, 8.0f), z = Random::range(-7.0f, 4.0f);
    return {x, HouseController::GetFloorYFromZStatic(z), z};
  }
  void playOn() {
    static const std::vector<std::string> kinds{"dog", "owl", "bear", "mouse"};
    switch (Random::range(0, 6)) {
      case 0: return CurrencyManager::Instance->AddCoins(Random::range(1, 4), somewhere());
      case 1: {
        house().SpawnCollectableReward(somewhere(), "star", Random::range(1, 3), false, {0, 0, 0}, false, "", false, false);
        return;
      }
      case 2: {
        if (!house().collectibleRewards.empty()) Random::choice(house().collectibleRewards)->CollectReward();
        return;
      }
      case 3: {
        const auto key = Random::choice(kinds);
        if (house().GetAnimalObject(key)) return;
        const bool isKid = Random::chance(0.5f);
        AnimalManager::Instance->FakeUnlockAnimal(key, isKid ? AnimalManager::Kid : AnimalManager::Adult);
        isKid ? house().SpawnKid(key, somewhere()) : house().SpawnAdult(key, somewhere());
        return;
      }
      case 4: {
        const auto boxes = ItemManager::Instance->activeItemBoxList;
        if (!boxes.empty()) boxes.front()->SetUnlocked();
        return;
      }
      default: return game().run(1);
    }
  }
};

// Whatever ends the game costs at most its last second.
TEST_F(RestartsTest, ThePlayerFindsEverythingAsItWasLeft) {
  Random::seed(11);
  const char* ends[] = {"closed", "killed", "put away and killed"};
  for (int sitting = 0; sitting < 9; ++sitting) {
    SCOPED_TRACE("sitting " + std::to_string(sitting));
    begin("House");
    for (int action = 0; action < 12; ++action) playOn();

    std::vector<Belongings> lastSecond;
    for (int frame = 0; frame < 70; ++frame) {
      lastSecond.push_back(Belongings::now());
      game().frame();
    }
    lastSecond.push_back(Belongings::now());
    const auto how = sitting % 3;
    if (how == 2) game().putAway();
    how == 0 ? close() : kill();
    pass(Random::range(10, 900));

    begin("House");
    const auto found = Belongings::now();
    const auto& left = lastSecond.back();
    EXPECT_TRUE(std::any_of(lastSecond.begin(), lastSecond.end(), [&](auto& before) { return found.isCountedLike(before); })) << ends[how];
    for (auto& [key, creature] : left.creatures) {
      ASSERT_TRUE(found.creatures.contains(key)) << key << " " << ends[how];
      const auto& again = found.creatures.at(key);
      EXPECT_EQ(again.stage, creature.stage) << key;
      if (how == 1) continue;  // it has walked on since it was last noted down
      EXPECT_LT(glm::length(again.place - creature.place), 1.5f) << key;
      EXPECT_NEAR(again.hunger, creature.hunger, 15) << key;
    }
    EXPECT_TRUE(std::includes(found.floor.begin(), found.floor.end(), left.floor.begin(), left.floor.end())) << ends[how];
    close();
  }
}

// Each is the only thing that is lost, if anything is.
TEST_F(RestartsTest, ADamagedRecordTakesNothingWithIt) {
  Random::seed(3);
  begin("House");
  for (auto* key : {"bear", "dog", "owl"}) {
    AnimalManager::Instance->FakeUnlockAnimal(key, AnimalManager::Adult);
    house().SpawnAdult(key, somewhere());
  }
  CurrencyManager::Instance->ChangeCurrency("reward", 6, false);
  CurrencyManager::Instance->ChangeCurrency("star", 2, false);
  house().SpawnCollectableReward(somewhere(), "star", 2, false, {0, 0, 0}, false, "", false, false);
  ItemManager::Instance->activeItemBoxList.front()->SetUnlocked();
  game().run(2);
  const auto whole = Belongings::now();
  close();

  expectedError = "Couldn't parse value from";  // of stories, one by one
  for (auto& [record, lost] : std::vector<std::pair<std::string, std::string>>{{"Unlocked_Animal_dog", "dog"}, {"Animal_dog_Unlocked", ""}, {"Animal_House_Data", ""},
                                                                               {"FirstTimePlaying", ""}, {"Completed_Tutorial", ""}, {"ST_con", ""}, {"Story_Played", ""},
                                                                               {"Currency_star", "star"}, {"GroundCollectables", "floor"}}) {
    SCOPED_TRACE(record);
    begin("House", [&] { SavedData::SetString(record, "x;|,("); });
    auto found = Belongings::now(), expected = whole;
    if (lost == "star") expected.money["star"] = 0;
    expected.creatures.erase(lost);
    EXPECT_TRUE(found.isCountedLike(expected));
    EXPECT_EQ(found.creatures.size(), expected.creatures.size());
    if (lost == "floor") expected.floor = found.floor;
    EXPECT_EQ(found.floor, expected.floor);
    forget();
  }
}
