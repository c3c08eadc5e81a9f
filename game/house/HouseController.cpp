#include "game/house/HouseController.h"

#include "game/backbone/HouseTouchController.h"
#include "game/backbone/TouchControls.h"
#include "game/furniture/BabyFoodMachine.h"
#include "game/furniture/NurseryBed.h"

namespace nibbets {

void HouseController::describe(Type<HouseController>& type) {
  using H = HouseController;
  type.field("houseTotalConfiner", &H::houseTotalConfiner).field("houseActiveConfiner", &H::houseActiveConfiner);
  type.field("eggTemplate", &H::eggTemplate).field("babyTemplate", &H::babyTemplate).field("kidTemplate", &H::kidTemplate);
  type.field("adultTemplate", &H::adultTemplate).field("rewardStarCurrency", &H::rewardStarCurrency);
  type.field("nurseryBed", &H::nurseryBed).field("babyFoodMachine", &H::babyFoodMachine);
}

void HouseController::onStarted() {
  TouchControls::Instance->SetInterface(std::make_shared<HouseTouchController>());
  TouchControls::Instance->EnableTouches(true);
  TouchControls::Instance->ToggleCameraDrag(true);
}

}  // namespace nibbets
