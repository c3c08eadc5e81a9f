// Measures a frame of fast strokes at the drawing table, and one of a house with new patterns in all rooms. Neither may
// take much longer than a frame of the house as it was at first.
#include "bench/MeasuredGame.h"

#include <ctime>

#include "engine/input/Input.h"
#include "game/creative/decorating/DecorationController.h"
#include "game/creative/drawing/DrawingUI.h"

using namespace nibbets;

namespace {

constexpr const char* kNewPatterns =
    "nursery wall|wall hearts;nursery floor|floor meadow;kitchen wall|wall hearts;kitchen floor|floor meadow;living room wall|wall hearts;"
    "living room floor|floor meadow;bathroom wall|wall hearts;bathroom floor|floor meadow;playroom wall|wall hearts;playroom floor|floor meadow";

// Plays a scene and measures its frames in processor time, so that other programs do not matter.
void play(benchmark::State& state, const std::string& scene, const std::string& patterns, bool paints = false) {
  if (!MeasuredGame::beginsToDraw(state)) return;
  MeasuredGame game(scene, [&] { SavedData::SetString(DecorationController::SAVEDATA_KEY, patterns); });
  const auto frame = [&] { game.frame(); };
  for (int i = 0; i < 60; ++i) frame();
  constexpr int kFinger = 1;
  if (const auto table = find<DrawingUI>()) table->ClickPicture(0, 0);
  frame();
  if (paints) Input::fingerDown(kFinger, {400, 400});
  int step = 0;
  for (auto _ : state) {
    const auto start = std::clock();
    ++step;
    if (paints) Input::fingerMove(kFinger, step % 2 ? glm::vec2(800, 200) : glm::vec2(300, 600));
    frame();
    state.SetIterationTime(static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC);
  }
}

void house(benchmark::State& state) { play(state, "House", ""); }
void houseWithNewPatterns(benchmark::State& state) { play(state, "House", kNewPatterns); }
void tableAtRest(benchmark::State& state) { play(state, "Drawing", ""); }
void fastStrokes(benchmark::State& state) { play(state, "Drawing", "", true); }

BENCHMARK(house)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(120);
BENCHMARK(houseWithNewPatterns)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(120);
BENCHMARK(tableAtRest)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(120);
BENCHMARK(fastStrokes)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(120);

}  // namespace

BENCHMARK_MAIN();
