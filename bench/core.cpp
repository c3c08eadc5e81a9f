// Measures how the cost of the frame loop grows with the number of active objects, without drawing.
#include <benchmark/benchmark.h>

#include "engine/core/Engine.h"
#include "engine/core/Event.h"
#include "engine/core/Log.h"
#include "engine/scene/SceneObject.h"

using namespace engine;

struct Counter : Component {
  int frames = 0;
  void onFrame() override { ++frames; }
  void hear(int) { ++frames; }
  // Each wait lasts 1000 seconds, which is a million frames of 0.001 seconds, so what gets
  // measured is the cost of routines that sleep.
  Routine waits() {
    for (;;) co_await seconds(1000);
  }
};

static void frameHooks(benchmark::State& state) {
  Engine engine;
  for (int i = 0; i < state.range(0); ++i) SceneObject::create("object")->add<Counter>();
  // Runs one frame before the timing starts, so that what new components need only once does not
  // count.
  engine.frame(0.001);
  for (auto _ : state) engine.frame(0.001);
}
// Runs with 100, 1000 and 10000 objects; a linear cost shows as ten times the time from one to the
// next.
BENCHMARK(frameHooks)->RangeMultiplier(10)->Range(100, 10000)->Unit(benchmark::kMicrosecond);

static void waitingRoutines(benchmark::State& state) {
  Engine engine;
  auto counter = SceneObject::create("object")->add<Counter>();
  for (int i = 0; i < state.range(0); ++i) counter->start(counter->waits());
  engine.frame(0.001);
  for (auto _ : state) engine.frame(0.001);
}
BENCHMARK(waitingRoutines)->RangeMultiplier(10)->Range(100, 10000)->Unit(benchmark::kMicrosecond);

static void eventHandlers(benchmark::State& state) {
  Engine engine;
  Event<int> event;
  auto counter = SceneObject::create("object")->add<Counter>();
  // Adds the same method of one component each time, so the runs differ only in the number of
  // additions. No frame runs in the loop below: raising the event is all that is timed.
  for (int i = 0; i < state.range(0); ++i) event.add(counter.get(), &Counter::hear);
  for (auto _ : state) event.raise(1);
}
BENCHMARK(eventHandlers)->RangeMultiplier(10)->Range(10, 1000)->Unit(benchmark::kMicrosecond);

static void objectsMadeAndDestroyed(benchmark::State& state) {
  Engine engine;
  for (auto _ : state) {
    std::vector<Ref<SceneObject>> made;
    for (int i = 0; i < state.range(0); ++i) {
      made.push_back(SceneObject::create("object"));
      made.back()->add<Counter>();
    }
    engine.frame(0.001);
    for (auto& object : made) destroy(object);
    // Belongs to the timed work, so that whatever destroy leaves for the next frame is counted,
    // and the next round does not inherit it.
    engine.frame(0.001);
  }
}
BENCHMARK(objectsMadeAndDestroyed)->RangeMultiplier(10)->Range(100, 10000)->Unit(benchmark::kMicrosecond);

BENCHMARK_MAIN();
