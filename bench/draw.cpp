// What it costs to show much. The aim: 5,000 sprites from a few pictures below 1 ms to gather, sort and hand over, and
// 100 skeletons of 40 bones with three tracks below 1 ms a frame.
#include <benchmark/benchmark.h>

#include "engine/core/Engine.h"
#include "engine/data/Content.h"
#include "engine/draw/Rendering.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Window.h"
#include "engine/skeleton/AnimationState.h"

using namespace engine;

static void sprites(benchmark::State& state) {
  Engine engine;
  std::vector<std::shared_ptr<Sprite>> pictures;
  for (int i = 0; i < 6; ++i) pictures.push_back(Sprite::make(std::make_shared<Texture>(64, 64, Pixel(255, 255, 255, 255))));
  const auto camera = SceneObject::create("camera")->add<Camera>();
  for (int i = 0; i < state.range(0); ++i) {
    const auto object = SceneObject::create("sprite");
    object->transform->setPosition({i % 17 - 8, i % 9 - 4, i * 7919 % 100});
    object->add<SpriteRenderer>()->sprite = pictures[static_cast<std::size_t>(i) % pictures.size()];
  }
  DrawList list;
  for (auto _ : state) {
    list.clear();
    for (auto* root : sceneRoots())
      if (const auto sprite = root->object->get<SpriteRenderer>()) sprite->draw(list, *camera);
    list.sort();
  }
}
BENCHMARK(sprites)->Arg(5000)->Arg(50000)->Unit(benchmark::kMillisecond);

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
