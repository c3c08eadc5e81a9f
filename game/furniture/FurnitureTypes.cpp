#include "game/furniture/FurnitureTypes.h"

#include "game/furniture/BabyFoodMachine.h"
#include "game/furniture/Bed.h"
#include "game/furniture/Food.h"
#include "game/furniture/NurseryBed.h"

namespace nibbets {

void registerFurniture() {
  Types::enumeration<Bed::ClickAnimationType>("ClickAnimationType", {{"ITEM_BOUNCE", Bed::ClickAnimationType::ITEM_BOUNCE},
                                                                     {"PILLOW_BOUNCES", Bed::ClickAnimationType::PILLOW_BOUNCES}});
  Types::add<Food>("Food");
  Types::add<Bed>("Bed");
  Types::add<NurseryBed>("NurseryBed");
  Types::add<BabyFoodMachine>("BabyFoodMachine");
}

}  // namespace nibbets
