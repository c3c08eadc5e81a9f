/*
 * Runs a rocket flight from start to end. `Use` checks that the game runs and a booster is left,
 * then asks the player to fly and passes `Expire` along as the callback that ends sound, particles
 * and wobble.
 */
#include "game/minigames/jumper/Jetpack.h"

#include "engine/motion/TweenMaker.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/minigames/jumper/GameManager.h"

namespace nibbets::JumperV3 {
namespace {

// One row below row 0, as the start of a flight when the creature has no current tile.
constexpr glm::ivec2 kGround{0, -Grid::height};
constexpr float kWobbleDegrees = 15, kWobbleSeconds = 1;

}  // namespace

void Jetpack::onCreated() {
  jetpackParticleOnPlayer->stop();
  rocketOnPlayer->setActive(false);
}

void Jetpack::Use() {
  auto& game = *GameManager::Instance;
  auto& player = *game.player;
  if (!game.isGameRunning || game.GetBoosterAmount(Booster::JetPack) < 1) return;
  const auto from = player.currentTile ? player.currentTile->gridPos : kGround;
  // This comes before all effects, so a refused flight costs no booster and shows no rocket.
  if (!player.FlyUp(from, rowsToFly, [this] { Expire(); })) return;
  rocketOnPlayer->setActive(true);
  SoundManager::Play(&rocketStartSound);
  inUse = SoundManager::Play(Ref<Transform>(rocketOnPlayer->transform), &rocketInUseSound, true);
  jetpackParticleOnPlayer->play();
  game.OnUseJetPack();
  game.ChangeBoosterAmount(Booster::JetPack, -1);
  // A cancelled wobble can leave the rocket tilted, so each flight starts upright.
  rocketOnPlayer->transform->setLocalRotation(glm::quat(1, 0, 0, 0));
  wobble = tween(rocketOnPlayer).turnTo(kWobbleDegrees, kWobbleSeconds).thereAndBack();
}

void Jetpack::Expire() {
  if (inUse) inUse->Stop();
  SoundManager::Play(&rocketEndSound);
  jetpackParticleOnPlayer->stop();
  wobble.cancel();
  rocketOnPlayer->setActive(false);
}

void Jetpack::describe(Type<Jetpack>& type) {
  using Self = Jetpack;
  type.field("rocketOnPlayer", &Self::rocketOnPlayer).field("jetpackParticleOnPlayer", &Self::jetpackParticleOnPlayer);
  type.field("rocketStartSound", &Self::rocketStartSound)
      .field("rocketInUseSound", &Self::rocketInUseSound)
      .field("rocketEndSound", &Self::rocketEndSound);
}

}  // namespace nibbets::JumperV3
