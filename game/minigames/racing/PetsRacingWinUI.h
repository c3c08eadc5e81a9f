#pragma once

#include "game/minigames/MinigameWinUI.h"

namespace nibbets::PetsRacing {

// The window after the celebration on the podium. It shows the reward and leads to the next race or home.
class PetsRacingWinUI : public MinigameWinUI {
 public:
  void OnPressNextLevel();
  static void describe(Type<PetsRacingWinUI>& type) { type.base<MinigameWinUI>().method("OnPressNextLevel", &PetsRacingWinUI::OnPressNextLevel); }

 private:
  int CollectedAmount() const override;
  bool GoHome() override;
};

}  // namespace nibbets::PetsRacing
