// How long a frame of the real house takes: with so many grown creatures in it but nothing drawn, and drawn at 1280 x 720
// by the software renderer on one core. The second has 16.7 ms for sixty pictures a second.
#include <benchmark/benchmark.h>

#include <cstdlib>
#include <filesystem>

#include "engine/core/Engine.h"
#include "engine/core/Log.h"
#include "engine/data/Content.h"
#include "engine/draw/Window.h"
#include "engine/platform/Folders.h"
#include "engine/platform/ProjectFolder.h"
#include "engine/platform/Settings.h"
#include "framework/SavedData.h"
#include "game/Game.h"
#include "game/creatures/AnimalManager.h"
#include "game/creatures/GrownAnimal.h"
#include "game/house/HouseController.h"
#include "game/story/StoryTimeManager.h"
#include "tools/qa/ContentGeneral.h"
#include "tools/qa/DebugConsole.h"
#include "tools/qa/performance/PerformancePopUp.h"

using namespace nibbets;

namespace {

// The house on a usual day, after a while in which everybody has found something to do.
class House {
 public:
  explicit House(int creatures, bool isFull = false) {
    Log::toErrorStream(false);
    std::filesystem::remove_all(folder);
    Folders::moveTo(folder);
    Content::setFolder(projectFolder() + "/content");
    settings().read(projectFolder() + "/content/settings.json");
    SavedData::Init();
    SavedData::SetInt(HouseController::FIRST_TIME_PLAYING_STRING, 0);
    SavedData::Save();
    startGame("House");
    run(30);
    if (isFull) furnish();
    const auto& table = AnimalManager::Instance->data->animalDict;
    for (int i = 0; i < creatures; ++i) {
      const auto& key = table[static_cast<std::size_t>(i) % table.size()].Key;
      if (AnimalManager::Instance->GetAnimalStage(key) != AnimalManager::Adult) AnimalManager::Instance->FakeUnlockAnimal(key, AnimalManager::Adult);
      HouseController::Instance->animalList.erase(key);  // so that each may come several times
      HouseController::Instance->SpawnAdult(key, {isFull ? -50 + i * 9 % 108 : -8 + i % 40, 0, -6 + i % 9});
    }
    run(600);
  }
  ~House() { std::filesystem::remove_all(folder); }
  void frame() { engine.frame(1.0 / 60); }
  void run(int frames) {
    while (frames-- > 0) frame();
  }

 private:
  // All rooms are open and all boxes empty.
  static void furnish() {
    auto& house = *HouseController::Instance;
    for (auto& room : house.rooms) house.SetRoomActive(room->GetRoomKey());
    for (auto& item : findAll<ItemBase>(Inactive::Include)) item->object->setActive(true);
    house.RecalculateActiveArea();
  }

  const std::string folder = std::filesystem::temp_directory_path() / "nibbets-bench";
  Engine engine;
};

void live(benchmark::State& state) {
  House house(static_cast<int>(state.range(0)));
  for (auto _ : state) house.frame();
}
BENCHMARK(live)->Arg(0)->Arg(1)->Arg(12)->Arg(100)->Unit(benchmark::kMicrosecond)->Iterations(600);

void draw(benchmark::State& state) {
  setenv("LP_NUM_THREADS", "0", 1);
  if (!Window::open(Window::Kind::Offscreen)) return state.SkipWithError("there is no way to draw here");
  House house(static_cast<int>(state.range(0)));
  for (auto _ : state) house.frame();
}
BENCHMARK(draw)->Arg(0)->Arg(12)->Unit(benchmark::kMillisecond)->Iterations(200);

void liveInAllRooms(benchmark::State& state) {
  House house(static_cast<int>(state.range(0)), true);
  for (auto _ : state) house.frame();
}
BENCHMARK(liveInAllRooms)->Arg(12)->Unit(benchmark::kMicrosecond)->Iterations(600);

// One room after the other, from the bathroom to the playroom.
void drawRoom(benchmark::State& state) {
  setenv("LP_NUM_THREADS", "0", 1);
  if (!Window::open(Window::Kind::Offscreen)) return state.SkipWithError("there is no way to draw here");
  House house(12, true);
  const auto view = findObject("Standard view")->transform;
  view->setPosition({24 * state.range(0) - 48, view->position().y, view->position().z});
  house.run(120);
  for (auto _ : state) house.frame();
}
BENCHMARK(drawRoom)->DenseRange(0, 4)->Unit(benchmark::kMillisecond)->Iterations(200);

// The first story, which darkens the whole picture. It may cost at most a third more than the house with as many creatures.
void tell(benchmark::State& state) {
  setenv("LP_NUM_THREADS", "0", 1);
  if (!Window::open(Window::Kind::Offscreen)) return state.SkipWithError("there is no way to draw here");
  House house(static_cast<int>(state.range(0)));
  StoryTimeManager::Instance->InitTestStoryTime("1TheMoonLamp");
  house.run(180);
  for (auto _ : state) house.frame();
}
BENCHMARK(tell)->Arg(12)->Unit(benchmark::kMillisecond)->Iterations(200);

// With nothing over the house, with the testers' performance pop-up, and with its graphs.
void measure(benchmark::State& state) {
  setenv("LP_NUM_THREADS", "0", 1);
  if (!Window::open(Window::Kind::Offscreen)) return state.SkipWithError("there is no way to draw here");
  House house(0);
  if (state.range(0) > 0) DebugConsole::Panel()->content_general->EnablePopUp();
  house.frame();
  if (state.range(0) > 1) find<PerformancePopUp>()->expandCollapseButton->onClick();
  for (auto _ : state) house.frame();
}
BENCHMARK(measure)->DenseRange(0, 2)->Unit(benchmark::kMillisecond)->Iterations(300);

}  // namespace

BENCHMARK_MAIN();
