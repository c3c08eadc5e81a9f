/*
 * Starts a rattle when the leaf begins to crumble and stops it when the creature jumps off.
 * Jumping off only halts the break: the stage and the timer stay, so the next landing goes on from
 * there.
 */
#include "game/minigames/jumper/CollapsingPlatform.h"

#include "game/backbone/sounds/SoundManager.h"
#include "game/minigames/jumper/GameManager.h"

namespace nibbets::JumperV3 {

void CollapsingPlatform::BeginToBreak() {
  BreakingPlatform::BeginToBreak();
  // The old sound must stop before `rattle` is overwritten, since nothing here could reach it
  // afterwards.
  StopRattling();
  rattle = SoundManager::Play(transform, &leafRattleSound);
}

void CollapsingPlatform::OnJumpOffPlatform() {
  BreakingPlatform::OnJumpOffPlatform();
  startBreak = false;
  StopRattling();
}

void CollapsingPlatform::StopRattling() {
  if (rattle) rattle->Stop();
  rattle = {};
}

void CollapsingPlatform::Collapse() {
  startBreak = false;
  SoundManager::Play(transform, &leafBreakSound);
  TriggerAnimation(PlatformAction::Break);
  if (!IsPlayerHere()) return;
  tile->canBeInteracted = false;
  GameManager::Instance->player->PlayLeafBreakParticle();
  DropPlayer();
  object->setActive(false);
}

void CollapsingPlatform::describe(Type<CollapsingPlatform>& type) {
  type.base<BreakingPlatform>()
      .field("leafRattleSound", &CollapsingPlatform::leafRattleSound)
      .field("leafBreakSound", &CollapsingPlatform::leafBreakSound);
}

}  // namespace nibbets::JumperV3
