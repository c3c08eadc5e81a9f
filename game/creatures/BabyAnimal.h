#pragma once

#include "game/creatures/Animal.h"

namespace nibbets {

// A creature that lies in the nursery: an egg or a baby.
class BabyAnimal : public Animal {};

}  // namespace nibbets
