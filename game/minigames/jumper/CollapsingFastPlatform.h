#pragma once

#include "game/minigames/jumper/BreakingPlatform.h"

namespace nibbets::JumperV3 {

// A leaf that folds down once the creature has stepped on it, even if the creature has left, and grows back after a while.
class CollapsingFastPlatform : public BreakingPlatform {
 public:
  float respawnTime = 3;
  SoundItem leafDownSound, leafUpSound;

  void SetPlatformInfo(std::shared_ptr<PlatformInfo> platformInfo) override;
  void ResetPlatform();
  static void describe(Type<CollapsingFastPlatform>& type);

 private:
  void Collapse() override;
  void GrowBackLater();
  RoutineHandle growth;
};

}  // namespace nibbets::JumperV3
