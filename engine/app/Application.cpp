/*
 * Reads the game's settings, opens its first scene and handles a new start within the running
 * program. For that, `startAnew` notes a time, the Present hook suspends the engine, and the hook
 * for suspended frames quits it when the time has come. The caller sees this through `startsAnew`.
 */
#include "engine/app/Application.h"

#include <optional>

#include "engine/core/Engine.h"
#include "engine/core/Log.h"
#include "engine/core/Static.h"
#include "engine/core/Tasks.h"
#include "engine/core/Time.h"
#include "engine/data/Content.h"
#include "engine/platform/Folders.h"
#include "engine/platform/TextStore.h"
#include "engine/scene/DataAsset.h"
#include "engine/scene/Scenes.h"

namespace engine {
namespace {

Static<std::optional<double>> nextStart;  // when the next engine may start, in real time; none while no new start is wanted

}  // namespace

GameSettings GameSettings::read() {
  const auto file = Content::find("game.json", {});
  const auto json = file.empty() ? Json() : Content::readJson(file);
  GameSettings settings;
  for (auto& scene : json["scenes"].items()) settings.scenes.push_back(scene.text());
  settings.bootstrap = json["bootstrap"].text();
  if (settings.scenes.empty()) Log::error("content/game.json lists no scenes");
  return settings;
}

void Application::start(const GameSettings& settings, const std::string& scene) {
  Engine::runLoadHooks();
  // Data assets and the scene list are in place before any scene opens, and the bootstrap objects
  // exist before the first scene does.
  DataAssets::loadAll();
  Scenes::setList(settings.scenes);
  if (!settings.bootstrap.empty()) Scenes::openBootstrap(settings.bootstrap);
  if (!scene.empty()) Scenes::open(scene);
  // Asks for the result instead of the name, so an unknown scene name also falls back to the first
  // of the list.
  const bool isOpen = !Scenes::active().empty();
  if (!isOpen && !settings.scenes.empty()) Scenes::open(settings.scenes.front());
}

void Application::startAnew(double seconds) {
  // A second call while one is waiting changes nothing; the first time holds.
  if (*nextStart) return;
  nextStart = Time::real() + seconds;
  // Tasks that are still saving finish before the folder is left, so their files stay with the old
  // game.
  drainTasks();
  Folders::leaveToNextGame();
  reopenPreferences();
}

bool Application::startsAnew() { return *nextStart && Time::real() >= **nextStart; }

void Application::install() {
  Engine::on(Phase::Present, [] {
    if (*nextStart) Engine::suspend();
  });
  Engine::onSuspendedFrame([] {
    if (startsAnew()) Engine::quit();
  });
}

}  // namespace engine
