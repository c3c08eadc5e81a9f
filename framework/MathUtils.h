#pragma once

#include <string>

namespace nibbets {

// Reads numbers that may have been written on a device with another culture.
class MathUtils {
 public:
  static double ParseDouble(const std::string& text, double otherwise = 0);
  static float ParseFloat(const std::string& text, float otherwise = 0);  // "NaN" gives the default
};

}  // namespace nibbets
