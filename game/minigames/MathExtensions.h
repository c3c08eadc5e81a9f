#pragma once

namespace nibbets {

struct MathExtensions {
  // Maps `x` linearly from the range x1…x2 onto y1…y2, without clamping.
  static float Remap(float x, float x1, float x2, float y1, float y2) { return y1 + (x - x1) * (y2 - y1) / (x2 - x1); }
};

}  // namespace nibbets
