#pragma once

#include "game/house/places/Slot.h"

namespace nibbets {

// The place at which a creature eats one piece of food, and which creatures may eat it.
struct FoodSlot : Slot {
  std::string foodKey;
  bool canEatKid = false;
  bool canEatAdult = false;
  static void describe(Type<FoodSlot>& type) {
    type.base<Slot>().field("foodKey", &FoodSlot::foodKey).field("canEatKid", &FoodSlot::canEatKid).field("canEatAdult", &FoodSlot::canEatAdult);
  }
};

}  // namespace nibbets
