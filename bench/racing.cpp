// Measures a frame of a race, near its start and near the end of a long course, with and without drawing. It must not
// take longer than a frame of the house, and the number of objects must not grow along the course.
#include "bench/MeasuredGame.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/minigames/racing/GameManager.h"
#include "game/minigames/racing/LevelGenerator.h"

using namespace nibbets;

namespace {

void race(benchmark::State& state) {
  MeasuredGame game("PetsRacing", [] {
    for (auto* key : {"cat", "dog", "rabbit"}) SavedData::SetInt(std::string("Unlocked_Animal_") + key, AnimalManager::Adult);
    SavedData::SetInt(PetsRacing::GameManager::completedLevelSaveData, 20);  // one of the long courses
  });
  game.run(static_cast<int>(60 * state.range(0)));
  for (auto _ : state) game.frame();
  state.counters["objects"] = MeasuredGame::countObjects();
  state.counters["progress"] = PetsRacing::GameManager::Instance->GetPlayerNibbet()->GetProgressionNormalized();
}
BENCHMARK(race)->Arg(10)->Arg(40)->Unit(benchmark::kMicrosecond)->Iterations(600);

void draw(benchmark::State& state) {
  if (!MeasuredGame::beginsToDraw(state)) return;
  race(state);
}
BENCHMARK(draw)->Arg(10)->Arg(40)->Unit(benchmark::kMillisecond)->Iterations(200);

}  // namespace

BENCHMARK_MAIN();
