#pragma once

#include <typeindex>

#include "engine/draw/Sprite.h"
#include "game/house/rooms/ConfinerController.h"
#include "game/house/rooms/RoomData.h"
#include "game/house/things/HouseItemManagerData.h"

namespace nibbets {

class DoorLoadMinigame;
class GrownAnimal;
class ItemBase;
class ItemBox;
class ObjectOfInterest;

// Knows the rooms of the house and the things in them, and decides how far the camera may scroll and creatures may walk.
class HouseAreas {
 public:
  static constexpr float CAMERA_CONFINER_BUFFER_X = 2;
  static constexpr float CAMERA_CONFINER_ST_HINT_BUFFER_X = 2.5f;
  static constexpr int BOX_COUNT_AFFECTING_CONFINER = 2;
  static inline Single<HouseAreas> Instance;

  Ref<ActiveAreaConfinerController> activeAreaConfinerController;  // the part of the house that the player can use
  Ref<ConfinerController> totalAreaConfinerController;             // all rooms
  Ref<SceneObject> itemBoxTemplate, paddingTemplate;
  std::vector<std::shared_ptr<Sprite>> itemBoxSprites;  // by BoxType

  std::vector<Ref<RoomData>> rooms;  // also the rooms that are still hidden
  std::vector<Ref<DoorLoadMinigame>> minigameDoors;

  // ---- How far the player may look around
  void RecalculateActiveArea();
  void RecalculateTotalArea();
  void AddVerticalPadding();
  float GetRoomHeigthMiddle() const { return activeAreaConfinerController->Bounds().center().y; }
  bool CheckHouseAreaAccessibility(Ref<GrownAnimal> animal, glm::vec3 target);

  // ---- Rooms and things
  Ref<RoomData> GetRoomDataOfItem(Ref<ItemBase> item) const;
  void EnableRoom(const std::string& roomKey);     // shows the room
  void SetRoomActive(const std::string& roomKey);  // shows the room and lets player and creatures use it
  void RegisterMinigameDoor(Ref<DoorLoadMinigame> door);
  Ref<ItemBase> GetItemAtPos(glm::vec3 pos, std::type_index desiredType) const;
  Ref<ObjectOfInterest> GetClosestObjectOfInterest(glm::vec3 targetPos) const;
  Ref<ItemBox> SpawnItemBox(BoxType variant);

  static void describe(Type<HouseAreas>& type);

 protected:
  HouseAreas() = default;
  virtual ~HouseAreas() = default;
  void CalculateSTBounds(const std::string& storyKey);

 private:
  struct Range;  // from the lowest to the highest x
  Bounds AreaOf(const Range& range, const ConfinerController& area) const;
  void IncludeReachable(Range& range);
  void StopBeforeNextRoom(Range& range);
};

}  // namespace nibbets
