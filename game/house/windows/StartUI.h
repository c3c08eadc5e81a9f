/*
 * Declares what the start screen refers to in its scene, its sounds and the helpers of its
 * entrance. `onFrame` does nothing but call `FitBackground`, so the fit of the title picture is
 * looked at again in each frame.
 */
#pragma once

#include "engine/ui/Image.h"
#include "game/backbone/SceneTransitionManager.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/windows/UIButtonScaler.h"
#include "game/backbone/windows/UserInterfaceBase.h"
#include "services/ads_analytics/PanelAdController.h"

namespace nibbets {

// The start screen: shows the game's logo over the title picture, and buttons for the house, the settings and the privacy policy.
class StartUI : public UserInterfaceBase {
 public:
  Ref<PanelAdController> panelAd;
  Ref<UiRect> backGround;
  Ref<Image> backgroundImage;
  Ref<SceneObject> logo, settingsButton, privacyButton, playButton;
  Ref<UIButtonScaler> playButtonScaler;
  SoundItem uiClickSound, introSoundtrackIntro, introSoundtrackLoop;

  void Play();
  void PrivacyPolicy();

  void onCreated() override;
  void onStarted() override;
  void onFrame() override { FitBackground(); }
  static void describe(Type<StartUI>& type);

 private:
  // One entry of the list that `Appear` takes: an object with a time and an easing of its own.
  struct Step {
    Ref<SceneObject> object;
    float seconds;
    Ease ease;
  };
  void AnimateIn(bool slowly);
  void Appear(std::vector<Step> steps);
  void PulsePlayButton();
  // Hands over the tween kept in `playButtonDescr`, so whoever starts the pulse must store it
  // there first.
  void StopPulse() { Tweens::cancel(playButton, playButtonDescr); }
  void FitBackground();
  void OnTransitionStateChanged(TransitionState state);
  void AskForPanelAd();

  Ref<UiRect> canvas;
  glm::vec2 pictureSize{0}, fittedScreen{0};
  Tween playButtonDescr;
};

}  // namespace nibbets
