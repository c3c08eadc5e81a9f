#include "game/Game.h"

#include "engine/app/Application.h"
#include "engine/sdk/Sdks.h"
#include "framework/FrameworkTypes.h"
#include "game/backbone/BackboneTypes.h"
#include "game/creatures/CreatureTypes.h"

namespace nibbets {

void startGame(const std::string& scene) {
  engine::registerSdks();
  InstallFramework();
  registerBackbone();
  registerCreatures();
  engine::Application::start(engine::GameSettings::read(), scene);
}

}  // namespace nibbets
