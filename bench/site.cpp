// Measures a frame of the building site with a heap of up to 200 blocks, since the column never runs out of blocks, and
// children try that. 200 blocks may take at most 2.5 times as long as 100.
#include "bench/MeasuredGame.h"
#include "game/minigames/constructor/GameManager.h"
#include "game/minigames/constructor/LevelMapManager.h"

using namespace nibbets;

static void heap(benchmark::State& state) {
  MeasuredGame game("Constructor");
  game.run(60);
  ConstructorMinigame::LevelMapManager::Instance->levels.front()->onPointerClick({});
  game.run(120);
  auto& site = *ConstructorMinigame::GameManager::Instance;
  for (int i = 0; i < state.range(0); ++i) {
    const auto block = site.SpawnNewBlock(static_cast<ConstructorMinigame::BlockType>(i % ConstructorMinigame::kBlockTypes), false);
    block->transform->setPosition({-7 + 3 * (i % 5), 2 + 1.5f * static_cast<float>(i / 5), 0});
  }
  game.run(1500);  // 200 blocks fall so deep that they press into each other, and take 20 s to come to rest
  for (auto _ : state) game.frame();
}
BENCHMARK(heap)->Arg(0)->Arg(100)->Arg(200)->Unit(benchmark::kMicrosecond)->Iterations(300);

BENCHMARK_MAIN();
