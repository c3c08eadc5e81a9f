#pragma once

namespace nibbets {

// The side to which a creature turns or talks.
enum class Direction { Right = 0, Left = 1, Neutral = 2 };

}  // namespace nibbets
