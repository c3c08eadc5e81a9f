#pragma once

namespace nibbets {

// How a story ends a sound that goes round and round.
enum class SoundStopType { Instant = 0, FadeOut = 1, BPMStop = 2 };  // the last one waits for the next beat

}  // namespace nibbets
