#pragma once

#include "engine/ui/Button.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/windows/UserInterfaceBase.h"

namespace nibbets {

// Opens from the star bar and offers a bag of stars for watching an advertisement.
class HouseWatchAdUI : public UserInterfaceBase {
 public:
  static constexpr int STARS_FOR_AD = 25;
  static inline Single<HouseWatchAdUI> Instance;
  static inline StaticEvent<> OnOpen, OnClose;

  Ref<UiRect> content;
  Ref<UiRect> bagTransform;
  Ref<Button> watchAdButton;
  SoundItem uiClickSound;

  void Open() override;  // closes the window when it is open
  void Close() override;
  void PlayUIClickSound();

  void onCreated() override;
  void onStarted() override;
  void onDisabled() override;
  static void describe(Type<HouseWatchAdUI>& type);

 private:
  void OnClickWatchAd();
  void SwingBag();

  glm::vec3 originalBagLocalPos{0};
};

}  // namespace nibbets
