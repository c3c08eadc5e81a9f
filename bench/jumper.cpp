// Measures a frame of a rocket's flight up the tower, near its foot and near its top: without drawing, and drawn by the
// software renderer on one core. It must not take longer than a frame of the house (see house.cpp), and the number of
// objects must not grow with the height.
#include "bench/MeasuredGame.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/minigames/jumper/GameManager.h"
#include "game/minigames/jumper/JumperUI.h"
#include "game/minigames/jumper/WatchAdItemUI.h"

using namespace nibbets;
using namespace nibbets::JumperV3;
using Jumper = nibbets::JumperV3::GameManager;

namespace {

// Starts one rocket after the other, and closes the windows that open on the way.
void fly(MeasuredGame& game) {
  auto& screen = *JumperUI::Instance;
  if (screen.watchAdItemUI->isOpen() && !screen.watchAdItemUI->isMoving()) screen.watchAdItemUI->Close();
  if (Jumper::Instance->isGameRunning && Jumper::Instance->player->playerState != PlayerState::FlyingUp) screen.OnPressBooster(0);
  game.frame();
}

void flight(benchmark::State& state) {
  MeasuredGame game("JumperV3", [] {
    SavedData::SetInt("Unlocked_Animal_cat", AnimalManager::Adult);
    SavedData::SetInt(Jumper::COMPLETED_LEVELS_KEY, 30000);  // the highest tower
    SavedData::SetString(Jumper::BOOSTERS_KEY, "99");
  });
  game.run(120);
  const auto& player = *Jumper::Instance->player;
  for (int i = 0; i < 60 * 300 && player.playerHeight < state.range(0); ++i) fly(game);
  for (auto _ : state) fly(game);
  state.counters["objects"] = MeasuredGame::countObjects();
  state.counters["rows"] = player.playerHeight;
}
BENCHMARK(flight)->Arg(20)->Arg(190)->Unit(benchmark::kMicrosecond)->Iterations(200);

void draw(benchmark::State& state) {
  if (!MeasuredGame::beginsToDraw(state)) return;
  flight(state);
}
BENCHMARK(draw)->Arg(20)->Arg(150)->Unit(benchmark::kMillisecond)->Iterations(200);

}  // namespace

BENCHMARK_MAIN();
