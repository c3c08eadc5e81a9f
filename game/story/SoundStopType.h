#pragma once

namespace nibbets {

// How a story ends a looping sound. `BPMStop` waits for the next beat.
enum class SoundStopType { Instant = 0, FadeOut = 1, BPMStop = 2 };

}  // namespace nibbets
