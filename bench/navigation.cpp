// Measures how long it takes to find a way through the house, and to update the mesh after an obstacle has changed.
#include <benchmark/benchmark.h>

#include <cmath>

#include "engine/core/Engine.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavMesh.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/navigation/WalkableFloor.h"
#include "engine/scene/SceneObject.h"

using namespace engine;

// Gives the point on the sloping floor above x and z. The factor is the tangent of 20 degrees and
// must match the tilt set in furnish: at z = 3 the height is about 1.09.
static glm::vec3 onHouseFloor(float x, float z) { return {x, z * 0.36397025f, z}; }

// Makes a floor of 240 units, with toys on both sides of the way.
static void furnish() {
  auto floor = SceneObject::create("floor")->add<WalkableFloor>();
  floor->size = {241, 16};
  floor->transform->setEuler({-20, 0, 0});
  for (int i = 0; i < 20; ++i) {
    auto obstacle = SceneObject::create("toy")->add<NavObstacle>();
    obstacle->size = {4, 3, 9};
    // The toys stand 11 units apart, from x = -105 to x = 104, in turn at z = -3 and z = 3. Being
    // 9 deep, each one reaches over the middle line z = 0, so a straight way along it is blocked.
    obstacle->transform->setPosition(onHouseFloor(static_cast<float>(i * 11 - 105), i % 2 ? 3.0f : -3.0f));
  }
}

static void pathAcrossTheHouse(benchmark::State& state) {
  Engine engine;
  furnish();
  for (auto _ : state) {
    // The floor reaches from x = -120.5 to x = 120.5, so both ends lie 2.5 units inside its edges
    // and the path has to pass all twenty toys.
    const auto path = NavMesh::findPath(onHouseFloor(-118, 0), onHouseFloor(118, 0));
    if (path.status != NavPathStatus::Complete) state.SkipWithError("there is no way");
    benchmark::DoNotOptimize(path);
  }
}
BENCHMARK(pathAcrossTheHouse)->Unit(benchmark::kMicrosecond);

static void nearestPlace(benchmark::State& state) {
  Engine engine;
  furnish();
  float x = 0;
  for (auto _ : state) {
    // Moves on by 7 and wraps at 100, as in 91, 98, 5, so that successive queries ask for
    // different places.
    x = std::fmod(x + 7, 100.0f);
    benchmark::DoNotOptimize(NavMesh::sample(onHouseFloor(x, 1), 0.5f));
  }
}
BENCHMARK(nearestPlace)->Unit(benchmark::kMicrosecond);

static void obstacleSwitched(benchmark::State& state) {
  Engine engine;
  furnish();
  auto toy = find<NavObstacle>();
  for (auto _ : state) {
    // Rounds take turns at removing the toy and putting it back, so the result is the mean of
    // both. The version is read after each switch to include an update that waits until the mesh
    // is needed.
    toy->setEnabled(!toy->isEnabled());
    benchmark::DoNotOptimize(NavMesh::version());
  }
}
BENCHMARK(obstacleSwitched)->Unit(benchmark::kMicrosecond);

static void wholeHouseBuilt(benchmark::State& state) {
  Engine engine;
  furnish();
  auto floor = find<WalkableFloor>();
  for (auto _ : state) {
    // Widens the floor a little so that no round builds the same floor as the one before.
    floor->size.x += 0.001f;
    NavMesh::floorsChanged();
    benchmark::DoNotOptimize(NavMesh::version());
  }
}
BENCHMARK(wholeHouseBuilt)->Unit(benchmark::kMicrosecond);

static void twentyWalkers(benchmark::State& state) {
  Engine engine;
  furnish();
  for (int i = 0; i < 20; ++i) {
    auto agent = SceneObject::create("creature")->add<NavAgent>();
    agent->warp(onHouseFloor(static_cast<float>(i * 5 - 60), 0));
    NavPath path;
    // A creature may be put where a toy stands: the first goes to x = -60, and the toy at x = -61
    // covers -63 to -59. Hence the check before a path is asked for.
    if (agent->isOnMesh() && agent->calcPath(onHouseFloor(-118, 0), path)) agent->setPath(path);
  }
  // With such short steps 10,000 frames make only one second, so the walkers stay on their way
  // while they are measured.
  for (auto _ : state) engine.frame(0.0001);
}
BENCHMARK(twentyWalkers)->Unit(benchmark::kMicrosecond);

BENCHMARK_MAIN();
