/*
 * Runs the settings window and its volume sliders. `Open` works as a toggle that also closes an
 * open window, and it reports the new state through `OnToggled`. The sliders pass their value to
 * `SoundManager` and switch the matching setting in `GameManager` at `kSilent`, so both instances
 * must exist before `SettingsTabUI` starts.
 */
#include "game/backbone/windows/SettingsPopUpUI.h"

#include "framework/analytics/GoogleAnalytics.h"
#include "game/backbone/GameManager.h"
#include "game/backbone/sounds/SoundManager.h"
#include "services/ads_analytics/analytics/AnalyticsWrapper.h"

namespace nibbets {
namespace {
constexpr float kSilent = 0.001f;  // below this value, a volume slider counts as off
}

void SettingsPopUpUI::onStarted() {
  transform->setLocalScale({0, 0, 1});
  SelectTab(0);
  object->setActive(false);
}

void SettingsPopUpUI::Open() {
  // Counts openings only, not clicks that close the window or come while it moves.
  if (!isOpen() && !isMoving()) {
    GoogleAnalytics::TrackPageview("Settings");
    AnalyticsWrapper::TrackEventOnce("Opened Settings", "Opened Settings");
  }
  PlayUIClickSound();
  // A click during the movement is heard but changes nothing, so a running tween is not reversed
  // halfway.
  if (isMoving()) return;
  const bool opening = !isOpen();
  if (opening)
    TweenOpen();
  else
    TweenClose();
  OnToggled(opening);
}

void SettingsPopUpUI::Close() {
  UserInterfaceBase::Close();
  // Reported even if the window was already closed.
  OnToggled(false);
}

void SettingsPopUpUI::OnClickTab(int tabIndex) {
  PlayUIClickSound();
  SelectTab(tabIndex);
}

void SettingsPopUpUI::SelectTab(int tabIndex) {
  for (int i = 0; i < static_cast<int>(tabs.size()); ++i) {
    // `tabs` and `tabButtons` run in parallel, so each tab needs a button at the same index. A
    // `tabIndex` out of range hides all tabs.
    tabButtons.at(i)->setSprite(i == tabIndex ? activeTabButton : inactiveTabButton);
    tabs[i]->setActive(i == tabIndex);
  }
}

void SettingsPopUpUI::PlayUIClickSound() { SoundManager::Play(&uiClickSound); }

void SettingsPopUpUI::describe(Type<SettingsPopUpUI>& type) {
  using Self = SettingsPopUpUI;
  type.base<UserInterfaceBase>();
  type.field("activeTabButton", &Self::activeTabButton).field("inactiveTabButton", &Self::inactiveTabButton).field("tabs", &Self::tabs);
  type.field("tabButtons", &Self::tabButtons).field("uiClickSound", &Self::uiClickSound);
  type.method("OnClickTab", &Self::OnClickTab).method("Open", &Self::Open).method("Close", &Self::Close);
  type.order(Hook::Started, -20);
}

// ---- The volumes

void SettingsTabUI::onStarted() {
  AdsToggle->onChanged.add(this, &SettingsTabUI::OnAdsToggle);
  SoundsSlider->onChanged.add(this, &SettingsTabUI::OnSoundsSliderChange);
  MusicSlider->onChanged.add(this, &SettingsTabUI::OnMusicSliderChange);
  AdsToggle->setOn(GameManager::Instance->GetSettingState(Setting::Ads));
  // Set quietly, so that showing the stored volume does not run the handler attached above.
  SoundsSlider->setValueQuietly(SoundManager::Instance->GetSoundVolume());
  MusicSlider->setValueQuietly(SoundManager::Instance->GetMusicVolume());
  AdsToggle->transform->parent()->object->setActive(false);
}

void SettingsTabUI::OnSoundsToggle(bool value) {
  GameManager::Instance->SetSettingState(Setting::Sounds, value);
  SoundManager::Instance->EnableSounds(value);
}

void SettingsTabUI::OnMusicToggle(bool value) {
  GameManager::Instance->SetSettingState(Setting::Music, value);
  SoundManager::Instance->EnableMusic(value);
}

void SettingsTabUI::OnSoundsSliderChange(float value) {
  SoundManager::Instance->SetSoundVolume(value);
  // The setting is switched on only if it was off: a move from 0.3 to 0.4 changes just the volume,
  // while one from 0 to 0.4 also turns the sounds on.
  if (value <= kSilent)
    OnSoundsToggle(false);
  else if (!GameManager::Instance->GetSettingState(Setting::Sounds))
    OnSoundsToggle(true);
}

void SettingsTabUI::OnMusicSliderChange(float value) {
  // The volume is passed on first, so music that is switched on below already has its new value.
  SoundManager::Instance->SetMusicVolume(value);
  if (value <= kSilent)
    OnMusicToggle(false);
  else if (!GameManager::Instance->GetSettingState(Setting::Music))
    OnMusicToggle(true);
}

void SettingsTabUI::OnAdsToggle(bool value) {
  SoundManager::Play(&clickSound);
  GameManager::Instance->SetSettingState(Setting::Ads, value);
}

void SettingsTabUI::describe(Type<SettingsTabUI>& type) {
  type.field("clickSound", &SettingsTabUI::clickSound)
      .field("SoundsSlider", &SettingsTabUI::SoundsSlider)
      .field("MusicSlider", &SettingsTabUI::MusicSlider)
      .field("AdsToggle", &SettingsTabUI::AdsToggle);
}

}  // namespace nibbets
