// How long a frame of golf takes while the ball is on its way through the largest level, without and with its picture. It has
// to stay within what a frame of the house takes (see house.cpp).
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
#include "framework/SavedData.h"
#include "game/Game.h"
#include "game/minigames/golf/GameManager.h"

using namespace nibbets;

namespace {

void roll(benchmark::State& state) {
  Log::toErrorStream(false);
  const std::string folder = std::filesystem::temp_directory_path() / "nibbets-bench-golf";
  std::filesystem::remove_all(folder);
  {
    Folders::moveTo(folder);
    Engine engine;
    Content::setFolder(projectFolder() + "/content");
    settings().read(projectFolder() + "/content/settings.json");
    SavedData::Init();
    SavedData::SetInt(Golf::GameManager::completedLevelSaveData, static_cast<int>(state.range(0)) - 1);
    startGame("Golf");
    for (int i = 0; i < 60 * 60 && !(Golf::GameManager::Instance && Golf::GameManager::Instance->IsBallInPlay()); ++i) engine.frame(1.0 / 60);
    for (auto _ : state) engine.frame(1.0 / 60);
  }
  std::filesystem::remove_all(folder);
}
BENCHMARK(roll)->Arg(0)->Arg(13)->Unit(benchmark::kMicrosecond)->Iterations(600);

void draw(benchmark::State& state) {
  setenv("LP_NUM_THREADS", "0", 1);
  if (!Window::open(Window::Kind::Offscreen)) return state.SkipWithError("there is no way to draw here");
  roll(state);
}
BENCHMARK(draw)->Arg(13)->Unit(benchmark::kMillisecond)->Iterations(200);

}  // namespace

BENCHMARK_MAIN();
