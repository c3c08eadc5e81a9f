#include "game/furniture/FurnitureTypes.h"

#include "game/furniture/BabyFoodMachine.h"
#include "game/furniture/Food.h"
#include "game/furniture/NurseryBed.h"

namespace nibbets {

void registerFurniture() {
  Types::add<Food>("Food");
  Types::add<NurseryBed>("NurseryBed");
  Types::add<BabyFoodMachine>("BabyFoodMachine");
}

}  // namespace nibbets
