/*
 * Checks how the progress of stories decides which rooms the player has and which things stand in
 * the house. A test fills a room table and a thing table, then enter() builds a hidden object for
 * each room and the two managers, and starts the house. From there the tests start or finish
 * stories and read the outcome as short strings. Rooms have to be in the table before enter(),
 * because their objects are made from its rows, while things can also be handed straight to
 * SpawnItem later.
 */
#include "engine/data/Content.h"
#include "game/house/rooms/RoomUnlockManager.h"
#include "game/house/rooms/UnlockableItemManager.h"
#include "tests/game/story/StoryHouse.h"

using namespace nibbets;

// Rooms that stories open, and things that stories add and remove.
class RoomsTest : public StoryHouse {
 protected:
  RoomsTest() {
    for (auto* key : {"1Ball", "2Bath", "3Sea"}) story(key, {});
    roomTable = asset<RoomUnlockManagerData>("RoomUnlockManagerData", "rooms");
    thingTable = asset<UnlockableItemManagerData>("UnlockableItemManagerData", "things");
  }
  void room(const std::string& key, const std::string& story) {
    auto made = asset<RoomUnlockAsset>("RoomUnlockAsset", key);
    made->roomKey = key;
    made->activeAfterStorytime.name = story;
    roomTable->AddItem(key, made);
  }
  // The thing is there once the story `from` is finished and until `to` is. Its template holds
  // nothing but the name, for example {"name": "pot"}, which is enough to recognise it among the
  // children of the parent.
  Ref<UnlockableItemAsset> thing(const std::string& key, const std::string& from, const std::string& to) {
    auto made = asset<UnlockableItemAsset>("UnlockableItemAsset", key);
    made->templateName = key;
    made->activeAfterStorytime.name = from;
    made->inactiveAfterStorytime.name = to;
    thingTable->AddItem(key, made);
    Content::put("templates/Unlockable Items/" + key + ".json", R"({"name": ")" + key + R"("})");
    return made;
  }
  // Creates the managers before the stories, as the real scenes do.
  void enter() {
    for (auto& row : roomTable->itemDict) {
      const auto object = SceneObject::create(row.Key);
      // A room starts hidden, so one that is seen later was shown by the code under test.
      object->setActive(false);
      object->add<RoomData>()->roomUnlockData = row.Value;
    }
    rooms = add<RoomUnlockManager>([&](RoomUnlockManager& made) { made.manager = roomTable; });
    parent = SceneObject::create("Things");
    things = add<UnlockableItemManager>([&](UnlockableItemManager& made) {
      made.manager = thingTable;
      made.objectParent = parent->transform;
    });
    enterHouse();
  }
  // The first letter of each room's name, followed by "!" when the room belongs to the player and by "+" when it is only shown.
  std::string openness() const {
    std::string text;
    for (auto& room : house->rooms) text += room->GetRoomKey().substr(0, 1) + markOf(*room) + " ";
    return text;
  }
  static std::string markOf(const RoomData& room) {
    // Ownership is asked first, so a room that is both owned and shown gets "!" and not "+".
    if (room.isActive) return "!";
    return room.object->isActiveItself() ? "+" : "";
  }
  std::string thingsThere() {
    frame();  // removed things are gone after this frame
    std::string names;
    for (auto* child : parent->transform->children()) names += child->object->name + " ";
    return names;
  }

  Ref<RoomUnlockManagerData> roomTable;
  Ref<UnlockableItemManagerData> thingTable;
  Ref<RoomUnlockManager> rooms;
  Ref<UnlockableItemManager> things;
  Ref<SceneObject> parent;
};

TEST_F(RoomsTest, AStoryPlaysInTheRoomThatItOpens) {
  SavedData::SetString("Story_Played", "1");
  for (auto& [key, story] : std::vector<std::pair<const char*, const char*>>{
           {"Nursery", "START"}, {"Kitchen", "1Ball"}, {"Bath", "2Bath"}, {"Loft", "2Bath"}, {"Well", "END"}})
    room(key, story);
  // Listens before the house starts, so the empty notes below prove that rooms opened by earlier
  // stories are not announced again.
  RoomUnlockManager::OnRoomUnlock.add([this](const std::string& key) { note(key); });
  enter();
  EXPECT_EQ(openness(), "N! K! B L W ");
  EXPECT_EQ(rooms->RoomCount, 2);
  EXPECT_TRUE(notes.empty());

  // Starting the story shows its two rooms and counts them at once, from 2 to 4. Finishing it
  // makes them the player's and announces them, but must not count them a second time.
  StoryTimeManager::OnStoryTimeStarted("2Bath");
  EXPECT_EQ(openness(), "N! K! B+ L+ W ");
  EXPECT_EQ(rooms->RoomCount, 4);
  manager->FinishStoryTime("2Bath");
  EXPECT_EQ(openness(), "N! K! B! L! W ");
  EXPECT_EQ(notes, (Keys{"Bath", "Loft"}));
  EXPECT_EQ(rooms->RoomCount, 4);

  std::string unlocked;
  // An unknown room is simply not unlocked.
  for (auto* key : {"Nursery", "Kitchen", "Loft", "Well", "Nowhere"}) unlocked += rooms->IsRoomUnlocked(key) ? "1" : "0";
  EXPECT_EQ(unlocked, "11000");  // the loft follows once the story is saved as finished
}

TEST_F(RoomsTest, ASecondManagerLeavesTheFirstAlone) {
  room("Nursery", "START");
  enter();
  // These managers come second and get no table, so Instance has to keep pointing to the first
  // ones.
  add<RoomUnlockManager>();
  add<UnlockableItemManager>();
  frame();
  EXPECT_EQ(RoomUnlockManager::Instance.get(), rooms.get());
  EXPECT_EQ(UnlockableItemManager::Instance.get(), things.get());
  StoryTimeManager::OnStoryTimeStarted("1Ball");
  EXPECT_EQ(rooms->RoomCount, 1);
}

TEST_F(RoomsTest, ThingsComeAndGoWithTheStories) {
  // With the first story done, the pot is there until 2Bath and the lamp stays for good. The cake
  // has already gone with 1Ball, and towel and wave are still to come.
  SavedData::SetString("Story_Played", "1");
  thing("pot", "START", "2Bath");
  thing("cake", "START", "1Ball");
  thing("lamp", "1Ball", "END");
  thing("towel", "2Bath", "3Sea");
  // Appears and disappears with the same story, so it is never seen.
  thing("wave", "3Sea", "3Sea");
  enter();
  EXPECT_EQ(thingsThere(), "pot lamp ");
  manager->FinishStoryTime("2Bath");
  EXPECT_EQ(thingsThere(), "lamp towel ");
  manager->FinishStoryTime("3Sea");
  EXPECT_EQ(thingsThere(), "lamp ");
}

TEST_F(RoomsTest, ThingsHangWhereTheyBelong) {
  // The wall stands away from the origin so that the two ways to place a thing differ: x = 1
  // counted from the wall would be 6 in the world.
  SceneObject::create("Wall")->transform->setPosition({5, 0, 0});
  SceneObject::create("Hook", findObject("Wall")->transform);
  // An empty root, an unknown object and a path whose last part is missing all lead to the common
  // parent. "Wall/Nails" does not stop at the wall.
  const std::pair<std::string, std::string> cases[] = {
      {"", "Things"}, {"Wall", "Wall"}, {"Wall/Hook", "Wall/Hook"}, {"Wall/Nails", "Things"}, {"Floor", "Things"}};
  enter();
  for (auto& [root, expected] : cases) {
    // The roots have different lengths, 0, 4, 9, 10 and 5, which gives each lamp its own key.
    const auto item = thing("lamp" + std::to_string(root.size()), "END", "END");
    item->root = root;
    item->pos = {1, 2, 3};
    item->rot = {0, 0, 90};
    const auto lamp = things->SpawnItem(item->name, item, false);
    EXPECT_EQ(lamp->transform->parent()->object->path(), expected);
    EXPECT_EQ(lamp->transform->position(), glm::vec3(1, 2, 3));
    EXPECT_NEAR(lamp->transform->euler().z, 90, 0.01);
  }
}

TEST_F(RoomsTest, WhatAStorySpawnsIsTheStorysOwn) {
  const auto lamp = thing("lamp", "1Ball", "END");
  enter();
  // The last argument marks the lamp as the story's own. The manager keeps it out of its list, so
  // removing it by key or by object only logs a message.
  const auto inStory = things->SpawnItem("lamp", lamp, true);
  things->DespawnItem("lamp");
  things->DespawnItem(inStory);
  EXPECT_EQ(logged(LogType::Log, "Item lamp doesn't exist in list can't despawn!"), 1);
  EXPECT_EQ(logged(LogType::Log, "Item  doesn't exist in list can't despawn!"), 1);
  manager->FinishStoryTime("1Ball");
  // Finishing the story adds the manager's lamp beside the one of the story, which makes two.
  EXPECT_EQ(parent->transform->childCount(), 2);
  EXPECT_NE(things->SpawnItem("lamp", lamp, false), inStory);

  // Without a template the call reports an error and returns an empty reference.
  lamp->templateName = "Nothing";
  expectError("there is no template for ghost");
  EXPECT_FALSE(things->SpawnItem("ghost", lamp, false));
}
