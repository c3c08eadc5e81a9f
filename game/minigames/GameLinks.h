#pragma once

#include <optional>

#include "framework/Prelude.h"
#include "game/minigames/Minigame.h"

namespace nibbets {

// Brings players who have followed a link into the house or, through it, into one of its mini-games. Links interrupt nothing:
// they wait until the logo, a story, a window or another mini-game is over. A link to a locked mini-game ends in the house.
class GameLinks : public Component {
 public:
  void OpenHouse() { Follow({}); }
  template <Minigame minigame>
  void OpenGame() {
    Follow(minigame);
  }

  void onFrame() override;
  static void describe(Type<GameLinks>& type);

 private:
  void Follow(std::optional<Minigame> where);
  static bool IsPlayerBusy();

  bool isWaiting = false;
  std::optional<Minigame> game;  // none for a link to the house
};

}  // namespace nibbets
