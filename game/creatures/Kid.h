#pragma once

#include "game/creatures/GrownAnimal.h"

namespace nibbets {

// A creature that is still growing.
class Kid : public GrownAnimal {};

}  // namespace nibbets
