/*
 * Runs the magnet booster from its use until enough rows have passed or the game is won. `Use`
 * starts the effects and spends one booster; jumps and flown rows then meet in `AddJumps`, which
 * ends it through `Expire`.
 */
#include "game/minigames/jumper/RewardsMagnet.h"

#include "game/backbone/sounds/SoundManager.h"
#include "game/minigames/jumper/GameManager.h"

namespace nibbets::JumperV3 {

void RewardsMagnet::onCreated() {
  auto& player = *GameManager::Instance->player;
  player.OnJump.add(this, &RewardsMagnet::OnJump);
  player.OnFlownRows.add(this, &RewardsMagnet::AddJumps);
  GameManager::Instance->OnWon.add(this, &RewardsMagnet::SwitchOff);
  player.GetMagnetCollider()->setRadius(magnetEffectiveDistance);
  magnetParticleOnPlayer->setActive(false);
}

void RewardsMagnet::Use() {
  auto& game = *GameManager::Instance;
  // Nothing is spent while a magnet is already active, so a second tap costs no booster.
  if (!game.isGameRunning || game.isMagnetActive || game.GetBoosterAmount(Booster::Magnet) < 1) return;
  SoundManager::Play(&magnetStartSound);
  magnetParticleOnPlayer->setActive(true);
  inUse = SoundManager::Play(Ref<Transform>(magnetParticleOnPlayer->transform), &magnetInUseSound, true);
  game.UseMagnet(true);
  game.ChangeBoosterAmount(Booster::Magnet, -1);
  usedJumps = 0;
}

void RewardsMagnet::AddJumps(int rows) {
  if (!GameManager::Instance->isMagnetActive || !GameManager::Instance->isGameRunning) return;
  usedJumps += rows;
  // A flight can report several rows at once and step over the limit, so the comparison is not for
  // equality.
  if (usedJumps >= activeTime - 1) Expire();
}

void RewardsMagnet::Expire() {
  SwitchOff();
  SoundManager::Play(&magnetEndSound);
  GameManager::Instance->UseMagnet(false);
}

// Also called on a win when no magnet was ever used, so `inUse` may be empty.
void RewardsMagnet::SwitchOff() {
  if (inUse) inUse->Stop();
  magnetParticleOnPlayer->setActive(false);
}

void RewardsMagnet::describe(Type<RewardsMagnet>& type) {
  using Self = RewardsMagnet;
  type.field("magnetParticleOnPlayer", &Self::magnetParticleOnPlayer).field("magnetStartSound", &Self::magnetStartSound);
  type.field("magnetInUseSound", &Self::magnetInUseSound).field("magnetEndSound", &Self::magnetEndSound);
}

}  // namespace nibbets::JumperV3
