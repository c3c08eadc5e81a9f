#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// Something to eat that lies on the floor of the house.
class Food : public Component {};

}  // namespace nibbets
