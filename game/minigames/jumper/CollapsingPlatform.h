#pragma once

#include "game/backbone/sounds/SoundObject.h"
#include "game/minigames/jumper/BreakingPlatform.h"

namespace nibbets::JumperV3 {

// A withered leaf. It crumbles only while the creature stands on it, and never grows back.
class CollapsingPlatform : public BreakingPlatform {
 public:
  SoundItem leafRattleSound, leafBreakSound;

  void OnJumpOffPlatform() override;
  void onDisabled() override { StopRattling(); }
  static void describe(Type<CollapsingPlatform>& type);

 private:
  void BeginToBreak() override;
  void Collapse() override;
  void StopRattling();
  Ref<SoundObject> rattle;
};

}  // namespace nibbets::JumperV3
