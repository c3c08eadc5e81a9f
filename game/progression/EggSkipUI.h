#pragma once

#include "game/backbone/UserInterfaceBase.h"

namespace nibbets {

// Offers to shorten the time that an egg needs.
class EggSkipUI : public UserInterfaceBase {};

}  // namespace nibbets
