// How long a frame of a race takes, near its start and near the end of a long course, with nothing drawn. It has to stay
// within what a frame of the house takes, and the course must not fill up with what has been left behind.
#include <benchmark/benchmark.h>

#include <cstdlib>
#include <filesystem>

#include "engine/core/Engine.h"
#include "engine/core/Log.h"
#include "engine/data/Content.h"
#include "engine/draw/Window.h"
#include "engine/platform/Folders.h"
#include "engine/platform/ProjectFolder.h"
#include "engine/platform/Settings.h"
#include "game/Game.h"
#include "game/creatures/AnimalManager.h"
#include "game/house/HouseController.h"
#include "game/minigames/racing/GameManager.h"
#include "game/minigames/racing/LevelGenerator.h"

using namespace nibbets;

namespace {

int objectsBelow(const Transform& place) {
  int count = 1;
  for (auto* child : place.children()) count += objectsBelow(*child);
  return count;
}

void race(benchmark::State& state) {
  Log::toErrorStream(false);
  const std::string folder = std::filesystem::temp_directory_path() / "nibbets-bench-race";
  std::filesystem::remove_all(folder);
  {
    Folders::moveTo(folder);
    Engine engine;
    Content::setFolder(projectFolder() + "/content");
    settings().read(projectFolder() + "/content/settings.json");
    SavedData::Init();
    SavedData::SetInt(HouseController::FIRST_TIME_PLAYING_STRING, 0);
    for (auto* key : {"cat", "dog", "rabbit"}) SavedData::SetInt(std::string("Unlocked_Animal_") + key, AnimalManager::Adult);
    SavedData::SetInt(PetsRacing::GameManager::completedLevelSaveData, 20);  // one of the long courses
    SavedData::Save();
    startGame("PetsRacing");
    for (int i = 0; i < 60 * state.range(0); ++i) engine.frame(1.0 / 60);
    for (auto _ : state) engine.frame(1.0 / 60);
    int objects = 0;
    for (auto* root : sceneRoots()) objects += objectsBelow(*root);
    state.counters["objects"] = objects;
    state.counters["progress"] = PetsRacing::GameManager::Instance->GetPlayerNibbet()->GetProgressionNormalized();
  }
  std::filesystem::remove_all(folder);
}
BENCHMARK(race)->Arg(10)->Arg(40)->Unit(benchmark::kMicrosecond)->Iterations(600);

void draw(benchmark::State& state) {
  setenv("LP_NUM_THREADS", "0", 1);
  if (!Window::open(Window::Kind::Offscreen)) return state.SkipWithError("there is no way to draw here");
  race(state);
}
BENCHMARK(draw)->Arg(10)->Arg(40)->Unit(benchmark::kMillisecond)->Iterations(200);

}  // namespace

BENCHMARK_MAIN();
