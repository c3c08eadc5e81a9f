#pragma once

#include "game/backbone/UserInterfaceBase.h"

namespace nibbets {

// Lets the player choose a mini-game.
class MinigamePopUpUI : public UserInterfaceBase {};

}  // namespace nibbets
