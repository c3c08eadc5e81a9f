#include "game/minigames/MinigameTypes.h"

#include "game/minigames/MinigameManager.h"
#include "game/minigames/MinigamePanelUI.h"
#include "game/minigames/MinigamePopUpUI.h"

namespace nibbets {

void registerMinigames() {
  Types::add<MinigameManager>("MinigameManager");
  Types::add<MinigamePanelUI>("MinigamePanelUI");
  Types::add<MinigamePopUpUI>("MinigamePopUpUI");
  Types::enumeration<Minigame>("Minigame", {{"PetsRacing", Minigame::PetsRacing},
                                            {"Drawing", Minigame::Drawing},
                                            {"HatDecoration", Minigame::HatDecoration},
                                            {"Golf", Minigame::Golf},
                                            {"Jumper", Minigame::Jumper},
                                            {"Constructor", Minigame::Constructor}});
}

}  // namespace nibbets
