#include <cstdio>
#include <filesystem>

#include "engine/core/Log.h"
#include "engine/data/Content.h"
#include "engine/draw/Window.h"
#include "engine/files/Files.h"
#include "engine/java/DeviceLibraries.h"
#include "engine/platform/ProjectFolder.h"
#include "engine/platform/Settings.h"
#include "engine/sdk/ironsource/SimulatedIronSource.h"
#include "engine/testkit/PlayScript.h"
#include "engine/testkit/TestSeed.h"
#include "framework/SavedData.h"
#include "game/Game.h"
#include "game/house/HouseController.h"
#include "game/house/RoomUnlockManager.h"

using namespace engine;

namespace {

// saved KEY VALUE: what an earlier day of the player has left, before the first scene.
void rememberForPlayer(const PlayScript::Words& words) {
  if (words.size() != 3) throw std::runtime_error("a key and a value are needed");
  nibbets::SavedData::Init();
  nibbets::SavedData::SetString(words[1], words[2]);
  nibbets::SavedData::Save();
}

// room KEY: lets the player into a room of the house, as the story would that opens it.
void openRoom(const PlayScript::Words& words) {
  if (words.size() != 2 || !nibbets::HouseController::Instance) throw std::runtime_error("a room of the house is needed");
  nibbets::HouseController::Instance->EnableRoom(words[1]);
  nibbets::HouseController::Instance->SetRoomActive(words[1]);
  nibbets::RoomUnlockManager::OnRoomUnlock(words[1]);
}

}  // namespace

// play SCRIPT FOLDER: plays the real game as the script says, faster than a player could, and puts its pictures and
// logs into the folder. Fails when the script does not play to its end or the game logs an error.
int main(int count, char** arguments) {
  if (count != 3) {
    std::fprintf(stderr, "usage: play SCRIPT FOLDER\n");
    return 2;
  }
  const std::string script = arguments[1], folder = arguments[2];
  std::filesystem::create_directories(folder);

  int errors = 0;
  SteppedGame game;
  Log::listen([&](const LogRecord& record) {
    if (record.type == LogType::Log || record.type == LogType::Warning) return;
    std::fprintf(stderr, "%s\n", record.line().c_str());
    ++errors;
  });
  Content::setFolder(projectFolder() + "/content");
  settings().read(Files::join(Content::folder(), "settings.json"));
  game.device->bridge = makeDeviceLibraries();
  IronSource::use<SimulatedIronSource>().script = AdScript::Completed;
  try {
    if (!Window::open(Window::Kind::Offscreen)) return 1;
    PlayScript play(game, nibbets::startGame, folder);
    play.orders["saved"] = rememberForPlayer;
    play.orders["room"] = openRoom;
    play.play(Files::readText(script));
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s: %s\n", script.c_str(), error.what());
    ++errors;
  }
  game.endGame();
  if (errors > 0) std::fprintf(stderr, "%s\n", TestSeed::howToRepeat().c_str());
  return errors > 0;
}
