#pragma once

namespace nibbets::ConstructorMinigame {

// The shapes of the blocks. Level files hold these numbers: never change them.
enum class BlockType {
  Square = 0,
  Rectangle = 1,
  Triangle = 2,
  Arch = 3,
  Trapezoid = 4,
  Trapezoid2 = 5,
  Triangle2 = 6,
  Circle = 7,
  HalfCircle = 8,
  Rectangle2 = 9
};
constexpr int kBlockTypes = 10;

}  // namespace nibbets::ConstructorMinigame
