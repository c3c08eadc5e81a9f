// Measures how the bubble beside an empty picture frame opens, with 300 drawings in it: no frame may take more than
// twice as long as a usual one.
#include "bench/MeasuredGame.h"

#include <algorithm>
#include <ctime>
#include <functional>

#include "game/creative/CraftedItemsManager.h"
#include "game/creative/frames/HouseDrawingsController.h"

using namespace nibbets;

namespace {

// In milliseconds of this thread's own time, so that other programs do not matter.
double now() {
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return 1000.0 * static_cast<double>(time.tv_sec) + 1e-6 * static_cast<double>(time.tv_nsec);
}

void openBubble(benchmark::State& state) {
  if (!MeasuredGame::beginsToDraw(state)) return;
  MeasuredGame game("House", [] {
    SavedData::SetInt("ST_con", 5);
    SavedData::SetString("Story_Played", "1|1");
  });
  const auto frame = [&](const std::function<void()>& act = [] {}) {
    const auto start = now();
    act();
    game.frame();
    return now() - start;
  };
  for (int i = 0; i < 120; ++i) frame();
  auto& items = *CraftedItemsManager::Instance;
  for (int i = 0; i < 300; ++i) items.CreateDefaultDrawing();
  for (auto& item : items.craftedItems) item->SetItemTexture(nullptr);  // as on the next day, when the pictures have to be read from their files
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
BENCHMARK(openBubble)->Unit(benchmark::kMillisecond)->Iterations(120);

}  // namespace

BENCHMARK_MAIN();
