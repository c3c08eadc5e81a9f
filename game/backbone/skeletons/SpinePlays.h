#pragma once

#include "game/backbone/skeletons/SpineTracks.h"

namespace nibbets {

// Plays an animation and tells how far it is; `loop` only decides what is seen after that. One that the skeleton does not
// know is over at once.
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

// Back to back, at least once.
inline Routine PlayRepeatedly(ISpineAnimationsController& skeleton, std::string name, int track, int count, std::function<void()> onComplete) {
  for (int i = 0; i < std::max(count, 1); ++i) {
    const auto entry = skeleton.SetAnimation(name, track, false);
    co_await seconds(entry ? entry->length() : 0);
  }
  if (onComplete) onComplete();
}

}  // namespace nibbets
