/*
 * Puts hat files and hat records on disk, then starts a scene and checks who ends up wearing what.
 * keepHat writes the picture files, adults makes the creatures grown up, and the Hat_ records tie
 * a creature to the number of a hat. All of this has to be stored before play, because the scene
 * builds its creatures and their HatControllers from it. Afterwards the tests look at the
 * controllers, at the list of heads that can take a hat, and at the hat shown in minigames and on
 * the win window.
 */
#include "engine/files/Files.h"
#include "engine/platform/Folders.h"
#include "engine/ui/Image.h"
#include "game/creative/CraftedItemsManager.h"
#include "game/creative/HouseHatsController.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/house/HouseCreatures.h"
#include "game/minigames/MinigameWinUI.h"
#include "tests/game/backbone/PlayingTest.h"

using namespace nibbets;

// Hats that were made earlier, on the creatures that wear them.
class HatControllerTest : public PlayingTest {
 protected:
  HatControllerTest() { SavedData::Init(); }
  // The file name carries the data of the hat: the number after ID_ is the one that a creature's
  // Hat_ record refers to. Without other content the file is a white picture of 8 by 4 pixels,
  // twice as wide as it is high.
  static void keepHat(int id, const std::string& content = Texture(8, 4, Pixel(255)).toPng()) {
    const auto folder = Folders::data() + "/CraftedItems";
    Files::createFolder(folder);
    Files::write(folder + "/ItemBaseHat_1_ID_" + std::to_string(id) + "_(0.10, 0.50, 0.00).png", content);
  }
  static void adults(const std::vector<std::string>& keys) {
    for (auto& key : keys) SavedData::SetInt("Unlocked_Animal_" + key, AnimalManager::Adult);
  }
  static HatController& on(const std::string& key) { return *HouseCreatures::Instance->GetAnimalObject(key)->get<HatController>(); }
  // The first half guards the second, since a creature without a hat has no hatItem to ask for a
  // number.
  static bool wears(const std::string& key, int id) { return on(key).hatItem && on(key).hatItem->itemID == id; }
};

TEST_F(HatControllerTest, DamagedRecordsCostNobodyElseAHat) {
  adults({"cat", "dog", "rabbit", "owl", "mouse"});
  keepHat(3);
  keepHat(4, "no picture");
  SavedData::SetString("Hat_cat", "a hat");
  // Dog and rabbit both claim hat 3, but a hat has one wearer, so the dog keeps it and the rabbit
  // goes without.
  SavedData::SetString("Hat_dog", "3");
  SavedData::SetString("Hat_rabbit", "3");
  SavedData::SetString("Hat_owl", "4");
  // This number does not fit into 32 bits, so it must not be cut down to some other hat's number.
  SavedData::SetString("Hat_mouse", "-7000000000");
  SavedData::Save();
  expectError("cannot be read as a picture");
  play("House");
  EXPECT_TRUE(wears("dog", 3));
  for (auto key : {"cat", "rabbit", "owl", "mouse"}) EXPECT_FALSE(on(key).hatItem) << key;
  EXPECT_EQ(SavedData::GetInt("Hat_owl"), 4) << "its picture may come back";
}

TEST_F(HatControllerTest, ANewHatSetsTheOldOneFree) {
  adults({"cat", "dog"});
  keepHat(0);
  keepHat(1);
  SavedData::SetInt("Hat_cat", 0);
  SavedData::SetInt("Hat_dog", 7);  // a hat whose file is gone
  SavedData::Save();
  play("House");
  auto& items = *CraftedItemsManager::Instance;
  const auto first = std::dynamic_pointer_cast<CraftedHat>(items.GetCraftedItem(0)),
             second = std::dynamic_pointer_cast<CraftedHat>(items.GetCraftedItem(1));
  EXPECT_EQ(first->animalKey, "cat");
  const auto size = on("cat").hatGO->transform->localScale();
  EXPECT_FLOAT_EQ(size.x / size.y, 2);
  // The picture's height of 4 pixels gives 4 / 512 * 7.66, about 0.06, and its width of 8 gives
  // twice that.
  EXPECT_FLOAT_EQ(size.y, 4 / 512.0f * 7.66f);
  on("cat").SetHat(second);
  EXPECT_TRUE(first->IsFree({}));
  EXPECT_EQ(second->animalKey, "cat");
  EXPECT_EQ(SavedData::GetInt("Hat_cat"), 1);
  // A new hat may get the number of a hat that is gone. The creature that wore the old one must not get the new one.
  second->itemID = 7;
  on("cat").SetHat(second);
  // The dog's record still held 7 from the start, so the cat putting on a hat with that number has
  // to clear it.
  EXPECT_EQ(SavedData::GetInt("Hat_dog"), -1);
  // Passing null takes the hat off: the record goes to -1 and the hat's object is switched off.
  on("cat").SetHat(nullptr);
  EXPECT_FALSE(on("cat").hatGO->isActiveItself());
  EXPECT_EQ(SavedData::GetInt("Hat_cat"), -1);
}

TEST_F(HatControllerTest, AHatCanBeDroppedOnTheHeadsOfAdults) {
  adults({"cat", "dog"});
  SavedData::SetInt("Unlocked_Animal_mouse", AnimalManager::Kid);
  SavedData::Save();
  play("House");
  auto& hats = *HouseHatsController::Instance;
  EXPECT_EQ(hats.hatControllers.size(), 2u);
  EXPECT_FALSE(hats.TryAddHatToList("cat", AnimalManager::Adult)) << "it is known already";
  EXPECT_FALSE(hats.TryAddHatToList("mouse", AnimalManager::Kid));
  auto head = on("dog").GetPosition();
  // The point is now 9 away in depth, far more than the 0.1 that is passed, so only the distance
  // across the picture may count.
  head.z += 9;
  EXPECT_EQ(hats.CheckIfOverAnimal({}, head, 0.1f)->animalKey, "dog");
  destroyNow(HouseCreatures::Instance->GetAnimalObject("dog"));
  EXPECT_FALSE(hats.CheckIfOverAnimal({}, head, 0.1f));
}

class HatInGamesTest : public HatControllerTest, public testing::WithParamInterface<const char*> {};
INSTANTIATE_TEST_SUITE_P(Games, HatInGamesTest, testing::Values("JumperV3", "PetsRacing"));

TEST_P(HatInGamesTest, AHatGoesAlong) {
  adults({"cat"});
  keepHat(2);
  SavedData::SetInt("Hat_cat", 2);
  SavedData::Save();
  play(GetParam());
  const auto worn = findAll<HatController>();
  EXPECT_TRUE(std::any_of(worn.begin(), worn.end(), [](auto& hat) { return hat->hatItem && hat->hatGO->isActiveInHierarchy(); }));
}

// Deriving again shares the helpers, not the tests: AHatGoesAlong does not run for Constructor and
// Golf, which are named only here.
class HatAtTheWinTest : public HatInGamesTest {};
INSTANTIATE_TEST_SUITE_P(Games, HatAtTheWinTest, testing::Values("JumperV3", "PetsRacing", "Constructor", "Golf"));

TEST_P(HatAtTheWinTest, TheWinnerWearsIt) {
  adults({"cat"});
  keepHat(2);
  SavedData::SetInt("Hat_cat", 2);
  SavedData::Save();
  play(GetParam());
  const auto window = find<MinigameWinUI>(Inactive::Include);
  window->Open();
  run(1);
  const auto winner = window->skeletonGraphics.front();
  const auto hat = winner->object->getInChildren<RawImage>();
  ASSERT_TRUE(hat && hat->picture());
  // Both points are turned into the winner's own space, so the scale and place of the window do
  // not matter. The depth is dropped before the length is taken.
  const auto away = winner->transform->toLocal(hat->transform->position()) - winner->transform->toLocal(winner->bonePosition("hat"));
  EXPECT_LT(glm::length(glm::vec2(away)), 20);
}
