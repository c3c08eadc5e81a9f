#pragma once

#include "game/house/rooms/UnlockableItemManagerData.h"

namespace nibbets {

// Puts the things into the house that stories have brought, and takes away what others have ended. Nothing of it is
// saved: what is there follows from the stories that are finished.
class UnlockableItemManager : public Component {
 public:
  static inline Single<UnlockableItemManager> Instance;
  static inline StaticEvent<> OnUnlockableItemManagerLoaded;

  Ref<UnlockableItemManagerData> manager;
  Ref<Transform> objectParent;  // of what hangs on nothing else

  // The one that is there already, if any. What a running story spawns belongs to the story, and goes with it.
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
