#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "framework/Prelude.h"
#include "game/minigames/Minigame.h"

namespace nibbets {

// The tile of one mini-game in the windows that offer mini-games. The tile of a locked mini-game is a shadow.
class MinigamePanelUI : public Component {
 public:
  Minigame minigame = Minigame::PetsRacing;
  Ref<Button> minigameButton;

  void ActivateMinigameLock(bool lock) {
    active = lock;
    minigameButton->setInteractable(!lock);
    object->get<Image>()->setColour(lock ? glm::vec4(0, 0.3f, 0.6f, 0.3f) : glm::vec4(1));
  }
  void onEnabled() override { ActivateMinigameLock(active); }
  static void describe(Type<MinigamePanelUI>& type) {
    type.field("minigame", &MinigamePanelUI::minigame).field("minigameButton", &MinigamePanelUI::minigameButton);
  }

 private:
  bool active = false;  // whether the lock is shown
};

}  // namespace nibbets
