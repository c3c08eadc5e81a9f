/*
 * Folds the leaf at the last stage, drops the creature if it is still there, and starts a timer
 * that makes the leaf whole again.
 */
#include "game/minigames/jumper/CollapsingFastPlatform.h"

#include "game/backbone/sounds/SoundManager.h"

namespace nibbets::JumperV3 {

void CollapsingFastPlatform::SetPlatformInfo(std::shared_ptr<PlatformInfo> platformInfo) {
  BreakingPlatform::SetPlatformInfo(std::move(platformInfo));
  // A timer left from the cell this leaf served before would otherwise make it grow back in the
  // new one.
  growth.stop();
  if (info->platformBreakState != LastStage()) return;
  TriggerAnimation(PlatformAction::Break);
  GrowBackLater();
}

void CollapsingFastPlatform::Collapse() {
  startBreak = false;
  TriggerAnimation(PlatformAction::Break);
  SoundManager::Play(transform, &leafDownSound);
  if (IsPlayerHere()) DropPlayer();
  GrowBackLater();
}

void CollapsingFastPlatform::GrowBackLater() {
  growth = after(respawnTime, [this] {
    TriggerAnimation(PlatformAction::Regenerate);
    SoundManager::Play(transform, &leafUpSound);
    ResetPlatform();
  });
}

void CollapsingFastPlatform::ResetPlatform() {
  startBreak = false;
  // `onFrame` ignores a leaf whose timer has reached 1, so without this the regrown leaf could not
  // break again.
  timer = 0;
  ShowStage(0);
}

void CollapsingFastPlatform::describe(Type<CollapsingFastPlatform>& type) {
  type.base<BreakingPlatform>().field("respawnTime", &CollapsingFastPlatform::respawnTime);
  type.field("leafDownSound", &CollapsingFastPlatform::leafDownSound).field("leafUpSound", &CollapsingFastPlatform::leafUpSound);
}

}  // namespace nibbets::JumperV3
