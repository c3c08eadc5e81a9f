#include "engine/core/Smoothing.h"

#include <algorithm>
#include <cmath>

namespace engine {

// Computes the exact motion of a critically damped spring over the frame, so that the result does not depend on the
// frame rate.
float smoothed(float value, float target, float& velocity, float smoothTime, float frameTime) {
  if (frameTime <= 0) return value;
  const float rate = 2 / std::max(smoothTime, 1e-4f);
  const float distance = value - target;
  const float push = velocity + rate * distance;
  const float decay = std::exp(-rate * frameTime);
  const float next = (distance + push * frameTime) * decay;
  velocity = (velocity - rate * push * frameTime) * decay;
  if (distance * next < 0) {  // a high `velocity` would carry the value past the target
    velocity = 0;
    return target;
  }
  return target + next;
}

}  // namespace engine
