#pragma once

#include "game/story/PreloadableStoryTime.h"

namespace nibbets {

// Loads the stories that the player may open soon, so that nobody has to wait for them. They are loaded one after the other,
// except for a story that is just being opened: it is loaded at once.
class PreloadableStoryTimeContainer : public std::enable_shared_from_this<PreloadableStoryTimeContainer> {
 public:
  using Entry = std::shared_ptr<PreloadableStoryTime>;

  PreloadableStoryTimeContainer();
  std::vector<std::pair<std::string, Entry>> Prefabs;  // in the order in which they were added
  Event<std::string> OnLoad;                           // with the story's key, even if the story was removed meanwhile
  bool IsLoading = false;

  Entry Get(const std::string& stKey) const;
  void Add(const std::string& stKey, Entry entry, LoadPriority load);
  // False when the container does not have the story.
  bool TryQueueLoad(const std::string& stKey, LoadPriority priority);
  void RemoveStoryTime(const std::string& stKey);

 private:
  void StartLoading(const std::string& stKey);
  void LoadNext();
};

}  // namespace nibbets
