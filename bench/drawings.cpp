// The bubble beside an empty frame, with 300 drawings in it: no frame while it opens may cost more than twice a usual one.
#include <benchmark/benchmark.h>

#include <algorithm>
#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <functional>

#include "engine/core/Engine.h"
#include "engine/core/Log.h"
#include "engine/data/Content.h"
#include "engine/draw/Window.h"
#include "engine/platform/Folders.h"
#include "engine/platform/ProjectFolder.h"
#include "engine/platform/Settings.h"
#include "framework/SavedData.h"
#include "game/Game.h"
#include "game/creative/CraftedItemsManager.h"
#include "game/creative/frames/HouseDrawingsController.h"
#include "game/house/HouseController.h"

using namespace nibbets;

namespace {

void openBubble(benchmark::State& state) {
  setenv("LP_NUM_THREADS", "0", 1);
  if (!Window::open(Window::Kind::Offscreen)) return state.SkipWithError("there is no way to draw here");
  const std::string folder = std::filesystem::temp_directory_path() / "nibbets-bench-drawings";
  std::filesystem::remove_all(folder);
  {
    Engine engine;
    Log::toErrorStream(false);
    Folders::moveTo(folder);
    Content::setFolder(projectFolder() + "/content");
    settings().read(projectFolder() + "/content/settings.json");
    SavedData::Init();
    SavedData::SetInt(HouseController::FIRST_TIME_PLAYING_STRING, 0);
    SavedData::SetInt("ST_con", 5);
    SavedData::SetString("Story_Played", "1|1");
    SavedData::Save();
    const auto frame = [&](const std::function<void()>& act = [] {}) {
      const auto start = std::clock();  // of this process: others may be busy
      act();
      engine.frame(1.0 / 60);
      Window::picture().read();  // it is painted by then
      return 1000.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
    };
    startGame("House");
    for (int i = 0; i < 120; ++i) frame();
    auto& items = *CraftedItemsManager::Instance;
    for (int i = 0; i < 300; ++i) items.CreateDefaultDrawing();
    for (auto& item : items.craftedItems) item->SetItemTexture(nullptr);  // as on the next day
    std::vector<double> usual;
    for (int i = 0; i < 120; ++i) usual.push_back(frame());
    std::nth_element(usual.begin(), usual.begin() + 60, usual.end());
    std::vector<double> opening;
    for (auto _ : state) {
      opening.push_back(frame([&] {
        if (opening.empty()) HouseDrawingsController::Instance->OpenDrawingSelectionPopUp(1, {0, 4});
      }));
    }
    state.counters["usual ms"] = usual[60];
    state.counters["longest ms"] = *std::max_element(opening.begin(), opening.end());
    std::sort(opening.begin() + 1, opening.end());
    state.counters["first ms"] = opening.front();
    state.counters["others ms"] = opening[opening.size() / 2];
  }
  std::filesystem::remove_all(folder);
}
BENCHMARK(openBubble)->Unit(benchmark::kMillisecond)->Iterations(120);

}  // namespace

BENCHMARK_MAIN();
