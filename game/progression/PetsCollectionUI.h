#pragma once

#include "game/backbone/UserInterfaceBase.h"

namespace nibbets {

// Shows all creatures and eggs that the player has, or could have.
class PetsCollectionUI : public UserInterfaceBase {};

}  // namespace nibbets
