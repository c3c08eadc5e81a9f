#pragma once

#include "game/story/PreloadableStoryTime.h"

namespace nibbets {

// The stories that the player may open soon, so that no one has to wait for them. They are loaded one after the other;
// one that is being opened need not queue.
class PreloadableStoryTimeContainer : public std::enable_shared_from_this<PreloadableStoryTimeContainer> {
 public:
  using Entry = std::shared_ptr<PreloadableStoryTime>;

  PreloadableStoryTimeContainer();
  std::vector<std::pair<std::string, Entry>> Prefabs;  // in the order in which they came
  Event<std::string> OnLoad;                           // with the story's key, also when it was taken out meanwhile
  bool IsLoading = false;

  Entry Get(const std::string& stKey) const;
  void Add(const std::string& stKey, Entry entry, LoadPriority load);
  // False when the story is not here.
  bool TryQueueLoad(const std::string& stKey, LoadPriority priority);
  void RemoveStoryTime(const std::string& stKey);

 private:
  void StartLoading(const std::string& stKey);
  void LoadNext();
};

}  // namespace nibbets
