#include "game/furniture/FurnitureTypes.h"

#include "game/furniture/BabyFoodMachineClickable.h"
#include "game/furniture/Food.h"
#include "game/furniture/NurseryBed.h"
#include "game/furniture/QPMManager.h"

namespace nibbets {

void registerFurniture() {
  Types::add<Food>("Food");
  Types::add<NurseryBed>("NurseryBed");
  Types::add<QPMManager>("QPMManager");
  Types::add<BabyFoodMachine>("BabyFoodMachine");
  Types::add<BabyFoodMachineClickable>("BabyFoodMachineClickable");
}

}  // namespace nibbets
