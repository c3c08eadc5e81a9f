/*
 * Registers the classes of the engine's kits, the framework, the services, the game and the test
 * tools, and then starts the application. Each area has its own function for its classes; this
 * code only fixes their order.
 */
#include "game/Game.h"

#include "engine/app/Application.h"
#include "engine/sdk/Sdks.h"
#include "framework/FrameworkTypes.h"
#include "game/AnalyticsNotices.h"
#include "game/backbone/BackboneTypes.h"
#include "game/creative/CreativeTypes.h"
#include "game/creatures/CreatureTypes.h"
#include "game/furniture/FurnitureTypes.h"
#include "game/house/HouseTypes.h"
#include "game/minigames/MinigameTypes.h"
#include "game/progression/ProgressionTypes.h"
#include "game/story/StoryTypes.h"
#include "services/ads_analytics/AdTypes.h"
#include "tools/qa/ConsoleTypes.h"
#include "tools/qa/cheats/CheatTypes.h"
#include "tools/qa/scenes/SceneTypes.h"

namespace nibbets {

void registerGame() {
  registerBackbone();
  registerHouse();
  registerCreatures();
  registerFurniture();
  registerProgression();
  registerStories();
  registerMinigames();
  registerCreative();
  registerAnalyticsNotices();
}

void startGame(const std::string& scene) {
  engine::registerSdks();
  registerFramework();
  registerAds();
  registerConsole();
  registerGame();
  registerCheats();
  registerTestScenes();
  // This comes last because opening a scene needs the classes named in it to be registered
  // already. An empty scene name is passed on as it is.
  engine::Application::start(engine::GameSettings::read(), scene);
}

}  // namespace nibbets
