#pragma once

#include "engine/ui/Layouts.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/windows/UIButtonScaler.h"
#include "game/backbone/windows/UserInterfaceBase.h"
#include "game/minigames/MinigameManager.h"
#include "game/minigames/MinigamePanelUI.h"

namespace nibbets {

// Lets the player choose a mini-game. Those that they have not tried yet pulse.
class MinigamePopUpUI : public UserInterfaceBase {
 public:
  static constexpr const char* ALL_UNLOCKED_KEY = "MINIGAMES_UNLOCKED";  // a switch of the testers

  Ref<UiRect> minigamesContent;
  std::vector<Ref<MinigamePanelUI>> minigamePanels;  // by the number of their game
  std::vector<Ref<UIButtonScaler>> minigamePanelButtons;
  Ref<ContentFitter> contentSizeFitter;
  Ref<GridLayout> gridLayout;
  SoundItem uiClickSound;

  void Open() override;  // or closes it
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
  std::vector<bool> analytics_FirstTimeFlag;  // unlocked while this window existed
};

}  // namespace nibbets
