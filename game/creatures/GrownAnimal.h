#pragma once

#include "game/creatures/Animal.h"

namespace nibbets {

// A creature that walks about by itself.
class GrownAnimal : public Animal {};

}  // namespace nibbets
