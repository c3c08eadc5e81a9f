#pragma once

#include "framework/Prelude.h"
#include "game/minigames/jumper/Grid.h"
#include "game/minigames/jumper/PlatformInfo.h"

namespace nibbets::JumperV3 {

class BasePlatform;
class PlatformItem;

// One cell of the tower. Leaves and the items on them exist only around the view; the cell stays for the whole level and
// keeps their state.
class GridTile : public Mortal {
 public:
  enum class State { Free = 0, Empty = 1, Occupied = 2 };  // `Free` counts like no cell at all

  Event<bool> OnJumpOnPlatform, OnJumpOffPlatform;
  Event<> OnTileInView, OnTileOutOfView;
  Event<Ref<BasePlatform>> OnReleasePlatform;

  const glm::ivec2 gridPos;
  State state = State::Empty;
  bool enabled = true;                         // false while its leaf is taken away, out of view
  bool canBeInteracted = true;                 // false once its leaf has broken for good
  std::shared_ptr<PlatformInfo> platformInfo;  // shared with the leaf; none above the finish
  Ref<PlatformItem> platformItem;

  explicit GridTile(glm::ivec2 gridPos) : gridPos(gridPos) {}

  int Row() const { return Grid::RowOf(gridPos); }
  glm::vec3 GetPlatformPos() const { return Grid::PlatformPos(gridPos); }
  Ref<BasePlatform> platform() const { return platform_; }
  void SetPlatform(Ref<BasePlatform> platform) {
    const auto released = std::exchange(platform_, platform);
    if (released && !platform) OnReleasePlatform(released);
  }

 private:
  Ref<BasePlatform> platform_;
};

}  // namespace nibbets::JumperV3
