/*
 * Runs the start screen: intro, music, background and panel advertisement. `onCreated` shrinks the
 * logo and buttons to nothing, and `onStarted` lets them grow one after another through
 * `AnimateIn` and `Appear`, after which the play button pulses. The advertisement follows its own
 * path: it waits for the scene transition to finish and is then asked for after a delay.
 */
#include "game/house/windows/StartUI.h"

#include "engine/motion/TweenMaker.h"
#include "framework/analytics/GoogleAnalytics.h"
#include "framework/privacy/PrivacyPolicyController.h"
#include "framework/saving/SavedData.h"
#include "game/backbone/GameManager.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/house/HouseTouchController.h"
#include "game/house/windows/ShopUI.h"
#include "services/ads_analytics/analytics/AnalyticsWrapper.h"

namespace nibbets {
namespace {
constexpr float kMusicOpening = 3.8f;  // seconds, after which the looped music starts
constexpr float kPanelAdDelay = 1;
}  // namespace

void StartUI::onCreated() {
  UserInterfaceBase::onCreated();
  canvas = UiRect::of(object);
  // Kept as the original size, to which `FitBackground` returns before it fits the picture to
  // another screen.
  pictureSize = backGround->size();
  for (auto& part : {logo, settingsButton, privacyButton, playButton}) {
    part->transform->setLocalScale({0, 0, 1});
    part->setActive(false);
  }
  SceneTransitionManager::Instance->OnSceneTransitionStateChanged.add(this, &StartUI::OnTransitionStateChanged);
}

void StartUI::onStarted() {
  TouchControls::Instance->SetInterface(std::make_shared<HouseTouchController>());
  AnimateIn(*SavedData::first_run);
  // The pulse and the scaler both change the button's size, so the pulse rests from `OnAnimateIn`
  // until `OnAnimateOut`.
  playButtonScaler->OnAnimateOut.add(this, &StartUI::PulsePlayButton);
  playButtonScaler->OnAnimateIn.add(this, &StartUI::StopPulse);
  SoundManager::Play(&introSoundtrackIntro);
  SoundManager::PlayDelayed(&introSoundtrackLoop, kMusicOpening, true);
  GoogleAnalytics::TrackPageview("Start");
  AnalyticsWrapper::Firebase_TrackTimeEventOnce("FB_Start", "start_scene", true);
  FitBackground();
}

// ---- Intro

void StartUI::AnimateIn(bool slowly) {
  setMoving(true);
  for (auto& part : {logo, settingsButton, privacyButton, playButton}) part->setActive(true);
  // The parts appear in turn, so the times add up: 0.5 + 0.2 + 0.2 + 0.3 = 1.2 seconds on the
  // first run, and 0.1 + 0.1 + 0.2 = 0.4 seconds later, when the logo is there at once.
  const float small = slowly ? 0.2f : 0.1f;
  std::vector<Step> steps{{privacyButton, small, Ease::InCirc}, {settingsButton, small, Ease::InCirc}, {playButton, small + 0.1f, Ease::InCubic}};
  if (slowly)
    steps.insert(steps.begin(), {logo, 0.5f, Ease::OutBounce});
  else
    logo->transform->setLocalScale(1);
  Appear(std::move(steps));
}

// Plays the first step and calls itself with the rest when that is done. The window counts as
// moving until the list is empty.
void StartUI::Appear(std::vector<Step> steps) {
  if (steps.empty()) {
    setMoving(false);
    PulsePlayButton();
    return;
  }
  // This is a copy and not a reference, because the next line erases the step from the list.
  const auto [next, seconds, ease] = steps.front();
  steps.erase(steps.begin());
  tween(next).scaleTo(1, seconds).ease(ease).onComplete([this, steps = std::move(steps)] { Appear(steps); });
}

// Called a second time when the player presses the button during the intro, so a pulse that already runs is stopped first.
void StartUI::PulsePlayButton() {
  StopPulse();
  playButtonDescr = tween(playButton).scaleTo({0.7f, 0.7f, 1}, 1).ease(Ease::InCirc).thereAndBack();
}

// ---- Buttons

void StartUI::Play() {
  AnalyticsWrapper::TrackEventOnce("Clicked Play", "Clicked Play");
  panelAd->Hide();
  SoundManager::Play(&uiClickSound);
  GameManager::Instance->ChangeScene(SceneTransitionManager::HOUSE_SCENE_NAME);
}

void StartUI::PrivacyPolicy() {
  SoundManager::Play(&uiClickSound);
  PrivacyPolicyController::Show();
}

// ---- Background: covers the screen, cut at two sides

void StartUI::FitBackground() {
  const auto screen = canvas->size();
  if (fittedScreen != screen) backGround->setSize(pictureSize);  // undoes the enlargement for the previous window shape
  fittedScreen = screen;
  const auto picture = backGround->size();
  const auto sprite = backgroundImage->sprite();
  // A picture that already covers the screen stays as it is, and without a sprite there is no
  // aspect to go by.
  if ((picture.x >= screen.x && picture.y >= screen.y) || !sprite) return;
  const float aspect = sprite->texture->size().x / sprite->texture->size().y;
  // Keeps the aspect and fits the side that would fall short. With an aspect of 2, a screen of
  // 1000 x 1000 gives 2000 x 1000, and one of 3000 x 1000 gives 3000 x 1500.
  backGround->setSize(screen.x / screen.y < aspect ? glm::vec2(aspect * screen.y, screen.y) : glm::vec2(screen.x, screen.x / aspect));
}

// ---- Panel advertisement

void StartUI::OnTransitionStateChanged(TransitionState state) {
  if (state == TransitionState::AnimateInDone) after(kPanelAdDelay, [this] { AskForPanelAd(); });
}

void StartUI::AskForPanelAd() {
  if (*SavedData::first_run) return;
  // Checked again here because the player may have left the scene during the delay; the panel is
  // then hidden instead of shown.
  const bool settled =
      SceneTransitionManager::Instance->State() == TransitionState::AnimateInDone && Scenes::active() == SceneTransitionManager::START_SCENE_NAME;
  if (!settled) return panelAd->Hide();
  // The shop may not exist, and one that is still opening or closing counts as up. The panel is
  // then not shown, but one already on screen is left alone.
  const bool shopIsUp = ShopUI::Instance && (ShopUI::Instance->isOpen() || ShopUI::Instance->isMoving());
  if (!shopIsUp) panelAd->Show();
}

void StartUI::describe(Type<StartUI>& type) {
  using Self = StartUI;
  type.base<UserInterfaceBase>();
  type.field("panelAd", &Self::panelAd).field("backGround", &Self::backGround).field("backgroundImage", &Self::backgroundImage);
  type.field("logo", &Self::logo).field("settingsButton", &Self::settingsButton).field("privacyButton", &Self::privacyButton);
  type.field("playButton", &Self::playButton).field("playButtonScaler", &Self::playButtonScaler).field("uiClickSound", &Self::uiClickSound);
  type.field("introSoundtrackIntro", &Self::introSoundtrackIntro).field("introSoundtrackLoop", &Self::introSoundtrackLoop);
  type.method("Play", &Self::Play).method("PrivacyPolicy", &Self::PrivacyPolicy);
}

}  // namespace nibbets
