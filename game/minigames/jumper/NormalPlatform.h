#pragma once

#include "game/minigames/jumper/BasePlatform.h"

namespace nibbets::JumperV3 {

// A leaf that simply holds.
class NormalPlatform : public BasePlatform {
 public:
  void SetPlatformInfo(std::shared_ptr<PlatformInfo> platformInfo) override { info = std::move(platformInfo); }
  static void describe(Type<NormalPlatform>& type) { type.base<BasePlatform>(); }
};

// Those at the top. Whoever lands on one has won.
class FinishPlatform : public NormalPlatform {
 public:
  static void describe(Type<FinishPlatform>& type) { type.base<NormalPlatform>(); }
};

}  // namespace nibbets::JumperV3
