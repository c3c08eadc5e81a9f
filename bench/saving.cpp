// Measures how long saving the game holds up the frame in which it happens, with 100 and 500 records. The disk must not
// matter: try this while another program writes a lot.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "engine/core/Engine.h"
#include "engine/core/Log.h"
#include "engine/core/Tasks.h"
#include "engine/platform/Folders.h"
#include "framework/saving/SavedData.h"

using namespace nibbets;

static void save(benchmark::State& state) {
  const std::string folder = std::filesystem::temp_directory_path() / "nibbets-bench-saving";
  std::filesystem::remove_all(folder);
  {
    Engine engine;
    Log::toErrorStream(false);
    Folders::moveTo(folder);
    SavedData::Init();
    for (int i = 0; i < state.range(0); ++i) SavedData::SetString("record number " + std::to_string(i), "(1.234, -5.678)|cat;1;2;3;True");
    for (auto _ : state) {
      SavedData::Save();
      state.PauseTiming();
      drainTasks();
      state.ResumeTiming();
    }
  }
  std::filesystem::remove_all(folder);
}
BENCHMARK(save)->Arg(100)->Arg(500)->Unit(benchmark::kMillisecond)->Iterations(200);

BENCHMARK_MAIN();
