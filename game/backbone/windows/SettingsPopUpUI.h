#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/windows/UserInterfaceBase.h"

namespace nibbets {

// The settings window: a row of tabs above their pages.
class SettingsPopUpUI : public UserInterfaceBase {
 public:
  static inline StaticEvent<bool> OnToggled;  // true when the window opens, false when it closes
  std::shared_ptr<Sprite> activeTabButton, inactiveTabButton;
  std::vector<Ref<SceneObject>> tabs;
  std::vector<Ref<Image>> tabButtons;  // one for each of `tabs`
  SoundItem uiClickSound;

  void Open() override;
  void Close() override;
  void OnClickTab(int tabIndex);
  void PlayUIClickSound();

  void onStarted() override;
  static void describe(Type<SettingsPopUpUI>& type);

 private:
  void SelectTab(int tabIndex);
};

// The page with the volume sliders. A slider at its lower end also switches its sounds off.
class SettingsTabUI : public Component {
 public:
  SoundItem clickSound;
  Ref<Slider> SoundsSlider, MusicSlider;
  Ref<Toggle> AdsToggle;

  void OnSoundsToggle(bool value);
  void OnMusicToggle(bool value);
  void OnSoundsSliderChange(float value);
  void OnMusicSliderChange(float value);
  void OnAdsToggle(bool value);

  void onStarted() override;
  static void describe(Type<SettingsTabUI>& type);
};

}  // namespace nibbets
