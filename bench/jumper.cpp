// How long a frame of a rocket's flight up the tower takes, near its foot and near its top: with nothing drawn, and drawn by
// the software renderer on one core. It has to stay within what a frame of the house takes (see house.cpp), and the tower
// must not fill up with what has been left behind.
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
#include "game/Game.h"
#include "game/creatures/AnimalManager.h"
#include "game/house/HouseController.h"
#include "game/minigames/jumper/GameManager.h"
#include "game/minigames/jumper/JumperUI.h"
#include "game/minigames/jumper/WatchAdItemUI.h"

using namespace nibbets;
using namespace nibbets::JumperV3;
using Jumper = nibbets::JumperV3::GameManager;

namespace {

int objectsBelow(const Transform& place) {
  int count = 1;
  for (auto* child : place.children()) count += objectsBelow(*child);
  return count;
}

// One rocket after the other, whatever opens on the way.
void fly(Engine& engine) {
  auto& screen = *JumperUI::Instance;
  if (screen.watchAdItemUI->isOpen() && !screen.watchAdItemUI->isMoving()) screen.watchAdItemUI->Close();
  if (Jumper::Instance->isGameRunning && Jumper::Instance->player->playerState != PlayerState::FlyingUp) screen.OnPressBooster(0);
  engine.frame(1.0 / 60);
}

void flight(benchmark::State& state) {
  Log::toErrorStream(false);
  const std::string folder = std::filesystem::temp_directory_path() / "nibbets-bench-flight";
  std::filesystem::remove_all(folder);
  {
    Folders::moveTo(folder);
    Engine engine;
    Content::setFolder(projectFolder() + "/content");
    settings().read(projectFolder() + "/content/settings.json");
    SavedData::Init();
    SavedData::SetInt(HouseController::FIRST_TIME_PLAYING_STRING, 0);
    SavedData::SetInt("Unlocked_Animal_cat", AnimalManager::Adult);
    SavedData::SetInt(Jumper::COMPLETED_LEVELS_KEY, 30000);  // the highest tower
    SavedData::SetString(Jumper::BOOSTERS_KEY, "99");
    SavedData::Save();
    startGame("JumperV3");
    for (int i = 0; i < 120; ++i) engine.frame(1.0 / 60);
    const auto& player = *Jumper::Instance->player;
    for (int i = 0; i < 60 * 300 && player.playerHeight < state.range(0); ++i) fly(engine);
    for (auto _ : state) fly(engine);
    int objects = 0;
    for (auto* root : sceneRoots()) objects += objectsBelow(*root);
    state.counters["objects"] = objects;
    state.counters["rows"] = player.playerHeight;
  }
  std::filesystem::remove_all(folder);
}
BENCHMARK(flight)->Arg(20)->Arg(190)->Unit(benchmark::kMicrosecond)->Iterations(200);

void draw(benchmark::State& state) {
  setenv("LP_NUM_THREADS", "0", 1);
  if (!Window::open(Window::Kind::Offscreen)) return state.SkipWithError("there is no way to draw here");
  flight(state);
}
BENCHMARK(draw)->Arg(20)->Arg(150)->Unit(benchmark::kMillisecond)->Iterations(200);

}  // namespace

BENCHMARK_MAIN();
