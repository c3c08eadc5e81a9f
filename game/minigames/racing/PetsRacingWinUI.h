#pragma once

#include "game/minigames/MinigameWinUI.h"

namespace nibbets::PetsRacing {

// After the podium: what the race has brought, and the way on or home.
class PetsRacingWinUI : public MinigameWinUI {
 public:
  void OnPressNextLevel();
  static void describe(Type<PetsRacingWinUI>& type) { type.base<MinigameWinUI>().method("OnPressNextLevel", &PetsRacingWinUI::OnPressNextLevel); }

 private:
  int CollectedAmount() const override;
  bool GoHome() override;
};

}  // namespace nibbets::PetsRacing
