#pragma once

#include "game/backbone/skeletons/SpineTracks.h"

namespace nibbets {

// Plays an animation and reports its progress up to its first end; `loop` only decides what is shown after that. An
// animation that the skeleton does not have ends in the next frame.
inline Routine PlayOnce(ISpineAnimationsController& skeleton, std::string name, int track, bool loop, std::function<void()> onComplete,
                        std::function<void(float)> onProgress) {
  const auto entry = skeleton.SetAnimation(name, track, loop);
  const float length = entry ? entry->length() : 0;
  float elapsed = 0;
  do {
    co_await nextFrame();
    elapsed += Time::delta();
    if (onProgress && elapsed < length) onProgress(elapsed / length);
  } while (elapsed < length);
  if (onProgress) onProgress(1);
  if (onComplete) onComplete();
}

// Plays an animation `count` times in a row, at least once.
inline Routine PlayRepeatedly(ISpineAnimationsController& skeleton, std::string name, int track, int count, std::function<void()> onComplete) {
  for (int i = 0; i < std::max(count, 1); ++i) {
    const auto entry = skeleton.SetAnimation(name, track, false);
    co_await seconds(entry ? entry->length() : 0);
  }
  if (onComplete) onComplete();
}

}  // namespace nibbets
