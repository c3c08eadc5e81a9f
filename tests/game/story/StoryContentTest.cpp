/*
 * Checks the tables of stories, rooms and unlockable things against each other, then plays through
 * all stories to see the house grow. Both tests enter the House scene first and read the tables
 * through their Instance pointers afterwards. The first test only looks names up. The second one
 * changes the stories file before the scene is entered, finishes every story in the order of the
 * table and counts the open rooms on the way.
 */
#include <set>

#include "game/creatures/growing/AnimalManagerData.h"
#include "game/house/rooms/RoomData.h"
#include "game/house/rooms/RoomUnlockManagerData.h"
#include "game/house/rooms/UnlockableItemManagerData.h"
#include "game/story/StoryTimeManager.h"
#include "tests/game/backbone/PlayingTest.h"

using namespace nibbets;

// The stories, rooms and things that the game comes with.
class StoryContentTest : public PlayingTest {
 protected:
  // Whether an item names an existing story, or is START or END, which stand for none.
  static bool names(const StoryTimeItem& item) {
    return item.name == StoryTimeManagerData::START || item.name == StoryTimeManagerData::END ||
           StoryTimeManagerData::Instance->StoryTimeExists(item.name);
  }
  // Stories and animals are looked up in their tables, where "any" also passes as an animal. A
  // requirement of another type just has to carry some value.
  static bool isKnown(const StoryTimeRequirement& requirement) {
    const auto animal = StoryTimeManager::GetAnimalKey(requirement.value);
    if (requirement.type == StoryTimeRequirementType::StoryTime) return StoryTimeManagerData::Instance->StoryTimeExists(requirement.value);
    if (requirement.type == StoryTimeRequirementType::Animal) return animal == "any" || AnimalManagerData::Instance->GetIndex(animal) >= 0;
    return !requirement.value.empty();
  }
};

TEST_F(StoryContentTest, EveryNameInTheTablesIsKnown) {
  play("House");
  std::set<int> numbers;
  for (auto& [key, story, guid] : StoryTimeManagerData::Instance->storyTimeDict) {
    // insert gives false for a number that is already in the set, so two keys with the same number
    // fail here.
    EXPECT_TRUE(numbers.insert(StoryTimeManager::ParseStoryNumberFromKey(key)).second) << key;
    EXPECT_EQ(story->name, key);
    for (auto& requirement : story->requirements) EXPECT_TRUE(isKnown(requirement)) << key << " asks for " << requirement.value;
  }
  EXPECT_FALSE(numbers.count(0));
  for (auto& room : RoomUnlockManagerData::Instance->itemDict)
    EXPECT_TRUE(room.Key == room.Value->roomKey && names(room.Value->activeAfterStorytime)) << room.Key;
  for (auto& thing : UnlockableItemManagerData::Instance->itemDict) {
    EXPECT_TRUE(names(thing.Value->activeAfterStorytime) && names(thing.Value->inactiveAfterStorytime)) << thing.Key;
    EXPECT_TRUE(thing.Value->UnlockableItemTemplate()) << thing.Key;
  }
}

TEST_F(StoryContentTest, TheHouseGrowsToItsLastRoomAndIsTheSameTomorrow) {
  auto table = Content::readJson(Content::find("stories", {".json"}, "assets"));
  // Rows without the field stay as they are. The changed table has to be stored before play, or
  // the house would start with the old one.
  for (std::size_t i = 0; i < table.size(); ++i)
    if (table[i].has("isLive")) table.item(i).set("isLive", true);  // makes all stories playable
  Content::put("assets/stories.json", table.dump());
  play("House");
  const auto open = [] {
    // Rooms that are switched off are searched too, and the count then takes those whose own flag
    // and whose object are both on.
    const auto rooms = findAll<RoomData>(Inactive::Include);
    return std::count_if(rooms.begin(), rooms.end(), [](auto& room) { return room->isActive && room->object->isActiveInHierarchy(); });
  };
  EXPECT_EQ(open(), 2);
  std::string progress;
  for (auto& row : StoryTimeManagerData::Instance->storyTimeDict) {
    StoryTimeManager::OnStoryTimeStarted(row.Key);
    StoryTimeManager::Instance->FinishStoryTime(row.Key);
    // One "1" for each story with bars between them, so three stories give "1|1|1".
    progress += progress.empty() ? "1" : "|1";
  }
  EXPECT_EQ(open(), 5);
  SavedData::SetString("Story_Played", progress);
  changeTo("_StartScene");
  changeTo("House");
  EXPECT_EQ(open(), 5);
  EXPECT_TRUE(findObject("SnowGlobe"));
  EXPECT_FALSE(findObject("FlowerPot"));
}
