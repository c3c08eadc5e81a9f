// Measures a frame's work on many skeletons, each with 40 bones that all have keys, on three tracks. Also counts how
// often a frame allocates memory, which should be never.
#include <benchmark/benchmark.h>

#include <atomic>
#include <cstdlib>
#include <new>

#include "engine/core/Engine.h"
#include "engine/data/Resources.h"
#include "engine/skeleton/SkeletonRenderer.h"

using namespace engine;

// Times Skeletal::advanceAll alone, for 1 to 1000 puppets built from JSON text made in memory. The
// replaced global operator new adds to one counter, and the benchmark reports how far that counter
// moved during the timed loop, divided by its rounds. The counter is atomic, since other threads
// may allocate, too.
static std::atomic<long> allocations = 0;
void* operator new(std::size_t size) {
  ++allocations;
  if (void* memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}
// Memory from the malloc above must go back through free, so delete is replaced along with new.
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

namespace {

// Bones hang in chains of five: b1 hangs from the root, b2 to b5 each from the one before, and b6
// starts the next chain. All 39 get turn keys, b1 to b14 also move keys, and b30 to b39 scale
// keys.
std::string puppet() {
  std::string bones = R"("root": {})", body, arms, face;
  for (int i = 1; i < 40; ++i) {
    const auto name = "b" + std::to_string(i);
    bones += ", \"" + name + "\": {\"parent\": \"" + (i % 5 == 1 ? "root" : "b" + std::to_string(i - 1)) + "\", \"at\": [0.1, 0.2]}";
    body += (body.empty() ? "\"" : ", \"") + name + R"(.turn": "0:0 0.4:20 0.8:-10 1.2:0")";
    if (i < 15) arms += (arms.empty() ? "\"" : ", \"") + name + R"(.move": "0:0,0 0.5:0.1,0.1 1:0,0")";
    if (i >= 30) face += (face.empty() ? "\"" : ", \"") + name + R"(.scale": "0:1 0.3:1.2 0.7:1")";
  }
  return "{\"bones\": {" + bones + "}, \"animations\": {\"body\": {\"keys\": {" + body + "}}, \"arms\": {\"keys\": {" + arms +
         "}}, \"face\": {\"keys\": {" + face + "}}}}";
}

void frame(benchmark::State& state) {
  Engine engine;
  Content::put("skeletons/puppet.skeleton", puppet());
  for (int i = 0; i < state.range(0); ++i) {
    const auto renderer = SceneObject::create("puppet")->add<SkeletonRenderer>();
    renderer->data = Resources::load<SkeletonData>("puppet");
    renderer->initialise();
    int track = 0;
    for (auto* name : {"body", "arms", "face"}) renderer->state()->set(track++, name, true);
  }
  // This frame and the advance after it are not timed, so that memory needed only at the start is
  // not counted.
  engine.frame(0.016);
  Skeletal::advanceAll();
  const long before = allocations;
  for (auto _ : state) Skeletal::advanceAll();
  state.counters["allocations"] = benchmark::Counter(static_cast<double>(allocations - before), benchmark::Counter::kAvgIterations);
}
BENCHMARK(frame)->Arg(1)->Arg(10)->Arg(100)->Arg(1000)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
