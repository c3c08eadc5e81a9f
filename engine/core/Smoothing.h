#pragma once

namespace engine {

// Moves `value` towards `target`, quick at first and soft at the end, without ever passing it; a moving target is
// followed `smoothTime` seconds behind. The caller keeps `velocity` from frame to frame, 0 at the start.
float smoothed(float value, float target, float& velocity, float smoothTime, float frameTime);

}  // namespace engine
