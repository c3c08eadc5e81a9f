#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/Label.h"
#include "game/backbone/Timer.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/windows/UserInterfaceBase.h"

namespace nibbets {

// The shop window, in which the player gets a gift of stars every half hour.
class ShopUI : public UserInterfaceBase {
 public:
  static constexpr const char* freeRewardTimerKey = "FreeReward";
  static constexpr const char* SAVEDATA_KEY_FREE_REWARD = "Free_Reward_Collected";
  static constexpr std::chrono::seconds timerTime{1800};
  static constexpr std::chrono::seconds timerFirstTime{300};
  static inline Single<ShopUI> Instance;

  Ref<UiRect> content;
  Ref<UiRect> currencySlider;  // the star bar, which is drawn over the shop while the shop is open
  SoundItem uiClickSound, giftSound;
  int freeRewardAmount = 25;
  Ref<SceneObject> freeRewardStar;
  Ref<SceneObject> freeRewardButton;  // its parent pulses
  Ref<Label> freeRewardTimerText;

  void Open() override;
  void Close() override;
  void OnClickFreeReward();
  void SkipFreeRewardTimer();

  void onCreated() override;
  void onStarted() override;
  void onFrame() override;
  static void describe(Type<ShopUI>& type);

 private:
  void GiveWayToHouse();
  void InitFreeReward();
  void ResetTimer(bool firstTime);
  void EnableFreeReward(bool enable);
  void Pulse(bool enable);
  void UpdateFreeRewardTimerText();
  static std::string CountdownText(std::int64_t seconds);

  std::shared_ptr<Timer> freeRewardTimer;
  bool rewardEnabled = false;
  std::int64_t remainingTime = 0;
  Tween freeRewardDescr;
};

}  // namespace nibbets
