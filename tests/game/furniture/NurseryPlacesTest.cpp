/*
 * Checks how the nursery's places survive in a saved text, where semicolons part the places and
 * the position of a key tells its place. The saved data is written before the house starts, and
 * the text is then compared after the start, after `UpdateSlotInfo` and after each new egg.
 */
#include "framework/saving/SavedData.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/furniture/beds/NurseryBed.h"
#include "game/house/HouseCreatures.h"
#include "tests/game/backbone/PlayingTest.h"

using namespace nibbets;

// Which baby lies in which place of the nursery, before and after a restart.
class NurseryPlacesTest : public PlayingTest {
 protected:
  // Everything has to be set and saved before `playAsNew`, because the house starts from it. An
  // animal named in `savedPlaces` but not in `babies` gets no baby stage here.
  void playWith(const std::string& savedPlaces, const std::vector<std::string>& babies) {
    SavedData::Init();
    SavedData::SetInt(HouseCreatures::FIRST_TIME_PLAYING_STRING, 0);
    SavedData::SetString(NurseryBed::KEY_SAVEDATA_SLOT_ANIMALS, savedPlaces);
    for (auto& key : babies) SavedData::SetInt(AnimalManager::AnimalPrefix + key, AnimalManager::Baby);
    SavedData::Save();
    playAsNew("House");
  }
  static std::string savedPlaces() { return SavedData::GetString(NurseryBed::KEY_SAVEDATA_SLOT_ANIMALS); }
};

// `after` is the text once `UpdateSlotInfo` has run. From "mouse;cat;" with only the cat as a baby
// comes ";cat;": the mouse's place falls empty and the cat stays second.
struct SavedNursery {
  const char* saved;
  std::vector<std::string> babies;
  const char* after;
};

class SavedNurseryTest : public NurseryPlacesTest, public testing::WithParamInterface<SavedNursery> {};

TEST_P(SavedNurseryTest, EverybodyLiesWhereItLayAndTheOthersWhereThereIsRoom) {
  playWith(GetParam().saved, GetParam().babies);
  EXPECT_EQ(savedPlaces(), GetParam().saved);  // reading the places does not change them
  HouseCreatures::Instance->nurseryBed->UpdateSlotInfo();
  EXPECT_EQ(savedPlaces(), GetParam().after);
}

INSTANTIATE_TEST_SUITE_P(Nursery, SavedNurseryTest,
                         testing::Values(SavedNursery{";cat;", {"cat"}, ";cat;"},       //
                                         SavedNursery{"", {"cat", "dog"}, "cat;dog;"},  // a damaged text
                                         SavedNursery{";;;cat", {"cat"}, ";;;cat"},     // the last place is a basket beside the bed
                                         SavedNursery{"mouse;cat;", {"cat"}, ";cat;"},  // the mouse has grown up meanwhile
                                         SavedNursery{"dog;cat;owl;bear", {"cat", "dog", "owl", "bear"}, "dog;cat;owl;bear"}));

TEST_F(NurseryPlacesTest, NewEggsTakeTheMiddleThenTheRowThenABasket) {
  playWith("", {});
  // The cat's egg is always given first.
  const std::pair<const char*, const char*> eggs[] = {
      {"dog", "dog;cat;"}, {"owl", "dog;cat;owl"}, {"bear", "dog;cat;owl;bear"}, {"mouse", "dog;cat;owl;bear;mouse"}};
  // The rows build on each other, so their order matters. The cat holds the second place, the dog
  // gets the first and the owl the third; the bear and the mouse are added behind them as fourth
  // and fifth.
  for (auto& [key, places] : eggs) {
    AnimalManager::Instance->UnlockAnimal(key, AnimalManager::Egg);
    EXPECT_EQ(savedPlaces(), places);
  }
  auto& bed = *HouseCreatures::Instance->nurseryBed;
  EXPECT_TRUE(bed.IsBabyAnimalInExtraSlot(HouseCreatures::Instance->GetAnimalObject("mouse")->get<Animal>()));
}
