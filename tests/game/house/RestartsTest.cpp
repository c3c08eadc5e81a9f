/*
 * Plays the house with random or scripted actions, ends the game in different ways, starts it
 * again from the saved files and compares what the player has before and after. A snapshot of
 * stars, rewards, rooms, boxes, animal stages and creatures is taken from the running managers and
 * serves as the measure. The first tests follow single cases around eggs, the two-hour test mixes
 * random actions with random endings, and the damage test spoils one saved record at a time.
 * Snapshots need a house that has started, so they are taken between begin() and the call that
 * ends the sitting.
 */
#include <algorithm>
#include <cstdlib>
#include <ostream>
#include <set>

#include "framework/saving/SavedDataFile.h"
#include "game/backbone/GameManager.h"
#include "game/backbone/SceneTransitionManager.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/creatures/growing/HatchingStars.h"
#include "game/furniture/food/BabyFoodMachine.h"
#include "game/house/HouseController.h"
#include "game/house/HouseManager.h"
#include "game/house/purse/CollectibleReward.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/house/purse/HiddenRewardsManager.h"
#include "game/house/things/ItemManager.h"
#include "game/house/windows/ShopUI.h"
#include "game/progression/TutorialManager.h"
#include "game/progression/boxes/StickerBox.h"
#include "game/progression/eggs/HatchingUI.h"
#include "tests/game/house/Sittings.h"
#include "tests/game/house/StarCount.h"

using namespace nibbets;

namespace {

// All that a player would miss after a restart.
struct Belongings {
  struct Creature {
    glm::vec2 place{0};
    std::map<ANIMAL_NEEDS, int> needs;
  };
  // All stars: those in the purse, those that became rewards, those on the floor, and those still owed for an egg. Stars that
  // turn up on the floor by themselves do not count.
  int stars = 0;
  int rewards = 0;  // without those that the bar gave; a reward that pays for a box counts until the player has what was in the box
  std::set<std::string> rooms, boxes;
  std::map<std::string, AnimalManager::AnimalStage> stages;
  std::map<std::string, Creature> creatures;

  static Belongings now() {
    Belongings all;
    auto& house = *HouseController::Instance;
    const auto& purse = *CurrencyManager::Instance;
    all.stars = allStars();
    // The last term adds 1 while the lost currency string holds something, which stands for a
    // reward already paid for a box. With 7 rewards in the purse, 6 of them from the bar, and one
    // such payment open, the result is 7 - 6 + 1 = 2.
    all.rewards = purse.GetCurrencyAmount("reward") - purse.GetRewardCurrencyCollected() + !purse.GetLostCurrencyString().empty();
    for (auto& room : house.rooms)
      if (room->isActive) all.rooms.insert(room->GetRoomKey());
    for (auto& box : ItemManager::Instance->activeItemBoxList)
      if (box) all.boxes.insert(box->item->itemTag);
    for (auto& row : AnimalManager::Instance->data->animalDict) {
      all.stages[row.Key] = AnimalManager::Instance->GetAnimalStage(row.Key);
      // An owed egg counts as three stars, so the total stays the same when the debt turns into
      // three stars on the floor.
      all.stars += 3 * HatchingStars::AreOwed(row.Key);
    }
    for (auto& [key, object] : house.animalList) {
      const auto grown = object ? object->get<GrownAnimal>() : Ref<GrownAnimal>();
      // Entries without an object, or whose object has no GrownAnimal, have no needs to read and
      // are left out.
      if (!grown) continue;
      const auto place = object->transform->position();
      auto& creature = all.creatures[key];
      // Height is left out of the comparison; only the place on the floor counts.
      creature.place = {place.x, place.z};
      for (auto need : {ENERGY, FUN, SOCIAL, HUNGER}) creature.needs[need] = grown->GetNeedValue(need);
    }
    return all;
  }
  // Creatures are not compared here, because they move and their needs change with time. The
  // two-hour test checks them on its own, with tolerances.
  bool operator==(const Belongings& other) const {
    return stars == other.stars && rewards == other.rewards && rooms == other.rooms && boxes == other.boxes && stages == other.stages;
  }
  // Lets a failed comparison print both sides in readable form.
  friend std::ostream& operator<<(std::ostream& text, const Belongings& all) {
    text << all.stars << " stars, " << all.rewards << " rewards, rooms";
    for (auto& room : all.rooms) text << " " << room;
    text << ", boxes";
    for (auto& box : all.boxes) text << " " << box;
    for (auto& [key, stage] : all.stages) text << ", " << key << " " << stage;
    return text;
  }
};

}  // namespace

// A player who plays a little, closes the game or is cut off, and comes back later.
class RestartsTest : public Sittings {
 protected:
  static HouseController& house() { return *HouseController::Instance; }
  static glm::vec3 somewhere() {
    const float x = Random::range(-8.0f, 8.0f), z = Random::range(-7.0f, 4.0f);
    // The height follows from z, so a random place has to be computed in this order to lie on the
    // floor.
    return {x, HouseController::GetFloorYFromZStatic(z), z};
  }
  static std::string anyCreature() {
    const auto& rows = AnimalManager::Instance->data->animalDict;
    return rows[Random::index(rows.size())].Key;
  }
  // A click consists of a press and a release, so both are sent.
  static void open(HatchableBox& box) {
    box.OnClickStart({0, 0, 0});
    box.OnClickEnd({0, 0, 0});
  }
  // Does one random thing that a player could do. Each action first checks that it is possible, so
  // a call may well do nothing, and while the hatching window is open it never does anything.
  static void playOn() {
    if (HatchingUI::IsOpen()) return;
    switch (Random::range(0, 9)) {
      case 0: return CurrencyManager::Instance->AddCoins(Random::range(1, 4), somewhere());
      case 1: {
        const auto star = house().SpawnCollectableReward(somewhere(), "star", Random::range(1, 3), Random::chance(0.5f), {0, 3, 0}, false, "",
                                                         Random::chance(0.5f), true);
        return star->StartDropAnimation();
      }
      case 2: {
        if (!house().collectibleRewards.empty()) Random::choice(house().collectibleRewards)->CollectReward();
        return;
      }
      case 3: {
        const auto key = anyCreature();
        // Only a locked animal is given an egg, so picking the same one again changes nothing.
        if (AnimalManager::Instance->GetAnimalStage(key) == AnimalManager::Locked) AnimalManager::Instance->UnlockAnimal(key, AnimalManager::Egg);
        return;
      }
      // Two numbers lead to growing, which makes it twice as likely as any other single action.
      case 4:
      case 5: {
        const auto key = anyCreature();
        if (AnimalManager::Instance->GetAnimalStage(key) != AnimalManager::Locked) AnimalManager::Instance->GrowAnimal(key);
        return;
      }
      case 6: {
        const auto& boxes = ItemManager::Instance->activeHatchableBoxList;
        // There is nothing to choose from in an empty list, so this check has to come first.
        if (!boxes.empty()) open(*Random::choice(boxes));
        return;
      }
      case 7: return ShopUI::Instance->OnClickFreeReward();
      default: return HiddenRewardsManager::Instance->SpawnAllAvailableRewards();
    }
  }
  void frame() {
    // Taps the open hatching window in about one frame out of ten. Without these taps the window
    // could stay open, and playOn() would do nothing from then on.
    if (HatchingUI::IsOpen() && Random::chance(0.1f)) HatchingUI::Instance->OnClick();
    game().frame();
  }
  // Changes to the start scene and back within the same process, so nothing is read from a new
  // start. A failed ASSERT ends only this function, not the test that called it.
  void leaveAndComeBack() {
    for (auto* scene : {"_StartScene", "House"}) {
      GameManager::Instance->ChangeScene(scene);
      ASSERT_TRUE(game().runUntil([] { return !SceneTransitionManager::Instance->IsTransitionActive(); }, 30));
    }
  }
};

// The stars of an egg fall after the baby has been shown. A player who leaves before that finds them at the next start, and only
// once.
TEST_F(RestartsTest, TheStarsOfAnEggAreOwedUntilTheyLieOnTheFloor) {
  const auto onFloor = [] { return house().collectibleRewards.size(); };
  // One step of growth after the unlocking hatches the egg.
  const auto hatch = [](const char* key) {
    AnimalManager::Instance->UnlockAnimal(key, AnimalManager::Egg);
    AnimalManager::Instance->GrowAnimal(key);
  };
  begin("House", [] { SavedData::SetInt(TutorialManager::completedTutorialString, TutorialManager::PlayFirstMinigame); });
  hatch("dog");
  game().run(2);
  // Two seconds after hatching no star has fallen yet, so the kill that follows comes while all
  // three are still owed.
  EXPECT_EQ(onFloor(), 0u);
  // The first restart has to pay the debt, and the second has to find the same three stars instead
  // of paying again, which would make six.
  for (int restart = 0; restart < 2; ++restart) {
    kill();
    begin("House");
    EXPECT_EQ(onFloor(), 3u);
    game().run(2);
  }
  // Gives a late second fall the time to show itself.
  game().run(7);
  EXPECT_EQ(onFloor(), 3u);
  while (onFloor() > 0) house().collectibleRewards.back()->CollectReward();

  // The same debt, but this time the player leaves through a scene change and the process lives
  // on.
  hatch("owl");
  leaveAndComeBack();
  EXPECT_EQ(onFloor(), 3u);
  game().run(8);
  // Three collected stars of the dog and three of the owl make 6. A debt that was paid but not
  // struck off would raise the sum to 9.
  EXPECT_EQ(Belongings::now().stars, 6);
}

// A new player who leaves before the egg has hatched sees the same egg again.
TEST_F(RestartsTest, AnEggThatHasNotHatchedIsGivenOnce) {
  // Keeps begin() from saving that the first egg has hatched, so the game meets a new player.
  isFirst = false;
  for (int start = 0; start < 4; ++start) {
    SCOPED_TRACE("start " + std::to_string(start));
    begin("House");
    EXPECT_TRUE(HouseController::IsFirstTimePlaying());
    EXPECT_EQ(AnimalManager::Instance->GetUnlockedAnimals(), std::vector<std::string>{"cat"});
    EXPECT_EQ(house().babyFoodMachine->GetActiveBottleCount(), 3);
    EXPECT_TRUE(HatchingUI::IsOpen());
    game().run(1);
    // Two taps do not finish the hatching, so the next start has to show the egg again.
    for (int tap = 0; tap < 2; ++tap) {
      HatchingUI::Instance->OnClick();
      game().run(1);
    }
    // Starts 0 and 2 end with a kill, 1 and 3 with a proper close, so both endings are followed by
    // another start.
    if (start % 2)
      close();
    else
      kill();
  }
  begin("House");
  AnimalManager::Instance->UnlockAnimal("dog", AnimalManager::Egg);
  // The dog is number 2 because the cat counts once, although its egg has been shown at five
  // starts.
  EXPECT_EQ(AnimalManager::Instance->GetAnimalNumber("dog"), 2);
}

// The test body does not read the parameter; each value just means one more run with other random
// choices.
class TwoHoursTest : public RestartsTest, public testing::WithParamInterface<int> {};

// However the game ends, at most its last second is lost, and nothing is given twice.
TEST_P(TwoHoursTest, ThePlayerFindsEverythingAsItWasLeft) {
  // The order has to match the values of `how` below: 0 closes, 1 kills, 2 puts away first and
  // then kills.
  const char* ends[] = {"closed", "killed", "put away and killed"};
  begin("House", [] { SavedData::SetInt(TutorialManager::completedTutorialString, TutorialManager::PlayFirstMinigame); });
  constexpr int kTwoHours = 7200;
  // Adds up the time away plus a flat ten seconds for each sitting, not the time really played.
  // With at most 1500 seconds away, four sittings reach no more than 6040, so at least five are
  // played.
  for (int passed = 0, sitting = 0; passed < kTwoHours; ++sitting) {
    SCOPED_TRACE("sitting " + std::to_string(sitting));
    for (int action = Random::range(3, 12); action > 0; --action) {
      playOn();
      for (int frames = Random::range(1, 60); frames > 0; --frames) frame();
    }
    // The scene is not changed while a box is being opened.
    if (Random::chance(0.2f) && !ItemManager::Instance->isOpeningItem) leaveAndComeBack();

    // Holds the state before each of the 70 frames and after the last one, 71 in all. At 60 frames
    // a second this covers slightly more than the second that may be lost.
    std::vector<Belongings> lastSecond;
    for (int frames = 0; frames < 70; ++frames) {
      lastSecond.push_back(Belongings::now());
      if (Random::chance(0.05f)) playOn();
      frame();
    }
    lastSecond.push_back(Belongings::now());
    // Refers to an element of the vector, so nothing may be added to it from here on: growing
    // could move the elements.
    const auto& left = lastSecond.back();
    const auto how = Random::range(0, 3);
    // A pause has to bring the save up to date by itself. The kill that follows is therefore held
    // to the exact state, just like a proper close.
    if (how == 2) game().putAway();
    if (how == 0)
      close();
    else
      kill();
    const int away = Random::range(10, 1500);
    // Comes after close() or kill(), since both set the clock to the time of the sitting and would
    // overwrite an earlier change.
    pass(away);
    passed += away + 10;

    begin("House");
    const auto found = Belongings::now();
    // A sudden kill may fall back to an earlier moment, but it has to be one that really existed:
    // stars from one frame with rewards from another match no snapshot.
    if (how == 1)
      EXPECT_TRUE(std::find(lastSecond.begin(), lastSecond.end(), found) != lastSecond.end())
          << ends[how] << "\nleft  " << left << "\nfound " << found;
    else
      EXPECT_EQ(found, left) << ends[how];
    if (how == 1) continue;  // the creatures have walked on since their places were last saved
    for (auto& [key, creature] : left.creatures) {
      ASSERT_TRUE(found.creatures.contains(key)) << key << " " << ends[how];
      const auto& again = found.creatures.at(key);
      EXPECT_LT(glm::length(again.place - creature.place), 1.5f) << key << " " << ends[how];
      // Needs may differ by 5 at most, even though up to 25 minutes have passed in between.
      for (auto& [need, value] : creature.needs) EXPECT_NEAR(again.needs.at(need), value, 5) << key << "'s need " << need << " " << ends[how];
    }
  }
}

// NIBBETS_DAYS sets the number of runs: 30 gives the parameters 0 to 29. Without it there are two,
// and a text that is not a number counts as 0 and gives none.
INSTANTIATE_TEST_SUITE_P(Players, TwoHoursTest, testing::Range(0, std::getenv("NIBBETS_DAYS") ? std::atoi(std::getenv("NIBBETS_DAYS")) : 2));

// Damages one record of the saved game after the other. At most that record is lost, and the house works. NIBBETS_DAYS damages
// all records in several ways.
class DamageTest : public RestartsTest, public testing::WithParamInterface<std::string> {
 protected:
  // The key of a saved record and the text that takes the place of its value.
  struct Damage {
    std::string record, text;
  };
  using Parts = std::map<std::string, std::string>;
  // Splits the state into named parts so that a difference tells what was lost. The test allows
  // one changed part for each damaged record, so things that are lost together, such as those on
  // the floor, share one part.
  static Parts parts() {
    Parts parts;
    const auto& purse = *CurrencyManager::Instance;
    for (auto& key : purse.data->Keys()) parts[key] = std::to_string(purse.GetCurrencyAmount(key));
    parts["earned"] = std::to_string(purse.GetRewardCurrencyCollected());
    const auto all = Belongings::now();
    for (auto& [key, stage] : all.stages) parts[key] = AnimalManager::StageName(stage);
    for (auto& box : all.boxes) parts["box of " + box] = "there";
    for (auto& room : all.rooms) parts["room " + room] = "open";
    for (auto& thing : HouseManager::Instance->GetCollectablesData()) parts["floor"] += std::to_string(thing->amount) + thing->key + " ";
    for (auto& box : ItemManager::Instance->activeStickerBoxList) parts["stickers"] += box->GetSticker()->key + " ";
    parts["bottles"] = std::to_string(house().babyFoodMachine->GetActiveBottleCount());
    return parts;
  }
  // Collects the keys that are missing or different in b, then those found only in b, so each key
  // appears once.
  static std::vector<std::string> differences(const Parts& a, const Parts& b) {
    std::vector<std::string> keys;
    for (auto& [key, value] : a)
      if (const auto other = b.find(key); other == b.end() || other->second != value) keys.push_back(key);
    for (auto& [key, value] : b)
      if (!a.contains(key)) keys.push_back(key);
    return keys;
  }
  static std::vector<Damage> damages(const SavedDataFile::Pairs& records) {
    if (GetParam() == "some")
      return {{"Unlocked_Animal_cat", "x;|,("}, {"Unlocked_Animal_dog", "-7"}, {"Animal_dog_Unlocked", "x"},
              {"Completed_Tutorial", "x"},      {"FirstTimePlaying", "x"},     {"ST_con", "x"},
              {"Story_Played", "x;|,("},        {"Currency_star", "x"},        {"GroundCollectables", "x;|,("},
              {"Animal_House_Data", "x;|,("}};
    std::vector<Damage> damages;
    // For "half" a value keeps its first half, so "abcdef" becomes "abc" and a single character
    // becomes nothing. Any other parameter is itself the new value.
    for (auto& [record, value] : records) damages.push_back({record, GetParam() == "half" ? value.substr(0, value.size() / 2) : GetParam()});
    return damages;
  }
  // Counts warnings and errors of the current sitting only, because begin() empties the list.
  long lines(const std::string& part) const {
    return std::count_if(told.begin(), told.end(), [&](auto& line) { return line.find(part) != std::string::npos; });
  }
  // Fills the save with many kinds of records, so that there is something to lose in each part,
  // and closes properly so that all of it is written.
  void playALot() {
    begin("House", [] { SavedData::SetInt(TutorialManager::completedTutorialString, TutorialManager::PlayFirstMinigame); });
    auto& animals = *AnimalManager::Instance;
    for (auto* key : {"cat", "bear", "dog", "owl", "mouse"}) animals.UnlockAnimal(key, AnimalManager::Egg);
    // The bear grows three times, the dog twice and the owl once, while cat and mouse get no step
    // here, so the save does not hold eggs alone.
    for (auto* key : {"bear", "bear", "bear", "dog", "dog", "owl"}) animals.GrowAnimal(key);
    ItemManager::Instance->activeItemBoxList.front()->SetUnlocked();
    CurrencyManager::Instance->ChangeCurrency("reward", 6, false);
    CurrencyManager::Instance->SetRewardCurrencyCollected(12);
    game().run(9);
    CurrencyManager::Instance->ChangeCurrency("star", 2, false);
    house().SpawnCollectableReward(somewhere(), "star", 2, false, {0, 0, 0}, false, "", false, false);
    game().run(1);
    close();
  }
};

TEST_P(DamageTest, OneRecordTakesNothingWithIt) {
  playALot();
  begin("House");
  // Read after a restart and not at the end of playing, so that a loaded state is later compared
  // with another loaded state.
  const auto whole = parts();
  const auto records = SavedDataFile::GetSavedData();
  // Drops the sitting without copying its files back. The saved files stay as playALot() left
  // them, and each damage below starts from the same whole save.
  forget();
  for (auto& [record, text] : damages(records)) {
    SCOPED_TRACE(record + " = " + text);
    // Has to be set before begin(), whose log listener fails the test on an error it does not
    // expect. Story_Played is reported in other words than the rest.
    expectedError = record == "Story_Played" ? "Couldn't parse value from" : "\"" + record + "\" is damaged";
    // The names are copied into new captures because C++17 lambdas cannot capture structured
    // bindings.
    begin("House", [&, record = record, text = text] { SavedData::SetString(record, text); });
    const auto lost = differences(whole, parts());
    EXPECT_LE(lost.size(), 1u) << testing::PrintToString(lost);
    game().run(0.5);
    // The house has run on for half a second, so a complaint repeated in every frame would show up
    // here as more than one line.
    EXPECT_LE(lines("\"" + record + "\""), 1);
    // Only the chosen list is sure to be unreadable or impossible. In the full run a replaced
    // value may still be a valid one, and then no message is due.
    if (GetParam() == "some") {
      EXPECT_GE(lines("damaged") + lines("impossible") + lines("cannot be read") + lines("Couldn't parse"), 1);
    }
    forget();
  }
}

// Any value of NIBBETS_DAYS brings five kinds of damage to every record; otherwise one run damages
// the chosen list.
INSTANTIATE_TEST_SUITE_P(Records, DamageTest,
                         testing::ValuesIn(std::getenv("NIBBETS_DAYS") ? std::vector<std::string>{"", "half", "x;|,(", "-7", "99999999999"}
                                                                       : std::vector<std::string>{"some"}));
