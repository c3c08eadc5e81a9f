#pragma once

#include "game/backbone/JumperDropEventSO.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/house/HouseAreas.h"
#include "game/house/HouseCollectables.h"
#include "game/house/HouseCreatures.h"
#include "game/house/places/HouseFloor.h"

namespace nibbets {

class PetsCollectionHint;
class PetsCollectionUI;
class SlotHint;

// Sets the house up when its scene starts, and updates its parts when something changes. Code that needs only one part
// includes the header of that base class and uses its `Instance`.
class HouseController : public Component, public HouseFloor, public HouseCreatures, public HouseAreas, public HouseCollectables {
 public:
  static constexpr int ITEM_HINT_INITIAL_SPAWN_COUNT = 3;
  static inline Single<HouseController> Instance;
  static inline StaticEvent<> OnHouseControllerLoad;

  SoundItem backgroundMusic;
  Ref<SceneObject> slotHintTemplate;
  std::shared_ptr<Sprite> defaultDrawing;
  Ref<PetsCollectionHint> petsCollectionHint;
  Ref<PetsCollectionUI> petsCollectionUI;
  Ref<JumperDropEventSO> openedHouseEventSO, purchasedItemEventSO;
  float Y_POS_MULTIPLIER = 0.36397025f;
  glm::vec3 firstAnimalPlace{-48.56f, Y_POS_MULTIPLIER * -0.812f, -2.22f};  // becomes `defaultAnimalSpawnPos`; must lie in a room that is always open

  float GetFloorYFromZ(float zPos) const { return zPos * Y_POS_MULTIPLIER; }
  void CheckForCompletedGame();

  std::vector<Ref<SlotHint>> slotHints;
  Ref<SlotHint> GetItemHint();
  void HideHints(Ref<Transform> targetTransform);

  void onCreated() override;
  void onStarted() override;
  void onFrame() override { ForgetOldFood(); }
  static void describe(Type<HouseController>& type);

 private:
  void PlayStartAnimation();
  void DropStartingCollectables();
  void PreparePetsCollectionHint();
  Ref<SlotHint> SpawnNewHint();

  void OnAnimalStateChanged(const std::string& animalKey, AnimalStage stage);
  void OnStoryTimeFinished(const std::string& name);
  void StoryTimeManager_OnStoryTimeStarted(const std::string& storyKey);
  void StoryTimeManager_OnStoryTimeUnlocked(const std::string& name);
  void OnRoomUnlock(const std::string& roomKey);
  void OnCurrencyUpdated(const std::string& currency, int amount);
  void OnViewChanged();
};

}  // namespace nibbets
