/*
 * Shows and opens rooms as their stories start and finish. Setup needs the list of finished
 * stories, so it waits until the `StoryTimeManager` exists. From then on the start of a story
 * makes its rooms visible, and the end makes them usable and announces them.
 */
#include "game/house/rooms/RoomUnlockManager.h"

#include "framework/Lists.h"
#include "game/house/HouseAreas.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

void RoomUnlockManager::describe(Type<RoomUnlockManager>& type) { type.field("manager", &RoomUnlockManager::manager).order(Hook::Created, -60); }

void RoomUnlockManager::onCreated() {
  if (!Instance.claim(this)) return;
  if (StoryTimeManager::Instance) return Init();
  StoryTimeManager::OnStoryTimeManagerLoad.add(this, &RoomUnlockManager::StoryTimeManagerLoaded);
}

void RoomUnlockManager::StoryTimeManagerLoaded() {
  // Removed so that a later load event cannot run `Init` again, which would register the story
  // handlers twice and reset the count.
  StoryTimeManager::OnStoryTimeManagerLoad.remove(this, &RoomUnlockManager::StoryTimeManagerLoaded);
  Init();
}

const std::vector<RoomUnlockManagerData::Row>& RoomUnlockManager::Rooms() const {
  // Gives callers a valid reference to loop over when no table is set.
  static const std::vector<RoomUnlockManagerData::Row> none;
  return manager ? manager->itemDict : none;
}

void RoomUnlockManager::Init() {
  RoomCount = 0;
  StoryTimeManager::OnStoryTimeStarted.add(this, &RoomUnlockManager::CheckForSceneUnlockDuringStorytime);
  StoryTimeManager::OnStoryTimeFinished.add(this, &RoomUnlockManager::CheckForSceneUnlockAfterStorytime);
  const auto& finished = StoryTimeManager::Instance->FinishedStoryTimes;
  for (auto& [key, room, guid] : Rooms()) {
    const auto& story = room->activeAfterStorytime.name;
    // Rooms marked `START` need no story; others are opened here only if their story is in the
    // finished list.
    if (story != StoryTimeManagerData::START && !Contains(finished, story)) continue;
    EnableRoom(key, room);
    HouseAreas::Instance->SetRoomActive(key);
  }
  // Sent after the loop, so listeners find all the rooms from earlier stories open.
  OnRoomUnlockManagerLoaded();
}

void RoomUnlockManager::EnableRoom(const std::string& key, Ref<RoomUnlockAsset>) {
  HouseAreas::Instance->EnableRoom(key);
  // Counts calls, not different rooms.
  ++RoomCount;
}

void RoomUnlockManager::CheckForSceneUnlockDuringStorytime(const std::string& storyTime) {
  for (auto& [key, room, guid] : Rooms())
    if (room->activeAfterStorytime.name == storyTime) EnableRoom(key, room);
}

void RoomUnlockManager::OpenRoomsOf(const std::string& storyTime) {
  for (auto& [key, room, guid] : Rooms())
    if (room->activeAfterStorytime.name == storyTime) HouseAreas::Instance->SetRoomActive(key);
}

void RoomUnlockManager::CheckForSceneUnlockAfterStorytime(const std::string& storyTime) {
  // All rooms of the story become usable before the first announcement, so a listener never meets
  // a half-opened set.
  OpenRoomsOf(storyTime);
  for (auto& [key, room, guid] : Rooms())
    if (room->activeAfterStorytime.name == storyTime) OnRoomUnlock(key);
}

bool RoomUnlockManager::IsRoomUnlocked(const std::string& roomKey) const {
  const auto room = manager ? manager->GetRoomUnlockData(roomKey) : Ref<RoomUnlockAsset>();
  if (!room) return false;
  const auto& story = room->activeAfterStorytime.name;
  if (story == StoryTimeManagerData::START) return true;
  // A room marked `END` stays locked whatever has been finished.
  return story != StoryTimeManagerData::END && StoryTimeManager::Instance && StoryTimeManager::Instance->IsStoryTimeFinished(story);
}

}  // namespace nibbets
