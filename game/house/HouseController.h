#pragma once

#include "framework/Prelude.h"
#include "game/backbone/ConfinerController.h"
#include "game/furniture/NurseryBed.h"
#include "game/house/RoomData.h"

namespace nibbets {

// Leads the house: its rooms, its floor and everything that lies on it.
class HouseController : public Component {
 public:
  static constexpr float Y_POS_MULTIPLIER_VALUE = 0.36397022f;  // the floor rises towards the back
  static inline Single<HouseController> Instance;

  Ref<ConfinerController> houseTotalConfiner;             // around all rooms
  Ref<ActiveAreaConfinerController> houseActiveConfiner;  // around those that are open

  std::vector<Ref<RoomData>> rooms;  // also those that are not shown yet
  Ref<NurseryBed> nurseryBed;

  // What kinds of creature the player is dragging.
  bool isNibbetBeingDragged = false;
  bool isKidBeingDragged = false;
  bool isAdultBeingDragged = false;
  bool isAnimalBeingDragged = false;
  bool isBirdBeingDragged = false;

  static float GetFloorYFromZStatic(float zPos) { return zPos * Y_POS_MULTIPLIER_VALUE; }
  float GetFloorYFromZ(float zPos) const { return GetFloorYFromZStatic(zPos); }

  void EnableRoom(const std::string& roomKey);     // it can be seen
  void SetRoomActive(const std::string& roomKey);  // and belongs to the player
  Ref<RoomData> GetRoomDataOfItem(Ref<ItemBase> item) const;

  // The camera asks for these when it sees more or less than before.
  void RecalculateActiveArea() {}
  void RecalculateTotalArea() {}

  void onCreated() override;
  void onStarted() override;
  void onDestroyed() override { Instance.release(this); }
  static void describe(Type<HouseController>& type);
};

}  // namespace nibbets
