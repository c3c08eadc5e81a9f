/*
 * Maps mini-games to their names and registers the types of this folder, then lets each larger
 * mini-game register its own. One name table serves both `NameOf` and the enum registration, so
 * logs, analytics and scene files share the same spelling.
 */
#include "game/minigames/MinigameTypes.h"

#include "game/minigames/FlyingIcons.h"
#include "game/minigames/GameLinks.h"
#include "game/minigames/MinigameManager.h"
#include "game/minigames/MinigamePanelUI.h"
#include "game/minigames/MinigamePopUpUI.h"
#include "game/minigames/PlayersHat.h"
#include "game/minigames/ScriptedAnimation.h"
#include "game/minigames/SpinningWheel.h"
#include "game/minigames/constructor/ConstructorTypes.h"
#include "game/minigames/golf/GolfTypes.h"
#include "game/minigames/jumper/JumperTypes.h"
#include "game/minigames/racing/RacingTypes.h"

namespace nibbets {
namespace {

// `NameOf` looks entries up by position, so the order must follow the numeric values of
// `Minigame`.
const std::vector<std::pair<std::string, Minigame>> kNames{
    {"PetsRacing", Minigame::PetsRacing}, {"Drawing", Minigame::Drawing},        {"HatDecoration", Minigame::HatDecoration}, {"Golf", Minigame::Golf},
    {"Jumper", Minigame::Jumper},         {"Constructor", Minigame::Constructor}};

}  // namespace

// Throws `std::out_of_range` for a value beyond the table.
std::string NameOf(Minigame minigame) { return kNames.at(static_cast<std::size_t>(minigame)).first; }

void registerMinigames() {
  Types::add<MinigameManager>("MinigameManager");
  Types::add<FlyingIcons>("FlyingIcons");
  Types::add<GameLinks>("GameLinks");
  Types::add<SpinningWheel>("SpinningWheel");
  Types::add<SpinningWheelPart>("SpinningWheelPart");
  Types::add<MinigamePanelUI>("MinigamePanelUI");
  Types::add<MinigamePopUpUI>("MinigamePopUpUI");
  Types::add<MinigameUnlockScriptableObject>("MinigameUnlockScriptableObject");
  // Renaming an entry of `kNames` also changes the name under which the enum value is registered
  // here.
  Types::enumeration<Minigame>("Minigame", kNames);
  Types::add<PlayersHat>("PlayersHat");
  Types::add<ScriptedAnimation>("ScriptedAnimation");
  JumperV3::registerJumper();
  PetsRacing::registerRacing();
  ConstructorMinigame::registerConstructor();
  Golf::registerGolf();
}

}  // namespace nibbets
