#pragma once

#include <string>

namespace nibbets {

// A number for the small round badge beside a picture, which has room for three characters.
inline std::string ShownCount(int amount) {
  constexpr int kMost = 99;
  return amount > kMost ? std::to_string(kMost) + "+" : std::to_string(amount);
}

}  // namespace nibbets
