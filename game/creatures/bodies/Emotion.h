#pragma once

namespace nibbets {

// What a creature's face shows.
enum class Emotion { Neutral = 0, Positive = 1, Negative = 2, Empty = 3 };

}  // namespace nibbets
