/*
 * Saves a snapshot in the house, changes everything it should cover, loads it and compares the
 * house with the values noted before. The helpers read money, rooms, creatures, drawings and a
 * timer in a form that can be compared directly. The comparison is made twice, right after loading
 * and again after further play and a restart, because leftovers of the later day could still be
 * written back in between.
 */
#include <algorithm>

#include "engine/app/Application.h"
#include "engine/core/Tasks.h"
#include "engine/files/Files.h"
#include "engine/platform/Folders.h"
#include "game/backbone/TimerManager.h"
#include "game/creative/CraftedItemsManager.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/house/HouseAreas.h"
#include "game/house/HouseCreatures.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/house/rooms/RoomUnlockManager.h"
#include "game/house/windows/ShopUI.h"
#include "tests/game/backbone/PlayingTest.h"
#include "tools/qa/GameSnapshotController.h"

using namespace nibbets;

// A tester who loads a snapshot of an earlier day in the real house, and plays on from there.
class RestoredHouseTest : public PlayingTest {
 protected:
  static int rewards() { return CurrencyManager::Instance->GetCurrencyAmount("reward"); }
  static std::vector<std::string> rooms() {
    std::vector<std::string> rooms;
    for (auto& room : HouseAreas::Instance->rooms)
      if (room->isActive) rooms.push_back(room->GetRoomKey());
    return rooms;
  }
  static std::vector<std::string> creatures() {
    std::vector<std::string> creatures;
    // Collects the objects' names rather than the keys, as the name also tells the stage. A
    // creature without an object in the house is left out.
    for (auto& row : AnimalManager::Instance->data->animalDict)
      if (const auto object = HouseCreatures::Instance->GetAnimalObject(row.Key)) creatures.push_back(object->name);
    return creatures;
  }
  static std::vector<std::pair<std::string, std::string>> pictures() {
    std::vector<std::pair<std::string, std::string>> pictures;
    for (auto& path : Files::listFiles(Files::join(Folders::data(), "CraftedItems"))) pictures.emplace_back(Files::nameOf(path), Files::read(path));
    // Sorted by file name, because the order of a folder's listing is not to be relied on. The
    // contents are compared along with the names.
    std::ranges::sort(pictures);
    return pictures;
  }
  // Reads the saved end of the timer, which stays the same while the timer runs, unlike the time
  // left.
  static std::string timer(const std::string& key) {
    return SavedData::GetString(TimerManager::Instance->TimerPrefix + key + TimerManager::TimerSuffixTarget);
  }
  static void startLongTimer(int hours) {
    bool wasCompleted = false;
    TimerManager::Instance->AddTimer("Picnic", std::chrono::hours(hours), TimerAddRule::OverrideTime, wasCompleted)->StartTimer();
  }
  // The first call changes the stage the manager knows, the second puts the creature into the
  // house.
  static void grow(const std::string& key, AnimalManager::AnimalStage stage) {
    AnimalManager::Instance->FakeUnlockAnimal(key, stage);
    HouseCreatures::Instance->SpawnAnimal(key, stage, *HouseCreatures::defaultAnimalSpawnPos);
  }
  // Five minutes in steps of a twentieth of a second, which makes 6000 frames.
  void playOn() { run(300, 1.0 / 20); }
};

TEST_F(RestoredHouseTest, WhatCameLaterIsGoneForGood) {
  play("House");
  run(2);
  grow("dog", AnimalManager::Adult);
  CurrencyManager::Instance->ChangeCurrency("reward", 5, false);
  CraftedItemsManager::Instance->CreateDefaultDrawing();
  startLongTimer(5);
  run(3);
  const auto money = rewards();
  const auto openRooms = rooms(), inHouse = creatures();
  const auto drawn = pictures();
  const auto target = timer("Picnic");
  const auto stars = CurrencyManager::Instance->GetStarsCollected();
  // Without a timer and a drawing at this point, the later comparisons would only find nothing
  // equal to nothing.
  ASSERT_FALSE(target.empty());
  ASSERT_FALSE(drawn.empty());
  GameSnapshotController::CreateSnapshotLocal("before the picnic");

  // From here on the values move away from the snapshot: more money, a bear, all rooms, another
  // drawing and a timer of 50 hours instead of 5.
  CurrencyManager::Instance->ChangeCurrency("reward", 1000, false);
  grow("bear", AnimalManager::Adult);
  for (auto& room : HouseAreas::Instance->rooms) {
    HouseAreas::Instance->EnableRoom(room->GetRoomKey());
    HouseAreas::Instance->SetRoomActive(room->GetRoomKey());
    RoomUnlockManager::OnRoomUnlock(room->GetRoomKey());
  }
  CraftedItemsManager::Instance->CreateDefaultDrawing();
  startLongTimer(50);
  playOn();
  // Proves that the rooms really differ before loading, so that finding them equal afterwards
  // means something.
  ASSERT_NE(rooms(), openRooms);

  GameSnapshotController::Load(*GameSnapshotController::GetLocalSnapshot("before the picnic"));
  // Loading restarts the game, so the intro and the start scene must pass before the house can be
  // entered again.
  ASSERT_TRUE(runUntil([] { return Scenes::active() == "Zelkaro_Intro"; }, 2));
  ASSERT_TRUE(runUntil([] { return Scenes::active() == "_StartScene"; }, 20));
  run(1);
  changeTo("House");
  run(0.5);
  EXPECT_EQ(rewards(), money);
  EXPECT_EQ(CurrencyManager::Instance->GetStarsCollected(), stars);
  EXPECT_EQ(creatures(), inHouse);
  EXPECT_EQ(rooms(), openRooms);
  EXPECT_EQ(pictures(), drawn);
  EXPECT_EQ(timer("Picnic"), target);

  playOn();
  // A restart makes the game read its saved data once more, which would bring up anything of the
  // later day that was saved during play.
  Application::startAnew(0);
  run(0.1);
  ASSERT_TRUE(runUntil([] { return Scenes::active() == "_StartScene"; }, 20));
  run(1);
  changeTo("House");
  run(0.5);
  // Playing may earn a little, so the amount has a range here. The 1000 added after the snapshot
  // would lie far above it.
  EXPECT_LT(rewards(), money + 100);
  EXPECT_GE(rewards(), money);
  EXPECT_EQ(creatures(), inHouse);
  EXPECT_EQ(rooms(), openRooms);
  EXPECT_EQ(pictures(), drawn);
  EXPECT_EQ(timer("Picnic"), target);
}
