#pragma once

#include "game/house/rooms/UnlockableItemManagerData.h"

namespace nibbets {

// Adds things to the house after some stories, and removes them after others. The things are not saved, because they follow
// from the finished stories.
class UnlockableItemManager : public Component {
 public:
  static inline Single<UnlockableItemManager> Instance;
  static inline StaticEvent<> OnUnlockableItemManagerLoaded;

  Ref<UnlockableItemManagerData> manager;
  Ref<Transform> objectParent;  // for things whose asset names no `root`

  // Returns the existing thing if there already is one. A thing that is spawned during a story is removed when the story ends.
  Ref<SceneObject> SpawnItem(const std::string& name, Ref<UnlockableItemAsset> item, bool spawnedDuringStoryTime);
  void DespawnItem(const std::string& item);
  void DespawnItem(Ref<SceneObject> item);

  void onCreated() override;
  static void describe(Type<UnlockableItemManager>& type);

 private:
  void Init();
  void StoryTimeManagerLoaded();
  void SpawnAndRemoveItemsAfterStoryTime(const std::string& storyTime);
  void SetParent(Ref<UnlockableItemAsset> item, Ref<SceneObject> gm);
  const std::vector<UnlockableItemManagerData::Row>& Items() const;

  std::map<std::string, Ref<SceneObject>> spawnedObjects;
};

}  // namespace nibbets
