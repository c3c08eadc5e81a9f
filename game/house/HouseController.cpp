#include "game/house/HouseController.h"

#include "game/backbone/HouseTouchController.h"
#include "game/backbone/TouchControls.h"

namespace nibbets {

void HouseController::onStarted() {
  TouchControls::Instance->SetInterface(std::make_shared<HouseTouchController>());
  TouchControls::Instance->EnableTouches(true);
  TouchControls::Instance->ToggleCameraDrag(true);
}

}  // namespace nibbets
