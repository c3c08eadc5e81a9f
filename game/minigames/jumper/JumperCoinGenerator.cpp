/*
 * Counts down the rows for which the coin booster lasts. `Use` spends a booster and sets the
 * count, and the player's jumps and flights lower it through `AddJumps` until `Expire` switches
 * the booster off.
 */
#include "game/minigames/jumper/JumperCoinGenerator.h"

#include "game/backbone/sounds/SoundManager.h"
#include "game/minigames/jumper/GameManager.h"

namespace nibbets::JumperV3 {

void JumperCoinGenerator::onCreated() {
  GameManager::Instance->player->OnJump.add(this, &JumperCoinGenerator::OnJump);
  GameManager::Instance->player->OnFlownRows.add(this, &JumperCoinGenerator::AddJumps);
}

void JumperCoinGenerator::Use() {
  auto& game = *GameManager::Instance;
  if (!game.isGameRunning || game.isCoinGeneratorActive || game.GetBoosterAmount(Booster::CoinsGenerator) < 1) return;
  SoundManager::Play(&StartSound);
  game.UseCoinGenerator(true);
  game.ChangeBoosterAmount(Booster::CoinsGenerator, -1);
  rowsRemaining = ROWS_ACTIVE;
}

void JumperCoinGenerator::AddJumps(int rows) {
  if (!GameManager::Instance->isCoinGeneratorActive || !GameManager::Instance->isGameRunning) return;
  rowsRemaining -= rows;
  // From 10, nine single jumps reach 1 and end the booster. A flight can take off many rows at
  // once, so the count may jump past 1.
  if (rowsRemaining <= 1) Expire();
}

void JumperCoinGenerator::Expire() {
  rowsRemaining = 0;
  GameManager::Instance->UseCoinGenerator(false);
  SoundManager::Play(&EndSound);
}

}  // namespace nibbets::JumperV3
