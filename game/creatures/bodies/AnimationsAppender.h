#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// Marks a skeleton that gets further animations while the game is being made; it does nothing in the running game.
class AnimationsAppender : public Component {};

}  // namespace nibbets
