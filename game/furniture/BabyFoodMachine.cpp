#include "game/furniture/BabyFoodMachine.h"

#include "game/house/HouseController.h"

namespace nibbets {

void BabyFoodMachine::onCreated() {
  ItemBase::onCreated();
  HouseController::Instance->babyFoodMachine = this;
}

}  // namespace nibbets
