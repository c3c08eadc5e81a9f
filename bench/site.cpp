// How long a frame of the building site takes with so many blocks in a heap: the column never runs out, and children try.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "engine/core/Engine.h"
#include "engine/core/Log.h"
#include "engine/data/Content.h"
#include "engine/platform/Folders.h"
#include "engine/platform/ProjectFolder.h"
#include "engine/platform/Settings.h"
#include "framework/SavedData.h"
#include "game/Game.h"
#include "game/minigames/constructor/GameManager.h"
#include "game/minigames/constructor/LevelMapManager.h"

using namespace nibbets;

static void heap(benchmark::State& state) {
  Engine engine;
  const std::string folder = std::filesystem::temp_directory_path() / "nibbets-bench-site";
  Log::toErrorStream(false);
  std::filesystem::remove_all(folder);
  Folders::moveTo(folder);
  Content::setFolder(projectFolder() + "/content");
  settings().read(projectFolder() + "/content/settings.json");
  const auto run = [&](int frames) {
    while (frames-- > 0) engine.frame(1.0 / 60);
  };
  SavedData::Init();
  startGame("Constructor");
  run(60);
  ConstructorMinigame::LevelMapManager::Instance->levels.front()->onPointerClick({});
  run(120);
  auto& site = *ConstructorMinigame::GameManager::Instance;
  for (int i = 0; i < state.range(0); ++i) {
    const auto block = site.SpawnNewBlock(static_cast<ConstructorMinigame::BlockType>(i % ConstructorMinigame::kBlockTypes), false);
    block->transform->setPosition({-7 + 3 * (i % 5), 2 + 1.5f * static_cast<float>(i / 5), 0});
  }
  run(600);
  for (auto _ : state) engine.frame(1.0 / 60);
  std::filesystem::remove_all(folder);
}
BENCHMARK(heap)->Arg(0)->Arg(100)->Arg(200)->Unit(benchmark::kMicrosecond)->Iterations(300);

BENCHMARK_MAIN();
