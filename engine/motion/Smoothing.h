#pragma once

#include <algorithm>

namespace engine {

// Moves a value towards its target like a spring that never swings over: quickly at first, then gently. `velocity` is
// kept by the caller from call to call.
inline float smoothDamp(float value, float target, float& velocity, float smoothTime, float seconds) {
  if (seconds <= 0) return value;
  const float omega = 2 / std::max(smoothTime, 0.0001f), x = omega * seconds;
  const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
  const float away = value - target, push = (velocity + omega * away) * seconds;
  velocity = (velocity - omega * push) * decay;
  const float result = target + (away + push) * decay;
  if ((target > value) != (result > target)) return result;
  velocity = 0;
  return target;
}

}  // namespace engine
