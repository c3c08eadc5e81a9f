/*
 * Keeps a list of stories and works through their loading. `Add` starts a story if nothing is
 * loading and otherwise leaves it for later. Each finished load raises `OnLoad`, whose listener
 * from the constructor calls `LoadNext` to pick another. `IsLoading` is the flag that makes
 * low-priority requests wait.
 */
#include "game/story/PreloadableStoryTimeContainer.h"

#include <algorithm>

namespace nibbets {

PreloadableStoryTimeContainer::PreloadableStoryTimeContainer() {
  OnLoad.add([this](const std::string&) { LoadNext(); });
}

PreloadableStoryTimeContainer::Entry PreloadableStoryTimeContainer::Get(const std::string& stKey) const {
  const auto found = std::find_if(Prefabs.begin(), Prefabs.end(), [&](auto& prefab) { return prefab.first == stKey; });
  return found == Prefabs.end() ? nullptr : found->second;
}

void PreloadableStoryTimeContainer::Add(const std::string& stKey, Entry entry, LoadPriority load) {
  if (Get(stKey)) return;
  entry->priority = load;
  Prefabs.emplace_back(stKey, std::move(entry));
  // Asks with low priority whatever `load` is, so a new story does not start beside a running
  // load; `load` still decides its turn in `LoadNext`.
  TryQueueLoad(stKey, LoadPriority::Low);
}

bool PreloadableStoryTimeContainer::TryQueueLoad(const std::string& stKey, LoadPriority priority) {
  const auto entry = Get(stKey);
  if (!entry) return false;
  if (priority == LoadPriority::Low && IsLoading) return true;  // the story waits for its turn in `LoadNext`
  entry->priority = priority;
  if (entry->State() == PreloadableState::NotStarted) StartLoading(stKey);
  return true;
}

void PreloadableStoryTimeContainer::StartLoading(const std::string& stKey) {
  IsLoading = true;
  Get(stKey)->Load([queue = weak_from_this(), stKey](Ref<SceneObject>) {
    if (const auto alive = queue.lock()) alive->OnLoad(stKey);
  });
}

void PreloadableStoryTimeContainer::LoadNext() {
  // Worked out anew, because a high-priority request may have started a second load that is still
  // running.
  IsLoading = std::any_of(Prefabs.begin(), Prefabs.end(), [](auto& prefab) { return prefab.second->State() == PreloadableState::Loading; });
  if (IsLoading) return;
  for (auto priority : {LoadPriority::High, LoadPriority::Low})
    for (auto& [key, entry] : Prefabs)
      if (entry->State() == PreloadableState::NotStarted && entry->priority == priority) return StartLoading(std::string(key));
}

void PreloadableStoryTimeContainer::RemoveStoryTime(const std::string& stKey) {
  std::erase_if(Prefabs, [&](auto& prefab) { return prefab.first == stKey; });
}

}  // namespace nibbets
