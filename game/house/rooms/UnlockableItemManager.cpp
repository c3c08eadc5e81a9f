/*
 * Keeps the things in the house in step with the finished stories. Once the story manager exists,
 * it spawns the items whose first story is finished and whose last story is not. After that, each
 * story that finishes spawns or removes the items that name it. `spawnedObjects` maps item names
 * to the spawned objects, which prevents doubles and lets an item be removed by name.
 */
#include "game/house/rooms/UnlockableItemManager.h"

#include <algorithm>

#include "framework/Lists.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

void UnlockableItemManager::describe(Type<UnlockableItemManager>& type) {
  type.field("manager", &UnlockableItemManager::manager).field("objectParent", &UnlockableItemManager::objectParent);
}

void UnlockableItemManager::onCreated() {
  // An instance that cannot claim the slot subscribes to nothing and spawns nothing.
  if (!Instance.claim(this)) return;
  if (StoryTimeManager::Instance) return Init();
  StoryTimeManager::OnStoryTimeManagerLoad.add(this, &UnlockableItemManager::StoryTimeManagerLoaded);
}

void UnlockableItemManager::StoryTimeManagerLoaded() {
  StoryTimeManager::OnStoryTimeManagerLoad.remove(this, &UnlockableItemManager::StoryTimeManagerLoaded);
  Init();
}

const std::vector<UnlockableItemManagerData::Row>& UnlockableItemManager::Items() const {
  static const std::vector<UnlockableItemManagerData::Row> none;
  return manager ? manager->itemDict : none;
}

void UnlockableItemManager::Init() {
  StoryTimeManager::OnStoryTimeFinished.add(this, &UnlockableItemManager::SpawnAndRemoveItemsAfterStoryTime);
  const auto& stories = StoryTimeManager::Instance->FinishedStoryTimes;
  const auto finished = [&](const std::string& story) { return Contains(stories, story); };
  for (auto& [name, item, guid] : Items()) {
    const auto& begin = item->activeAfterStorytime.name;
    // For an item that runs from story A to story B, finished stories {A} spawn it, while {} and
    // {A, B} do not.
    if ((begin == StoryTimeManagerData::START || finished(begin)) && !finished(item->inactiveAfterStorytime.name)) SpawnItem(name, item, false);
  }
  OnUnlockableItemManagerLoaded();
}

void UnlockableItemManager::SpawnAndRemoveItemsAfterStoryTime(const std::string& storyTime) {
  for (auto& [name, item, guid] : Items()) {
    const bool ends = item->inactiveAfterStorytime.name == storyTime;
    // An item that begins and ends with the same story is not spawned, only removed.
    if (item->activeAfterStorytime.name == storyTime && !ends) SpawnItem(name, item, false);
    if (ends) DespawnItem(name);
  }
}

Ref<SceneObject> UnlockableItemManager::SpawnItem(const std::string& name, Ref<UnlockableItemAsset> item, bool spawnedDuringStoryTime) {
  const auto known = spawnedObjects.find(name);
  // An entry whose object is gone counts as absent, so the item is spawned again and the entry
  // overwritten.
  if (known != spawnedObjects.end() && known->second) return known->second;

  const auto original = item ? item->UnlockableItemTemplate() : Ref<SceneObject>();
  if (!original) {
    Log::error("UnlockableItemManager - there is no template for " + name);
    return {};
  }
  const auto spawned = instantiate(original, item->pos, glm::quat(glm::radians(item->rot)));
  SetParent(item, spawned);
  // A thing spawned during a story goes to the story manager's list instead of the map, so
  // `DespawnItem` does not find it and a second call makes another one.
  if (spawnedDuringStoryTime) {
    StoryTimeManager::Instance->AddSpawnedObjectToCreateObjectsList(spawned);
  } else {
    spawnedObjects[name] = spawned;
  }
  return spawned;
}

void UnlockableItemManager::SetParent(Ref<UnlockableItemAsset> item, Ref<SceneObject> gm) {
  // For "Hall/Shelf/Left", "Hall" is looked up first and "Shelf/Left" below it. Without a slash,
  // the whole `root` is the name to look up. If either lookup fails, `objectParent` is used.
  const auto slash = item->root.find('/');
  const auto top = item->root.empty() ? Ref<SceneObject>() : findObject(item->root.substr(0, slash));
  Ref<Transform> parent = top ? top->transform : nullptr;
  if (parent && slash != std::string::npos) parent = parent->find(item->root.substr(slash + 1));
  gm->transform->setParent(parent ? parent : objectParent);
}

void UnlockableItemManager::DespawnItem(const std::string& item) {
  const auto spawned = spawnedObjects.find(item);
  if (item.empty() || spawned == spawnedObjects.end()) {
    Log::info("Item " + item + " doesn't exist in list can't despawn!");
    return;
  }
  destroy(spawned->second);
  spawnedObjects.erase(spawned);
  Log::info("Item " + item + " despawned!");
}

void UnlockableItemManager::DespawnItem(Ref<SceneObject> item) {
  const auto spawned = std::find_if(spawnedObjects.begin(), spawnedObjects.end(), [&](auto& entry) { return entry.second == item; });
  // The conditional yields a copy of the key, so the name is still valid for the log after the
  // entry is erased. An unknown object becomes an empty name, which is only logged.
  DespawnItem(spawned == spawnedObjects.end() ? std::string() : spawned->first);
}

}  // namespace nibbets
