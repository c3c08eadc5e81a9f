#pragma once

namespace nibbets {

struct MathExtensions {
  // From one range onto another, also outside of them.
  static float Remap(float x, float x1, float x2, float y1, float y2) { return y1 + (x - x1) * (y2 - y1) / (x2 - x1); }
};

}  // namespace nibbets
