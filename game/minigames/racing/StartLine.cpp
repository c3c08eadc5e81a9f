/*
 * Walks the creatures along the bridge and reports each arrival to the game manager. Add lists a
 * creature with its target place, but nothing moves until StartRunning sets `started`. From then
 * on onFrame advances the runners and calls Arrive for those that reach their place.
 */
#include "game/minigames/racing/StartLine.h"

#include "game/minigames/racing/EnemyNibbet.h"
#include "game/minigames/racing/GameManager.h"

namespace nibbets::PetsRacing {

// The index picks the place where the walk ends, not where it begins: the creature's position is
// left as it is. An index outside `startingPositions` makes `at` throw.
void StartLine::Add(Ref<Nibbet> nibbet, int startingIndex) {
  nibbet->SetCanJump(false);
  nibbet->startLine = this;
  nibbet->GetAnimationsController()->EnableUpdate(false);
  nibbets.push_back({nibbet, GetPosition(startingIndex)});
}

void StartLine::SetPlayerNibbet(Ref<PlayerNibbet> nibbet, int startingIndex) {
  Add(nibbet, startingIndex);
  vCam->follow = nibbet->transform;
  nibbet->GetAnimationsController()->PlayIdle();
}

void StartLine::SetEnemyNibbet(Ref<EnemyNibbet> nibbet, int startingIndex) {
  Add(nibbet, startingIndex);
  auto& body = *nibbet->GetAnimationsController();
  body.ResetAnims();
  body.SetWalkSpeed(2, 2);
  body.UpdateWalking();
}

// Creatures added after this call need no second one: SetEnemyNibbet starts their walking
// animation itself, and `started` stays true.
void StartLine::StartRunning() {
  started = true;
  for (auto& runner : nibbets) {
    runner.nibbet->GetAnimationsController()->SetWalkSpeed(2, 2);
    runner.nibbet->GetAnimationsController()->UpdateWalking();
  }
}

// Goes through a copy of `nibbets`, since the arrival of the player's creature may add the other creatures to the list.
void StartLine::onFrame() {
  if (!started || GameManager::Instance->gamePaused) return;
  std::erase_if(nibbets, [this](auto& runner) { return !runner.nibbet || runner.nibbet->startLine != Ref<StartLine>(this); });
  const auto all = nibbets;
  for (auto& [nibbet, place] : all) {
    const auto here = nibbet->transform->position(), to = place->position();
    const float x = here.x + Time::delta() * Nibbet::kSpeedOnLand;
    // The clamp stops a long frame from overshooting: with x at 5.3 and the place at 5, the
    // creature lands on 5, while the unclamped x still counts as arrived.
    nibbet->transform->setPosition({std::min(x, to.x), to.y, here.z});
    if (x >= to.x) Arrive(*nibbet);
  }
}

void StartLine::Arrive(Nibbet& nibbet) {
  auto& game = *GameManager::Instance;
  const bool isPlayer = game.GetPlayerNibbet() == Ref<Nibbet>(&nibbet);
  // Makes the next onFrame drop this runner from the list; otherwise it would arrive again in each
  // later frame.
  nibbet.startLine = nullptr;
  nibbet.GetAnimationsController()->SetWalkSpeed(0, 0);
  if (isPlayer) {
    game.ActivateCam(true);
    ActivateCam(false);
  }
  game.OnNibbetReachBridgeEnd(&nibbet, isPlayer, true);
}

void StartLine::describe(Type<StartLine>& type) {
  type.field("startingPositions", &StartLine::startingPositions).field("vCam", &StartLine::vCam).field("runningSounds", &StartLine::runningSounds);
}

}  // namespace nibbets::PetsRacing
