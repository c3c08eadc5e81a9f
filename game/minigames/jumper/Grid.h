#pragma once

#include <glm/glm.hpp>

namespace nibbets::JumperV3 {

// Positions of the tower's cells: columns 5 units wide and rows 3 units high, with even rows half a column further left. So
// each cell has two neighbours above it, half a column to either side, and the creature climbs in a zigzag.
struct Grid {
  static constexpr int gap = 5;
  static constexpr int height = 3;

  static int RowOf(glm::ivec2 pos) { return pos.y / height; }
  static bool IsEvenRow(glm::ivec2 pos) { return RowOf(pos) % 2 == 0; }
  static glm::ivec2 UpLeft(glm::ivec2 pos) { return {IsEvenRow(pos) ? pos.x - gap : pos.x, pos.y + height}; }
  static glm::ivec2 UpRight(glm::ivec2 pos) { return {IsEvenRow(pos) ? pos.x : pos.x + gap, pos.y + height}; }
  static glm::ivec2 DownLeft(glm::ivec2 pos) { return {IsEvenRow(pos) ? pos.x - gap : pos.x, pos.y - height}; }
  static glm::ivec2 DownRight(glm::ivec2 pos) { return {IsEvenRow(pos) ? pos.x : pos.x + gap, pos.y - height}; }
  static glm::vec3 PlatformPos(glm::ivec2 pos) { return {IsEvenRow(pos) ? pos.x - gap / 2.f : static_cast<float>(pos.x), pos.y, 0}; }
};

}  // namespace nibbets::JumperV3
