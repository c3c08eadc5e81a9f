#pragma once

#include <benchmark/benchmark.h>

#include <cstdlib>
#include <functional>

#include "engine/core/Engine.h"
#include "engine/core/Log.h"
#include "engine/data/Content.h"
#include "engine/draw/Rendering.h"
#include "engine/draw/Window.h"
#include "engine/platform/Folders.h"
#include "engine/platform/ProjectFolder.h"
#include "engine/platform/Settings.h"
#include "engine/testkit/TemporaryFolder.h"
#include "framework/saving/SavedData.h"
#include "game/Game.h"
#include "game/house/HouseCreatures.h"

namespace nibbets {

// The real game in a folder of its own, for programs that measure it.
class MeasuredGame {
 public:
  // Starts the game of a player whose first egg has hatched. `prepare` may add what else the player has by then, or
  // change settings.
  explicit MeasuredGame(const std::string& scene, const std::function<void()>& prepare = {}) {
    Log::toErrorStream(false);
    Folders::moveTo(folder.path);
    Content::setFolder(projectFolder() + "/content");
    settings().read(projectFolder() + "/content/settings.json");
    SavedData::Init();
    SavedData::SetInt(HouseCreatures::FIRST_TIME_PLAYING_STRING, 0);
    if (prepare) prepare();
    SavedData::Save();
    startGame(scene);
  }
  // Also reads a pixel of the picture, since the renderer would not finish a picture that nobody reads.
  void frame() {
    engine.frame(1.0 / 60);
    if (Window::isOpen()) Window::picture().read(0, 0, 1, 1);
  }
  // Lets the game run without drawing. Only the last frame is drawn, so that all pictures are sent to the graphics
  // card.
  void run(int frames) {
    Rendering::setUnseen(true);
    for (int i = 1; i < frames; ++i) frame();
    Rendering::setUnseen(false);
    frame();
  }

  // Call this before the game is made to measure it with pictures: at 1280 x 720, by the software renderer on one core.
  static bool beginsToDraw(benchmark::State& state) {
    setenv("LP_NUM_THREADS", "0", 1);
    const bool isOpen = Window::open(Window::Kind::Offscreen);
    if (!isOpen) state.SkipWithError("there is no way to draw here");
    return isOpen;
  }

  static int countObjects() {
    int count = 0;
    for (auto* root : sceneRoots()) count += objectsBelow(*root);
    return count;
  }

 private:
  static int objectsBelow(const Transform& place) {
    int count = 1;
    for (auto* child : place.children()) count += objectsBelow(*child);
    return count;
  }

  TemporaryFolder folder;
  Engine engine;
};

}  // namespace nibbets
