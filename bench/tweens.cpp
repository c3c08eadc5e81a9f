// Measures a frame's running tweens. The aim: 1,000 of them take less than 0.1 ms.
#include <benchmark/benchmark.h>

#include "engine/core/Engine.h"
#include "engine/core/Time.h"
#include "engine/motion/TweenMaker.h"

using namespace engine;

// Starts an equal share of four kinds of tweens (scale, move, turn and a plain value), each
// running there and back, and times Tweens::advance alone. The clock moves once, before the loop,
// so each round works with the same time step of 16 ms.
static void runningTweens(benchmark::State& state) {
  Engine engine;
  for (int i = 0; i < state.range(0); ++i) {
    auto object = SceneObject::create("object");
    switch (i % 4) {
      case 0: tween(object).scaleTo(2, 1).ease(Ease::InOutSine).thereAndBack(); break;
      case 1: tween(object).moveTo({1, 2, 3}, 1).ease(Ease::OutBack).thereAndBack(); break;
      case 2: tween(object).turnTo(90, 1).thereAndBack(); break;
      case 3: tween(object).value(0.0f, 1.0f, 1, [](float now) { benchmark::DoNotOptimize(now); }).thereAndBack(); break;
    }
  }
  Time::beginFrame(0.016);
  for (auto _ : state) Tweens::advance();
}
BENCHMARK(runningTweens)->Arg(1000)->Arg(10000)->Unit(benchmark::kMicrosecond);

BENCHMARK_MAIN();
