#pragma once

namespace nibbets::JumperV3 {

enum class PlatformType { Normal = 0, Collapsing = 1, OnOff = 2, CollapsingFast = 3, Finish = 4 };
enum class PlatformItemType { Currency = 0, Booster = 1, AdForBooster = 2, BoosterToken = 3 };

// The state of a leaf, which its cell keeps while the leaf is out of view.
struct PlatformInfo {
  static constexpr int NO_ITEM = -1;

  PlatformType type = PlatformType::Normal;
  int platformBreakState = 0;  // index of the picture that a breaking leaf has reached
  int savedPlatformItem = 0;   // `PlatformItemType` of the item on the leaf, or `NO_ITEM`
};

}  // namespace nibbets::JumperV3
