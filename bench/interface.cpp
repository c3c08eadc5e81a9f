// Measures a frame's work on a large interface: 40 windows with a list of 25 buttons and texts each.
#include "engine/ui/Interface.h"

#include <benchmark/benchmark.h>

#include "engine/core/Engine.h"
#include "engine/draw/DrawList.h"
#include "engine/input/Screen.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

using namespace engine;

namespace {

// Each window makes 51 objects: a list, 25 buttons and a text below each button. With 40 windows
// that is 2040 objects on one canvas.
void fillWindows(Ref<Transform> canvas, int windows) {
  for (int w = 0; w < windows; ++w) {
    const auto list = SceneObject::create("list", canvas)->add<VerticalLayout>();
    list->object->add<ContentFitter>();
    for (int i = 0; i < 25; ++i) {
      const auto button = SceneObject::create("button", list->transform);
      button->add<Image>();
      SceneObject::create("text", button->transform)->add<Label>()->setText("Play");
    }
  }
}

struct Widgets {
  explicit Widgets(int windows) {
    Screen::setSize(1280, 720);
    const auto canvas = SceneObject::create("canvas")->add<Canvas>();
    fillWindows(canvas->transform, windows);
    // Lets the new interface go through a frame before a measurement begins, so that its first
    // setup is not timed.
    engine.frame(0.01);
  }
  // As a member it is constructed before the constructor's body runs, so the engine exists before
  // the first object is created.
  Engine engine;
};

void paint(benchmark::State& state) {
  Widgets widgets(static_cast<int>(state.range(0)));
  DrawList list;
  for (auto _ : state) {
    list.clear();
    Interface::paintOverlays(list);
  }
}

void hit(benchmark::State& state) {
  Widgets widgets(static_cast<int>(state.range(0)));
  // The point is the middle of the 1280 x 720 screen set in Widgets.
  for (auto _ : state) benchmark::DoNotOptimize(Interface::elementsUnder({640, 360}));
}

void layoutAfterAChange(benchmark::State& state) {
  Widgets widgets(static_cast<int>(state.range(0)));
  const auto rect = find<Image>()->object->get<UiRect>();
  float height = 100;
  for (auto _ : state) {
    // Switches between 100 and 101, since 201 - 100 = 101 and 201 - 101 = 100. Each round thus
    // sets a height that differs from the last.
    height = 201 - height;
    rect->setHeight(height);
    // No frame runs in this loop, so the position is read at once to include layout work that
    // waits until somebody asks for a result.
    benchmark::DoNotOptimize(rect->transform->position());
  }
}

}  // namespace

BENCHMARK(paint)->Arg(4)->Arg(40)->Unit(benchmark::kMicrosecond);
BENCHMARK(hit)->Arg(4)->Arg(40)->Unit(benchmark::kMicrosecond);
BENCHMARK(layoutAfterAChange)->Arg(4)->Arg(40)->Unit(benchmark::kMicrosecond);
BENCHMARK_MAIN();
