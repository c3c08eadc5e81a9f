#pragma once

#include "engine/scene/Single.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "framework/Prelude.h"
#include "game/backbone/JumperDropEventSO.h"
#include "game/minigames/FlyingIcons.h"
#include "game/minigames/jumper/Booster.h"

namespace nibbets::JumperV3 {

class BoosterRewardUI;
class JumperCoinGenerator;
class Jetpack;
class RewardsMagnet;
class WatchAdItemUI;
class WinGameUI;

// The buttons and displays over the jumping game: the creature's height, the boosters, and the bar of tokens that opens the
// prize wheel. Collected boosters and tokens fly there.
class JumperUI : public Component {
 public:
  static inline Single<JumperUI> Instance;

  // ---- Settings
  Ref<EventSystem> eventSystem;
  Ref<FlyingIcons> icons;
  Ref<Jetpack> jetPack;
  Ref<RewardsMagnet> magnet;
  Ref<JumperCoinGenerator> coinGenerator;
  Ref<WinGameUI> winGameUI;
  Ref<WatchAdItemUI> watchAdItemUI;
  Ref<BoosterRewardUI> boosterRewardUI;
  Ref<Slider> progressBar;
  Ref<SceneObject> boosterProgressWheel;
  Ref<Image> boosterProgress;
  Ref<Image> magnetImage, jetpackImage, coinGeneratorImage;
  Ref<Label> magnetAmountText, jetpackAmountText, coingGeneratorAmountText;
  std::vector<Ref<SceneObject>> controls;  // hidden when the level is won
  Ref<JumperDropEventSO> clickedNextLevelEventSO, clickedHomeEventSO;

  // ---- Displays
  void UpdateBoosterButton(Booster booster);
  void SetBoosterProgress(float value);  // shows and saves the bar of tokens; above 1 are tokens of the next set
  void AddBoosterProgress(float value);
  void SpendBoosterTokens();  // those of one set
  void SetProgressRange(int min, int max);
  void SetProgress(float value);
  void SetPetSkin(const std::string& skin);

  // ---- Flying icons
  Ref<Image> GetBoosterUIElementPos(Booster booster) const;
  Ref<Image> GetBoosterProgressBar() const { return boosterProgress; }
  void VisualItemMove(std::shared_ptr<Sprite> sprite, glm::vec2 from, Ref<Image> to, std::function<void()> onComplete, int siblingIndex);
  bool AreItemsMoving() const { return icons->AreMoving(); }

  // ---- Windows: one at a time
  bool IsBoosterUIOpen() const;
  bool IsWatchAdUIOpen() const;
  void OpenWatchAd();
  void OpenBoosterReward();
  void OpenNextWindow();  // opens a window that waits for another one to close
  void OpenWin();

  // ---- Buttons
  void OnClickHome();
  void OnClickNext();
  void OnPressBooster(int booster);
  bool IsOverWidget(glm::vec2 screenPoint) const { return !eventSystem->elementsUnder(screenPoint).empty(); }

  void onCreated() override;
  void onStarted() override;
  static void describe(Type<JumperUI>& type);

 private:
  struct Button {
    Ref<Image> image;
    Ref<Label> amount;
  };
  Button ButtonOf(Booster booster) const;
  void OnPauseGame(bool pause) { icons->Pause(pause); }

  bool rewardWaits = false, offerWaits = false;
};

}  // namespace nibbets::JumperV3
