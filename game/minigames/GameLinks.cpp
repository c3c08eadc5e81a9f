/*
 * Keeps one pending link and tries in each frame to carry it out. A link only stores its target
 * through `Follow`; `onFrame` waits until the player is free, goes to the house if need be, and
 * opens the game from there in a later frame.
 */
#include "game/minigames/GameLinks.h"

#include "engine/scene/Scenes.h"
#include "game/backbone/GameManager.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/backbone/windows/UIManager.h"
#include "game/minigames/MinigameManager.h"
#include "game/progression/eggs/HatchingUI.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {
namespace {

bool IsInHouse() { return Scenes::active() == SceneTransitionManager::HOUSE_SCENE_NAME; }

}  // namespace

// A link that arrives while another is waiting replaces it.
void GameLinks::Follow(std::optional<Minigame> where) {
  game = where;
  isWaiting = true;
}

bool GameLinks::IsPlayerBusy() {
  const bool isBetweenGames = IsInHouse() || Scenes::active() == SceneTransitionManager::START_SCENE_NAME;
  // The order matters: in a mini-game's scene the first test already decides, and the managers
  // behind it are not touched.
  return !isBetweenGames || StoryTimeManager::IsPlayingOrStarting() || SceneTransitionManager::Instance->IsTransitionActive() ||
         !TouchControls::Instance->touchesEnabled() || UIManager::Instance->GetActiveWindow() || HatchingUI::IsOpen();
}

void GameLinks::onFrame() {
  if (!isWaiting || IsPlayerBusy()) return;
  // `isWaiting` stays true here, so a refused scene change is tried again in the next frame.
  if (!IsInHouse()) return void(GameManager::Instance->ChangeScene(SceneTransitionManager::HOUSE_SCENE_NAME));
  isWaiting = false;
  // Asks for the saved state and not for `IsOffered`, so the testers' switch opens no locked game
  // through a link.
  if (game && MinigameManager::Instance->GetMinigameState(*game) == MinigameState::Unlocked)
    MinigameManager::Instance->LoadMinigame(*game, "", false);
}

void GameLinks::describe(Type<GameLinks>& type) {
  using G = GameLinks;
  type.attribute("DLController", {{"authority", "house"}});
  type.method("OpenHouse", &G::OpenHouse).attribute("DLRoute");
  type.method("OpenJumper", &G::OpenGame<Minigame::Jumper>).attribute("DLRoute", {{"route", "jumping"}});
  type.method("OpenRace", &G::OpenGame<Minigame::PetsRacing>).attribute("DLRoute", {{"route", "race"}});
  type.method("OpenSite", &G::OpenGame<Minigame::Constructor>).attribute("DLRoute", {{"route", "building"}});
  type.method("OpenGolf", &G::OpenGame<Minigame::Golf>).attribute("DLRoute", {{"route", "golf"}});
  type.method("OpenHats", &G::OpenGame<Minigame::HatDecoration>).attribute("DLRoute", {{"route", "hats"}});
  type.method("OpenDrawing", &G::OpenGame<Minigame::Drawing>).attribute("DLRoute", {{"route", "drawing"}});
}

}  // namespace nibbets
