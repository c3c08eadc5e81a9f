/*
 * Plays in the house with the window of creatures and checks its tiles, the way from a tile to the
 * creature, and the hints for a new egg. The fixture saves two kids before the house starts, and
 * the tests then change stages through the one shared AnimalManager. Taps only start something:
 * each run afterwards gives windows, camera and hints the time to follow, so the lengths of the
 * runs are part of what is tested.
 */
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/ui/Image.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/backbone/windows/UIManager.h"
#include "game/furniture/beds/NurseryBed.h"
#include "game/house/HouseCreatures.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/progression/albums/PetsCollectionUI.h"
#include "game/progression/eggs/EggUI.h"
#include "game/progression/hints/NewPetHint.h"
#include "game/progression/hints/PetsHint.h"
#include "tests/game/backbone/PlayingTest.h"

using namespace nibbets;
using Stage = AnimalManager::AnimalStage;

class PetsCollectionTest : public PlayingTest {
 protected:
  // The house has two kids, a dog and an owl.
  PetsCollectionTest() {
    SavedData::Init();
    for (auto* key : {"dog", "owl"}) SavedData::SetInt(std::string(AnimalManager::AnimalPrefix) + key, Stage::Kid);
    SavedData::Save();
    play("House");
  }
  static PetsCollectionUI& window() { return *PetsCollectionUI::Instance; }
  // Asks for both, since a window can be gone while the touches are still locked, as during the
  // camera's way to a creature.
  static bool houseIsInReach() { return TouchControls::Instance->touchesEnabled() && !UIManager::Instance->GetActiveWindow(); }
  void open() {
    hand.tap(thing("Eggs button"));
    run(0.5);
  }
  // The picture of a creature's tile, such as "cat baby", with a "?" in front when the player does not have the creature.
  std::string shown(const std::string& key) {
    const auto egg = thing("Tile " + key).get<EggUI>();
    // The sprite's name is a path, of which only the part after the last slash counts. Without a
    // slash, rfind gives npos, and npos + 1 is 0, so the whole name stays.
    const auto file = egg->mainImage->sprite()->name;
    const bool isMissing = egg->questionMarkObject->isActiveItself();
    // Checked at every call: a picture is plain white exactly when it has no question mark.
    EXPECT_EQ(egg->mainImage->colour() == glm::vec4(1), !isMissing);
    return (isMissing ? "?" : "") + file.substr(file.rfind('/') + 1);
  }
};

TEST_F(PetsCollectionTest, ShowsEverybodyAsFarAsTheyHaveGrown) {
  const std::map<std::string, Stage> stages{{"cat", Stage::Adult}, {"rabbit", Stage::Baby}, {"bear", Stage::Egg}};
  for (auto& [key, stage] : stages) AnimalManager::Instance->UnlockAnimal(key, stage);
  open();
  ASSERT_TRUE(window().isOpen());
  // Creatures that the player lacks have a tile, too.
  EXPECT_EQ(window().content->transform->childCount(), AnimalManager::Instance->Data()->animalDict.size());
  // An egg in a bed counts as owned, so the bear has no question mark, while the mouse was never
  // unlocked and shows its egg with one.
  const std::map<std::string, std::string> pictures{
      {"cat", "cat"}, {"dog", "dog baby"}, {"rabbit", "rabbit baby"}, {"bear", "bear egg"}, {"mouse", "?mouse egg"}};
  for (auto& [key, picture] : pictures) EXPECT_EQ(shown(key), picture);
  AnimalManager::Instance->SetAnimalStage("bear", Stage::Baby);  // the bear hatches while the window is open
  EXPECT_EQ(shown("bear"), "bear baby");
}

TEST_F(PetsCollectionTest, ATapOnACreatureLeadsToIt) {
  const auto dog = HouseCreatures::Instance->GetAnimalObject("dog");
  // Far to the side, so that the camera has a way to go.
  dog->transform->setPosition({25, dog->transform->position().y, dog->transform->position().z});
  open();
  hand.tap(thing("Tile mouse"));  // the player has no mouse yet
  run(0.5);
  ASSERT_TRUE(window().isOpen());
  // Read just before the tap instead of relying on the 25, in case the dog has walked since.
  const float place = dog->transform->position().x;
  hand.tap(thing("Tile dog"));
  run(1);
  EXPECT_FALSE(window().object->isActiveItself());
  EXPECT_FALSE(TouchControls::Instance->touchesEnabled());  // the camera is still on its way to the dog
  run(1);
  EXPECT_TRUE(houseIsInReach());
  EXPECT_NEAR(Camera::main()->transform->position().x, place, 1);
}

TEST_F(PetsCollectionTest, HastyFingersLeaveNothingHalfOpen) {
  open();
  // Both points are taken while the tiles are open, because the fingers are lifted later without
  // looking for the tiles again.
  const auto dog = Hand::pointOf(thing("Tile dog")), owl = Hand::pointOf(thing("Tile owl"));
  Input::fingerDown(1, dog);
  Input::fingerDown(2, owl);
  frame();
  Input::fingerUp(1, dog);
  Input::fingerUp(2, owl);
  run(2.5);
  EXPECT_TRUE(houseIsInReach());
  EXPECT_FALSE(window().object->isActiveItself());

  hand.tap(thing("Eggs button"));
  // Much shorter than the half second that open() waits, so the window is closed while it is still
  // opening.
  run(0.1);
  window().Close();  // a story closes the window when it begins
  run(1);
  EXPECT_TRUE(houseIsInReach());
  EXPECT_FALSE(window().object->isActiveItself());
  open();
  EXPECT_TRUE(window().isOpen());
}

TEST_F(PetsCollectionTest, ANewEggThatCanBePaidForIsPointedOut) {
  // The badge may be switched off at the start, so the search has to include inactive objects.
  const auto badge = findAll<NewPetHint>(Inactive::Include).front();
  const auto earn = [&] {
    CurrencyManager::Instance->ChangeCurrency("egg", 1, false);
    run(0.6);
    return badge->IsHintShowing();
  };
  EXPECT_FALSE(badge->IsHintShowing());
  EXPECT_TRUE(earn());
  EXPECT_TRUE(badge->object->isActiveInHierarchy());
  EXPECT_FALSE(PetsHint::Instance->IsOpen());
  // The badge shows within 0.6 seconds of the egg, the larger hint only some seconds later.
  run(5);
  EXPECT_TRUE(PetsHint::Instance->IsOpen());
  open();
  EXPECT_FALSE(PetsHint::Instance->IsOpen());
  window().Close();
  run(6);
  EXPECT_TRUE(PetsHint::Instance->IsOpen());

  AnimalManager::Instance->SetAnimalStage("dog", Stage::Adult);
  EXPECT_FALSE(badge->IsHintShowing());
  EXPECT_TRUE(earn());
  // A negative index means that no bed is free, which ends the unlocking. After that, one more egg
  // in the purse must not bring the badge back.
  for (auto& row : AnimalManager::Instance->Data()->animalDict)  // fills all beds with eggs
    if (HouseCreatures::Instance->nurseryBed->GetAvailableBedSlotIndex() >= 0 && AnimalManager::Instance->IsAnimalLocked(row.Key))
      AnimalManager::Instance->UnlockAnimal(row.Key, Stage::Egg);
  EXPECT_FALSE(earn());
}
