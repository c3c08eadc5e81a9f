/*
 * Prepares a house in which much is already unlocked, differently at each call. The first step
 * writes saved data for progress, currencies, creatures and things, and has to run before the
 * house is loaded from it. The second adds drawings and hats and needs the running house, because
 * it uses the manager of crafted items and the heads found in the scene.
 */
#include "tests/game/play/FullHouse.h"

#include <span>
#include <string>
#include <utility>

#include "engine/core/Random.h"
#include "framework/SplitText.h"
#include "framework/saving/SavedData.h"
#include "game/creative/CraftedHat.h"
#include "game/creative/CraftedItemsManager.h"
#include "game/creative/HatController.h"
#include "game/creatures/growing/AnimalStage.h"
#include "game/house/HouseCreatures.h"
#include "game/progression/TutorialManager.h"
#include "game/story/StoryTimeDataConverter.h"

namespace nibbets {
namespace {

template <class List>
void mixUp(List&& list) {
  // Each place from the end is swapped with a random one up to itself, so every element is kept.
  // Lists of one or none stay as they are.
  for (std::size_t last = std::size(list); last > 1; --last) std::swap(list[last - 1], list[Random::index(last)]);
}

std::string text(int number) { return std::to_string(number); }

// Returns the record of the creature's place and needs.
std::string saveGrown(const std::string& key) {
  // A record looks like "owl;(4, -3);55;80;20;100": the key, the place and four needs.
  auto record = key + ";(" + text(Random::range(-8, 30)) + ", " + text(Random::range(-6, -2)) + ")";
  for (int need = 0; need < 4; ++need) record += ";" + text(Random::range(20, 100));
  return record;
}

void saveCreatures() {
  using Stage = AnimalStages::AnimalStage;
  constexpr int kNearlyGrown = 9;  // finished rounds of eating and sleeping
  // The first creature waits in its box. Both rabbits come out of one box, so that neither can be the first.
  std::string keys[] = {"dog", "owl", "mouse", "parrot", "hamster", "bear", "rabbit", "rabbit 2", HouseCreatures::FirstAnimalKey};
  mixUp(std::span(keys).first(6));
  // Place 0 now holds one of the first six keys and is left out here, while the rabbits mix with
  // the other five. The last key never moves.
  mixUp(std::span(keys).subspan(1, 7));
  // Read by the same index as the keys, so both lists need the same length. Place 0 is the locked
  // creature and the last key is always an adult.
  constexpr Stage stages[] = {Stage::Locked, Stage::Egg, Stage::Baby, Stage::Kid, Stage::Kid, Stage::Adult, Stage::Adult, Stage::Adult, Stage::Adult};
  std::vector<std::string> grown;
  for (int number = 0; auto& key : keys) {
    const auto stage = stages[number];
    SavedData::SetInt("Unlocked_Animal_" + key, stage);
    if (stage != Stage::Locked) SavedData::SetInt("Animal_" + key + "_Unlocked", number);
    SavedData::SetInt("Growth_Cycle_" + key, Random::chance(0.5f) ? kNearlyGrown : 0);
    // Only kids and adults get a record, which relies on the order of the stages in the enum. That
    // makes six records, joined by "|".
    if (stage >= Stage::Kid) grown.push_back(saveGrown(key));
    ++number;
  }
  SavedData::SetString("Animal_House_Data", Join(grown, "|"));
}

void saveThings() {
  constexpr int kInBoxes = 2;
  std::string things[] = {"nursery_lamp",          "kitchen_washing_machine", "livingroom_piano",
                          "livingroom_piggy_bank", "bathroom_bubble_machine", "playroom_ballpit"};
  mixUp(things);
  // After the mixing, the first two things stay locked and the other four are saved as unlocked.
  for (auto& thing : std::span(things).subspan(kInBoxes)) SavedData::SetString(thing + "_unlocked", "1");
  SavedData::SetString("nursery_milk_machine_unlocked", "1");
}

}  // namespace

void FullHouse::save() {
  SavedData::SetInt(HouseCreatures::FIRST_TIME_PLAYING_STRING, 0);
  SavedData::SetInt(TutorialManager::completedTutorialString, TutorialManager::PlayFirstMinigame);
  SavedData::SetString("Story_Played", "1|1|1|1|1|1");
  SavedData::SetInt("ST_con", StoryTimeDataConverter::CURRENT_VERSION);
  // Negative draws become 0, so an empty purse is more likely than any other amount.
  SavedData::SetInt("Currency_reward", std::max(0, Random::range(-2, 4)));  // also poor children want everything
  SavedData::SetInt("Currency_star", Random::range(0, 10));
  SavedData::SetInt("Reward_Currency_Collected", 20);
  saveCreatures();
  saveThings();
}

void FullHouse::decorate() {
  constexpr int kDrawings = 3, kHats = 2;
  auto& items = *CraftedItemsManager::Instance;
  for (int i = 0; i < kDrawings; ++i) items.CreateDefaultDrawing();
  auto heads = findAll<HatController>();
  for (int shape = 0; shape < kHats; ++shape) {
    const auto hat = std::make_shared<CraftedHat>();
    hat->baseItemID = shape;
    hat->SetItemTexture(std::make_shared<Texture>(4, 4, Pixel(255)));
    items.AddCraftedItem(hat, true);
    // The head is drawn anew for each hat, so both may go to the same creature. Without heads the
    // hats are only added to the items.
    if (!heads.empty()) Random::choice(heads)->SetHat(hat);
  }
}

}  // namespace nibbets
