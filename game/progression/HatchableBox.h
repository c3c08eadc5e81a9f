#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// A box in the house that the player opens with a reward.
class HatchableBox : public Component {};

}  // namespace nibbets
