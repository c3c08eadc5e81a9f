// Measures the physics. The aims: 1,000 queries in a house of 500 colliders take less than 1 ms, a step with 200 moving
// bodies less than 0.5 ms, and one with 200 boxes that fall onto a heap and lie there awake less than 0.26 ms.
#include <benchmark/benchmark.h>

#include "engine/core/Engine.h"
#include "engine/core/Time.h"
#include "engine/physics/Physics2D.h"
#include "engine/physics/Physics3D.h"
#include "engine/physics/Space2D.h"
#include "engine/physics/Space3D.h"

using namespace engine;

template <class Collider>
static void furnish(int count) {
  for (int i = 0; i < count; ++i) {
    const auto thing = SceneObject::create("thing");
    thing->transform->setPosition({i % 100 * 2, i / 100 * 2, 0});
    thing->add<Collider>();
  }
}

static void thousandPoints2D(benchmark::State& state) {
  Engine engine;
  furnish<BoxCollider2D>(static_cast<int>(state.range(0)));
  for (auto _ : state)
    for (int i = 0; i < 1000; ++i) benchmark::DoNotOptimize(Physics2D::point({i % 200, i % 7}));
}
BENCHMARK(thousandPoints2D)->Arg(500)->Arg(5000)->Unit(benchmark::kMillisecond);

static void thousandRays3D(benchmark::State& state) {
  Engine engine;
  furnish<BoxCollider3D>(static_cast<int>(state.range(0)));
  for (auto _ : state)
    for (int i = 0; i < 1000; ++i) benchmark::DoNotOptimize(Physics3D::ray({i % 200, i % 7, -20}, {0, 0, 1}, 50));
}
BENCHMARK(thousandRays3D)->Arg(500)->Arg(5000)->Unit(benchmark::kMillisecond);

template <class Collider, class Body, class Space>
static void step(benchmark::State& state) {
  Engine engine;
  furnish<Collider>(500);
  int count = 0;
  for (auto& collider : findAll<Collider>()) {
    ++count;
    if (count > state.range(0)) break;
    collider->object->template add<Body>()->velocity.x = 0.1f;
    collider->transform->setPosition(collider->transform->position() + glm::vec3(0, 40, 0));
  }
  for (auto _ : state) {
    Space::current().step(Time::kPhysicsStep);
    Space::current().deliver();
  }
}
BENCHMARK(step<BoxCollider2D, Body2D, Space2D>)->Name("step2D")->Arg(200)->Unit(benchmark::kMillisecond);
BENCHMARK(step<BoxCollider3D, Body3D, Space3D>)->Name("step3D")->Arg(200)->Unit(benchmark::kMillisecond);

// A heap of boxes as on a building site, where each box touches its neighbours all the time.
static void heap2D(benchmark::State& state) {
  Engine engine;
  const auto floor = SceneObject::create("floor")->add<BoxCollider2D>();
  floor->setSize({60, 1});
  for (int i = 0; i < state.range(0); ++i) {
    const auto box = SceneObject::create("box");
    const int row = i / 10;
    box->transform->setPosition({i % 10 * 1.2f + static_cast<float>(row % 3) * 0.3f, 1.5f + static_cast<float>(row) * 1.2f, 0});
    box->add<BoxCollider2D>();
    box->add<Body2D>();
  }
  for (auto _ : state) {
    Space2D::current().step(Time::kPhysicsStep);
    Space2D::current().deliver();
  }
}
BENCHMARK(heap2D)->Arg(200)->Iterations(600)->Repetitions(9)->ReportAggregatesOnly()->Unit(benchmark::kMillisecond);

BENCHMARK_MAIN();
