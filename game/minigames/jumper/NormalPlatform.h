#pragma once

#include "game/minigames/jumper/BasePlatform.h"

namespace nibbets::JumperV3 {

// A leaf that never breaks.
class NormalPlatform : public BasePlatform {
 public:
  void SetPlatformInfo(std::shared_ptr<PlatformInfo> platformInfo) override { info = std::move(platformInfo); }
  static void describe(Type<NormalPlatform>& type) { type.base<BasePlatform>(); }
};

// A leaf in the finish row. The level is won when the creature lands on it.
class FinishPlatform : public NormalPlatform {
 public:
  static void describe(Type<FinishPlatform>& type) { type.base<NormalPlatform>(); }
};

}  // namespace nibbets::JumperV3
