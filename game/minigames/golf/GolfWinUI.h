#pragma once

#include "game/minigames/MinigameWinUI.h"
#include "game/minigames/golf/GameManager.h"

namespace nibbets::Golf {

// The window after a level was won. It shows the number of collected stars and leads to the next level, to the same one again
// or home.
class GolfWinUI : public MinigameWinUI {
 public:
  void OnClickTryAgain() { GameManager::Instance->Restart(); }
  void OnClickNext() { GameManager::Instance->NextLevel(); }
  static void describe(Type<GolfWinUI>& type) {
    type.base<MinigameWinUI>().method("OnClickTryAgain", &GolfWinUI::OnClickTryAgain).method("OnClickNext", &GolfWinUI::OnClickNext);
  }

 private:
  int CollectedAmount() const override { return GameManager::Instance->GetLevelManager()->CollectedCount(); }
  bool GoHome() override { return GameManager::Instance->ExitMiniGame(); }
};

}  // namespace nibbets::Golf
