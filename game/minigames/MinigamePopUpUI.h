#pragma once

#include "engine/ui/Layouts.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/windows/UIButtonScaler.h"
#include "game/backbone/windows/UserInterfaceBase.h"
#include "game/minigames/MinigameManager.h"
#include "game/minigames/MinigamePanelUI.h"

namespace nibbets {

// The window in which the player chooses a mini-game. Unlocked mini-games that were never played pulse.
class MinigamePopUpUI : public UserInterfaceBase {
 public:
  Ref<UiRect> minigamesContent;
  std::vector<Ref<MinigamePanelUI>> minigamePanels;  // in the order of `Minigame`
  std::vector<Ref<UIButtonScaler>> minigamePanelButtons;
  Ref<ContentFitter> contentSizeFitter;
  Ref<GridLayout> gridLayout;
  SoundItem uiClickSound;

  void Open() override;  // closes the window when it is open
  void Close() override;
  void StartMinigame(Ref<MinigamePanelUI> panel);
  void PlayUIClickSound();

  void onCreated() override;
  void onStarted() override;
  static void describe(Type<MinigamePopUpUI>& type);

 private:
  void SetUpMinigameLocks();
  void SetUpMinigameButtons();
  void ResetSizes();
  void OnOpen();
  void Pulse(int tile);
  void StopPulse(int tile);
  void ButtonDown(int tile) { StopPulse(tile); }
  void ButtonUp(int tile);
  void MinigameStateChanged(Minigame minigame, MinigameState state);

  std::vector<Tween> minigamePanelsDescr;
  std::vector<bool> analytics_FirstTimeFlag;  // for each mini-game, whether it was unlocked while this window existed
};

}  // namespace nibbets
