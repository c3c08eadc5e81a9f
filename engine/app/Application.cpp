#include "engine/app/Application.h"

#include "engine/core/Engine.h"
#include "engine/core/Log.h"
#include "engine/data/Content.h"
#include "engine/scene/DataAsset.h"
#include "engine/scene/Scenes.h"

namespace engine {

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
  DataAssets::loadAll();
  Scenes::setList(settings.scenes);
  if (!settings.bootstrap.empty()) Scenes::openBootstrap(settings.bootstrap);
  const auto first = scene.empty() && !settings.scenes.empty() ? settings.scenes.front() : scene;
  if (!first.empty()) Scenes::open(first);
}

}  // namespace engine
