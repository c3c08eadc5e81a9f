#pragma once

#include "engine/ui/Button.h"
#include "framework/Prelude.h"
#include "game/minigames/Minigame.h"

namespace nibbets {

// The tile of one mini-game, in every window that offers them.
class MinigamePanelUI : public Component {
 public:
  Minigame minigame = Minigame::PetsRacing;
  Ref<Button> minigameButton;

  static void describe(Type<MinigamePanelUI>& type) {
    type.field("minigame", &MinigamePanelUI::minigame).field("minigameButton", &MinigamePanelUI::minigameButton);
  }
};

}  // namespace nibbets
