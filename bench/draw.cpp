// Measures how long it takes to draw much. The aim: 5,000 sprites from a few pictures take less than 1 ms to gather,
// sort and hand over, and 100 skeletons of 40 bones with three tracks less than 1 ms a frame.
#include <benchmark/benchmark.h>

#include <cstdlib>

#include "engine/core/Engine.h"
#include "engine/data/Content.h"
#include "engine/draw/Gl.h"
#include "engine/draw/Rendering.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Window.h"
#include "engine/input/Screen.h"
#include "engine/skeleton/AnimationState.h"

using namespace engine;

// Makes a wide scene: objects with two children each, at mixed depths.
static Ref<Camera> makeScene(std::int64_t count, int pixels = 64) {
  std::vector<std::shared_ptr<Sprite>> pictures;
  for (int i = 0; i < 6; ++i) pictures.push_back(Sprite::make(std::make_shared<Texture>(pixels, pixels, Pixel(255, 255, 255, 255))));
  const auto camera = SceneObject::create("camera")->add<Camera>();
  camera->transform->setPosition({0, 0, -10});
  Ref<Transform> parent;
  for (int i = 0; i < count; ++i) {
    const auto object = SceneObject::create("sprite", i % 3 ? parent : nullptr);
    if (i % 3 == 0) parent = object->transform;
    object->transform->setPosition({i % 17 - 8, i % 9 - 4, i * 7919 % 100});
    object->add<SpriteRenderer>()->sprite = pictures[static_cast<std::size_t>(i) % pictures.size()];
  }
  return camera;
}

static void gatherAndSort(benchmark::State& state) {
  Engine engine;
  const auto camera = makeScene(state.range(0));
  DrawList list;
  for (auto _ : state) {
    list.clear();
    Rendering::gather(list, *camera);
    list.sort();
  }
}
BENCHMARK(gatherAndSort)->Arg(5000)->Arg(50000)->Unit(benchmark::kMillisecond);

static void lookWhatIsVisible(benchmark::State& state) {
  Engine engine;
  const auto camera = makeScene(state.range(0));
  for (auto _ : state) Rendering::updateVisibility();
}
BENCHMARK(lookWhatIsVisible)->Arg(5000)->Unit(benchmark::kMillisecond);

// Hands the sprites over to the graphics card. On this machine that is a program, too, so it paints only a single
// pixel.
static void handOver(benchmark::State& state) {
  Engine engine;
  Window::open(Window::Kind::Offscreen);
  const auto camera = makeScene(state.range(0));
  camera->target = std::make_shared<RenderTexture>(1, 1);
  for (auto _ : state) Rendering::paintCameras();
  state.counters["calls"] = Rendering::drawCalls();
}
BENCHMARK(handOver)->Arg(5000)->Unit(benchmark::kMillisecond);

// Draws everything at 1280 x 720, by the software renderer on one core, until the last sprite is painted. Most of the
// time is the renderer's own. Run this measurement alone: after another one the renderer uses more cores.
static void showTiny(benchmark::State& state) {
  setenv("LP_NUM_THREADS", "0", 1);
  Engine engine;
  if (!Window::open(Window::Kind::Offscreen)) return state.SkipWithError("there is no way to draw here");
  Screen::setSize(1280, 720);
  makeScene(state.range(0), 8);
  for (auto _ : state) {
    Rendering::paintCameras();
    glFinish();
  }
  state.counters["calls"] = Rendering::drawCalls();
}
BENCHMARK(showTiny)->Arg(0)->Arg(5000)->Unit(benchmark::kMillisecond);

static std::shared_ptr<SkeletonData> rig(int bones) {
  auto data = std::make_shared<SkeletonData>();
  auto animation = std::make_shared<Animation>();
  animation->name = "move";
  animation->length = 1;
  for (int i = 0; i < bones; ++i) {
    data->bones.push_back({"bone " + std::to_string(i), i == 0 ? -1 : (i - 1) / 2});
    Timeline timeline{Channel::Rotation, i, {}};
    for (int key = 0; key <= 4; ++key) timeline.keys.push_back({key * 0.25f, KeyCurve::Smooth, glm::vec4(key * 10)});
    animation->timelines.push_back(timeline);
  }
  data->skins.push_back(std::make_shared<Skin>("default"));
  data->animations["move"] = animation;
  return data;
}

static void skeletons(benchmark::State& state) {
  Engine engine;
  const auto data = rig(40);
  std::vector<std::shared_ptr<Skeleton>> all;
  std::vector<std::unique_ptr<AnimationState>> states;
  for (int i = 0; i < state.range(0); ++i) {
    all.push_back(std::make_shared<Skeleton>(data));
    states.push_back(std::make_unique<AnimationState>(all.back()));
    for (int track = 0; track < 3; ++track) states.back()->set(track, "move", true);
  }
  for (auto _ : state)
    for (std::size_t i = 0; i < all.size(); ++i) {
      states[i]->advance(0.016f);
      all[i]->updateWorld();
    }
}
BENCHMARK(skeletons)->Arg(100)->Arg(1000)->Unit(benchmark::kMillisecond);

BENCHMARK_MAIN();
