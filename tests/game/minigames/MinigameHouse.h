#pragma once

#include "engine/ui/UiRect.h"
#include "game/house/rooms/DoorLoadMinigame.h"
#include "game/minigames/BaseMinigameController.h"
#include "game/minigames/MinigameManager.h"
#include "tests/game/backbone/PlayingTest.h"

namespace nibbets {

// A mini-game that the test wins or loses by a call.
class Riddle : public BaseMinigameController {
 public:
  std::string said;
  void OnWinGame() override { said += "won "; }
  void OnLoseGame() override { said += "lost "; }
  void EnableControls(bool enable) override { said += enable ? "hands on " : "hands off "; }
  static void describe(Type<Riddle>& type) { type.base<BaseMinigameController>(); }
};

// The real house, and a mini-game scene with nothing but a camera and its controller.
class MinigameHouse : public PlayingTest {
 protected:
  MinigameHouse() {
    Types::add<Riddle>("Riddle");
    Content::put("scenes/JumperV3.json", R"({"objects": [
      {"name": "Main Camera", "tag": "MainCamera", "components": [{"type": "Camera"}, {"type": "AudioSource"}]},
      {"name": "Riddle", "components": [{"type": "Riddle", "minigameType": "Jumper"}]}]})");
  }
  static MinigameManager& minigames() { return *MinigameManager::Instance; }
  Riddle& riddle() { return *find<Riddle>(); }
};

}  // namespace nibbets
