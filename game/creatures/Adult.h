#pragma once

#include "game/creatures/GrownAnimal.h"

namespace nibbets {

// A creature that has grown up.
class Adult : public GrownAnimal {};

}  // namespace nibbets
