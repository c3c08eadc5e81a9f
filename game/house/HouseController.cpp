#include "game/house/HouseController.h"

#include "game/backbone/HouseTouchController.h"
#include "game/backbone/TouchControls.h"

namespace nibbets {

void HouseController::describe(Type<HouseController>& type) {
  using H = HouseController;
  type.field("houseTotalConfiner", &H::houseTotalConfiner).field("houseActiveConfiner", &H::houseActiveConfiner);
  type.field("nurseryBed", &H::nurseryBed).order(Hook::Created, -90);
}

void HouseController::onCreated() {
  Instance.claim(this, Duplicate::NewestWins);
  rooms = findAll<RoomData>(Inactive::Include);
}

void HouseController::onStarted() {
  TouchControls::Instance->SetInterface(std::make_shared<HouseTouchController>());
  TouchControls::Instance->EnableTouches(true);
  TouchControls::Instance->ToggleCameraDrag(true);
}

}  // namespace nibbets
