#pragma once

#include "game/house/ItemBase.h"

namespace nibbets {

// Fills milk bottles for the babies.
class BabyFoodMachine : public ItemBase {};

}  // namespace nibbets
