// Measures a frame of golf while the ball rolls through the largest level, with and without drawing. It must not take
// longer than a frame of the house (see house.cpp).
#include "bench/MeasuredGame.h"
#include "game/minigames/golf/GameManager.h"

using namespace nibbets;

namespace {

void roll(benchmark::State& state) {
  MeasuredGame game("Golf", [&] { SavedData::SetInt(Golf::GameManager::completedLevelSaveData, static_cast<int>(state.range(0)) - 1); });
  for (int i = 0; i < 60 * 60 && !(Golf::GameManager::Instance && Golf::GameManager::Instance->IsBallInPlay()); ++i) game.frame();
  for (auto _ : state) game.frame();
}
BENCHMARK(roll)->Arg(0)->Arg(13)->Unit(benchmark::kMicrosecond)->Iterations(600);

void draw(benchmark::State& state) {
  if (!MeasuredGame::beginsToDraw(state)) return;
  roll(state);
}
BENCHMARK(draw)->Arg(13)->Unit(benchmark::kMillisecond)->Iterations(200);

}  // namespace

BENCHMARK_MAIN();
