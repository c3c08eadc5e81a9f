#include <cstdio>
#include <filesystem>

#include "engine/ads/AdScreen.h"
#include "engine/ads/AdView.h"
#include "engine/audio/Audio.h"
#include "engine/core/Log.h"
#include "engine/data/Content.h"
#include "engine/draw/Window.h"
#include "engine/files/Files.h"
#include "engine/input/Screen.h"
#include "engine/java/DeviceLibraries.h"
#include "engine/platform/ProjectFolder.h"
#include "engine/platform/Settings.h"
#include "engine/sdk/ironsource/SimulatedIronSource.h"
#include "engine/skeleton/SkeletonRenderer.h"
#include "engine/testkit/PlayScript.h"
#include "engine/testkit/TestSeed.h"
#include "framework/saving/SavedData.h"
#include "game/Game.h"
#include "game/creative/CraftedItemsManager.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/behaviour/ObjectOfInterest.h"
#include "game/house/HouseController.h"
#include "game/house/places/ItemBase.h"
#include "game/house/rooms/RoomUnlockManager.h"
#include "game/minigames/constructor/ConstructorWinUI.h"
#include "game/minigames/constructor/LevelMapManager.h"
#include "game/minigames/jumper/GameManager.h"
#include "game/minigames/jumper/LevelGenerator.h"
#include "game/minigames/racing/GameManager.h"
#include "game/minigames/racing/LevelGenerator.h"
#include "game/story/StoryTimeManager.h"
#include "tools/play/SiteBuilder.h"
#include "tools/play/SoundsOff.h"
#include "tools/play/Tester.h"

using namespace engine;

namespace {

// saved KEY VALUE: saves a value before the first scene, as if the player had played before.
void rememberForPlayer(const PlayScript::Words& words) {
  if (words.size() != 3) throw std::runtime_error("a key and a value are needed");
  nibbets::SavedData::Init();
  nibbets::SavedData::SetString(words[1], words[2]);
  nibbets::SavedData::Save();
}

// room KEY: opens a room of the house, as the story of that room does.
void openRoom(const PlayScript::Words& words) {
  if (words.size() != 2 || !nibbets::HouseController::Instance) throw std::runtime_error("a room of the house is needed");
  nibbets::HouseController::Instance->EnableRoom(words[1]);
  nibbets::HouseController::Instance->SetRoomActive(words[1]);
  nibbets::RoomUnlockManager::OnRoomUnlock(words[1]);
}

// look X: moves the view to that place of the house.
void lookAt(const PlayScript::Words& words) {
  const auto view = findObject("Standard view");
  if (words.size() != 2 || !view) throw std::runtime_error("a place of the house is needed");
  const auto place = view->transform->position();
  view->transform->setPosition({std::stof(words[1]), place.y, place.z});
}

// put CREATURE X DEPTH: places a creature on the floor of the house.
void putCreature(const PlayScript::Words& words) {
  const auto creature = words.size() == 4 ? findObject(words[1]) : Ref<SceneObject>();
  if (!creature) throw std::runtime_error("a creature and a place on the floor are needed");
  const float depth = std::stof(words[3]);
  creature->transform->setPosition({std::stof(words[2]), nibbets::HouseController::GetFloorYFromZStatic(depth), depth});
}

// send CREATURE THING USE: the creature walks to the thing and begins that use of it.
void sendCreature(const PlayScript::Words& words) {
  const auto creature = words.size() == 4 ? findObject(words[1]) : Ref<SceneObject>();
  const auto animal = creature ? creature->get<nibbets::GrownAnimal>() : Ref<nibbets::GrownAnimal>();
  const auto uses = findAll<nibbets::ObjectOfInterest>();
  const auto use = std::find_if(uses.begin(), uses.end(), [&](auto& one) {
    return words.size() == 4 && one->interestObject->object->name == words[2] && one->InteractionName() == words[3];
  });
  if (!animal || use == uses.end()) throw std::runtime_error("a grown creature, a thing and one of its uses are needed");
  animal->GetInterrupted(true, {});
  (*use)->DeclareIntent(animal);  // reserves the place, which another creature could take while this one walks
  animal->animalAI->SelectAction(*use);
}

// story KEY: starts a story at once, and brings the creatures that the story needs.
void tellStory(const PlayScript::Words& words) {
  const auto& stories = nibbets::StoryTimeManager::Instance;
  if (words.size() != 2 || !stories) throw std::runtime_error("a story and a house are needed");
  stories->InitTestStoryTime(words[1]);
}

// drawings COUNT: gives the player that many more drawings, none of which hangs on a wall.
void giveDrawings(const PlayScript::Words& words) {
  const auto& items = nibbets::CraftedItemsManager::Instance;
  if (words.size() != 2 || !items || !nibbets::HouseController::Instance) throw std::runtime_error("a number and a house are needed");
  for (int i = std::stoi(words[1]); i > 0; --i) items->CreateDefaultDrawing();
}

// How many rows can be climbed from a cell of the tower, counting at most `most`.
int rowsAbove(const nibbets::JumperV3::LevelGenerator& tower, glm::ivec2 cell, int most = 4) {
  const auto tile = tower.GetTile(cell);
  if (most == 0 || !tile || !tile->platform() || !tile->canBeInteracted) return 0;
  using nibbets::JumperV3::Grid;
  return 1 + std::max(rowsAbove(tower, Grid::UpLeft(cell), most - 1), rowsAbove(tower, Grid::UpRight(cell), most - 1));
}

// climb ROWS: climbs the tower of the jumping game by taps on the side that leads further. Ends at the top.
void climb(SteppedGame& game, const PlayScript::Words& words) {
  using namespace nibbets::JumperV3;
  if (words.size() != 2 || !GameManager::Instance) throw std::runtime_error("so many rows of the jumping game are needed");
  auto& jumper = *GameManager::Instance;
  Hand hand(game);
  for (int rows = std::stoi(words[1]), tries = 0; rows > 0 && !jumper.IsGameCompleted() && tries < 10 * rows; ++tries) {
    const auto from = jumper.player->currentTile;
    const auto& tower = *jumper.levelGenerator;
    const bool goesLeft = from && rowsAbove(tower, Grid::UpLeft(from->gridPos)) > rowsAbove(tower, Grid::UpRight(from->gridPos));
    hand.tap({Screen::width() * (goesLeft ? 0.35f : 0.65f), Screen::height() * 0.5f});
    game.run(1.1);
    if (jumper.player->currentTile && (!from || jumper.player->currentTile->Row() > from->Row())) --rows;
  }
}

// race SECONDS: plays the water race from raft to raft with the arrows, until the time or the race is over.
void race(SteppedGame& game, const PlayScript::Words& words) {
  using namespace nibbets::PetsRacing;
  if (words.size() != 2 || !GameManager::Instance) throw std::runtime_error("so many seconds of the race are needed");
  const auto& player = *GameManager::Instance->GetPlayerNibbet();
  Hand hand(game);
  for (float left = std::stof(words[1]); left > 0 && !player.IsOut(); left -= 0.5f) {
    game.run(0.5);
    const auto mine = player.currentPlatform;
    if (!mine || player.IsJumping() || GameManager::Instance->gamePaused) continue;
    for (const int step : {1, -1}) {
      const float landing = player.transform->position().x + 1.3f;
      const auto rafts = LevelGenerator::Instance->GetPlatformsInLane(mine->GetLane() + step);
      const bool isBetter = std::any_of(rafts.begin(), rafts.end(), [&](auto& raft) {
        const float x = raft->transform->position().x;
        const bool isThere = std::abs(x - landing) < raft->GetExtents() - 0.5f;
        return isThere && x > mine->transform->position().x + 1 && raft->GetPlatformSpeed() > mine->GetPlatformSpeed() - 0.3f;
      });
      const auto arrow = findObject(step > 0 ? "UpArrow" : "DownArrow");
      if (!isBetter || !arrow) continue;
      hand.tap(*arrow);
      break;
    }
  }
}

// fall: lets the player's creature of the water race fall into the water, over the edge of the upper lane.
void fallIn(SteppedGame& game) {
  Hand hand(game);
  game.runUntil([] { return static_cast<bool>(findObject("UpArrow")); }, 20);
  for (int hops = 0; hops < 9 && findObject("UpArrow") && !nibbets::PetsRacing::GameManager::Instance->GetPlayerNibbet()->IsOut(); ++hops) {
    hand.tap(*findObject("UpArrow"));
    game.run(0.6);
  }
}

// console: opens the testers' console by seven taps on the corner and the code.
void openConsole(SteppedGame& game) { nibbets::Tester(game).openConsole(); }

// cheat PAGE BUTTON…: presses these buttons in the testers' console, and closes it again.
void cheat(SteppedGame& game, const PlayScript::Words& words) {
  if (words.size() < 3) throw std::runtime_error("a page of the console and its buttons are needed");
  nibbets::Tester(game).cheat(words[1], {words.begin() + 2, words.end()});
}

// advertisement: if an advertisement starts within the next seconds, watches it to the end and closes it.
void seeAdvertisement(SteppedGame& game) {
  if (!game.runUntil(AdScreen::isUp, 4)) return;
  game.run(AdView::kDuration + 2);
  Hand(game).tap(AdView::button().middle);
  game.run(4);
}

// Waits for a condition, and watches the advertisements that come before it.
void waitFor(SteppedGame& game, const std::function<bool()>& condition) {
  while (game.runUntil([&] { return condition() || AdScreen::isUp(); }) && !condition()) seeAdvertisement(game);
  if (!condition()) throw std::runtime_error("the game hangs");
}

// street BUILDINGS: finishes that many more buildings of the street from left to right, each with a cheat.
void fillStreet(SteppedGame& game, const PlayScript::Words& words) {
  using namespace nibbets::ConstructorMinigame;
  if (words.size() != 2 || !GameManager::Instance) throw std::runtime_error("so many places of the building site are needed");
  for (int left = std::stoi(words[1]); left > 0; --left) {
    const auto& places = LevelMapManager::Instance->levels;
    const auto next = std::ranges::find(places, LevelState::Available, [](auto& place) { return place->GetState(); });
    if (next == places.end()) throw std::runtime_error("no place is free");
    Hand(game).tap(*(*next)->object);
    waitFor(game, [] { return GameManager::Instance->minigameState == MinigameState::InProgress; });
    nibbets::Tester(game).cheat("Misc", {"Win the mini-game"});
    waitFor(game, [] { return GameManager::Instance->winUI->isOpen() && !GameManager::Instance->winUI->isMoving(); });
    Hand(game).tap(*findObject("Next"));
    waitFor(game, [] {
      return GameManager::Instance->mapUI->isActiveItself() &&
             nibbets::SceneTransitionManager::Instance->State() == nibbets::TransitionState::AnimateInDone;
    });
  }
}

// build [BLOCKS]: lays that many blocks of the building on the site, or all.
void build(SteppedGame& game, const PlayScript::Words& words) {
  if (!nibbets::ConstructorMinigame::GameManager::Instance) throw std::runtime_error("the building site is needed");
  if (!nibbets::SiteBuilder(game).build(words.size() > 1 ? std::stoi(words[1]) : 100)) throw std::runtime_error("it cannot be built");
}

// advertisements: from now on the player sees a card for each advertisement and has to close it. Without this order,
// advertisements end by themselves.
void leaveAdvertisementsToPlayer() { dynamic_cast<SimulatedIronSource&>(IronSource::current()).script = AdScript::Asked; }

// movement CREATURE NAME [TRACK]: shows how a movement looks in the house, until the creature chooses another one.
void showMovement(const PlayScript::Words& words) {
  const auto creature = words.size() > 2 ? findObject(words[1]) : Ref<SceneObject>();
  const auto skeleton = creature ? creature->get<SkeletonRenderer>() : Ref<SkeletonRenderer>();
  if (!skeleton) throw std::runtime_error("a creature and a movement are needed");
  skeleton->state()->set(words.size() > 3 ? std::atoi(words[3].c_str()) : 0, words[2], true);
}

}  // namespace

// play SCRIPT FOLDER: plays the real game as the script says, faster than a player could, and writes its pictures and
// logs into the folder. Fails when the script does not reach its end or the game logs an error.
int main(int count, char** arguments) {
  if (count != 3) {
    std::fprintf(stderr, "usage: play SCRIPT FOLDER\n");
    return 2;
  }
  const std::string script = arguments[1], folder = arguments[2];
  std::filesystem::create_directories(folder);

  int errors = 0;
  SteppedGame game;
  game.prepare([&] {
    Log::listen([&](const LogRecord& record) {
      if (record.type == LogType::Log || record.type == LogType::Warning) return;
      std::fprintf(stderr, "%s\n", record.line().c_str());
      ++errors;
    });
    Content::setFolder(projectFolder() + "/content");
    settings().read(Files::join(Content::folder(), "settings.json"));
    nibbets::Tester::chooseCode();
    game.device->bridge = makeDeviceLibraries();
    IronSource::use<SimulatedIronSource>().script = AdScript::Completed;
    Audio::use(std::make_unique<nibbets::SoundsOff>());
  });
  try {
    if (!Window::open(Window::Kind::Offscreen)) return 1;
    const auto start = [](const std::string& scene) {
      nibbets::startGame(scene);
      nibbets::SoundsOff::pullSliders();
    };
    PlayScript play(game, start, folder);
    play.orders["saved"] = rememberForPlayer;
    play.orders["room"] = openRoom;
    play.orders["look"] = lookAt;
    play.orders["put"] = putCreature;
    play.orders["send"] = sendCreature;
    play.orders["story"] = tellStory;
    play.orders["drawings"] = giveDrawings;
    play.orders["climb"] = [&](const PlayScript::Words& words) { climb(game, words); };
    play.orders["race"] = [&](const PlayScript::Words& words) { race(game, words); };
    play.orders["fall"] = [&](const PlayScript::Words&) { fallIn(game); };
    play.orders["console"] = [&](const PlayScript::Words&) { openConsole(game); };
    play.orders["cheat"] = [&](const PlayScript::Words& words) { cheat(game, words); };
    play.orders["advertisement"] = [&](const PlayScript::Words&) { seeAdvertisement(game); };
    play.orders["build"] = [&](const PlayScript::Words& words) { build(game, words); };
    play.orders["street"] = [&](const PlayScript::Words& words) { fillStreet(game, words); };
    play.orders["movement"] = showMovement;
    play.orders["advertisements"] = [](const PlayScript::Words&) { leaveAdvertisementsToPlayer(); };
    play.play(Files::readText(script));
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s: %s\n", script.c_str(), error.what());
    ++errors;
  }
  game.endGame();
  if (errors > 0) std::fprintf(stderr, "%s\n", TestSeed::howToRepeat().c_str());
  return errors > 0;
}
