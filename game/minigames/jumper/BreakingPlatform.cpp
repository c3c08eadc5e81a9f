/*
 * Moves a leaf through its pictures while it breaks and leaves the final act to `Collapse` of the
 * derived class. Landing starts the break, `onFrame` turns the elapsed time into a stage, and
 * `ShowStage` also writes that stage to the `PlatformInfo`, so it outlasts the pooled leaf.
 */
#include "game/minigames/jumper/BreakingPlatform.h"

namespace nibbets::JumperV3 {

void BreakingPlatform::ShowStage(int stage) {
  info->platformBreakState = stage;
  spriteRenderer->sprite = collapse[static_cast<std::size_t>(stage)];
}

void BreakingPlatform::SetPlatformInfo(std::shared_ptr<PlatformInfo> platformInfo) {
  info = std::move(platformInfo);
  ShowStage(info->platformBreakState);
  timer = static_cast<float>(StageAt(static_cast<float>(info->platformBreakState)));
  startBreak = false;
}

void BreakingPlatform::OnJumpOnPlatform() {
  BasePlatform::OnJumpOnPlatform();
  if (info->platformBreakState != LastStage()) return BeginToBreak();
  // The base call above has just set this trigger; it is withdrawn because the creature falls
  // through at once.
  ResetAnimationTrigger(PlatformAction::JumpOn);
  DropPlayer();
}

void BreakingPlatform::onFrame() {
  if (!startBreak || timer >= 1 || !IsRunning()) return;
  timer += Time::delta();
  // With five pictures and the linear curve, 0.6 seconds give 0.6 * 4 = 2.4, so stage 2.
  const int stage = std::clamp(StageAt(timer), 0, LastStage());
  ShowStage(stage);
  if (stage == LastStage()) Collapse();
}

void BreakingPlatform::describe(Type<BreakingPlatform>& type) {
  using Self = BreakingPlatform;
  type.base<BasePlatform>()
      .field("collapseTime", &Self::collapseTime)
      .field("spriteRenderer", &Self::spriteRenderer)
      .field("collapse", &Self::collapse);
}

}  // namespace nibbets::JumperV3
