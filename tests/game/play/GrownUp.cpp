/*
 * Brings the game back to a quiet house by looking at its state again and again and dealing with
 * one obstacle at a time. putInOrder() drives the loop, actOnce() picks the obstacle, and the
 * helpers tap and then let game time pass. Each wait leaves its reason in `complaint`, so after a
 * failure the last obstacle is named there. comeHome() and close() share `tries`, which moves them
 * on through their lists of names and places.
 */
#include "tests/game/play/GrownUp.h"

#include "engine/input/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "game/backbone/SceneTransitionManager.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/creative/decorating/DecorateModePopUp.h"
#include "game/house/things/ItemManager.h"
#include "game/progression/eggs/HatchingUI.h"
#include "game/story/StoryTimeManager.h"
#include "services/ads_analytics/AdServices.h"

namespace nibbets {

bool GrownUp::putInOrder() {
  constexpr int kMostSteps = 200, kCalmSteps = 3;
  constexpr double kStep = 0.5;
  complaint.clear();
  tries = 0;
  // One quiet look is not enough, since something may still start by itself. `calm` goes 1, 2, 3
  // with half a second of game time between the looks, and each act sets it back to 0.
  for (int step = 0, calm = 0; step < kMostSteps; ++step) {
    calm = actOnce() ? 0 : calm + 1;
    if (calm == kCalmSteps) return true;
    if (calm > 0) game.run(kStep);
  }
  return false;
}

bool GrownUp::actOnce() {
  // The order of the branches matters: the first obstacle that is found hides those below it, and
  // only one is handled in each step.
  const auto& cover = SceneTransitionManager::Instance;
  if (cover && (cover->IsTransitionActive() || AdServices::state() == AdServices::STATE_SHOWING_AD)) {
    wait(0.5, "the cover does not open");
  } else if (Scenes::active() != "House") {
    comeHome();
  } else if (const auto& view = HatchingUI::Instance; view && (view->isOpen() || view->isMoving())) {
    hand.tap(*view->object);
    wait(0.65, "something that is being opened stays in the spotlight");
  } else if (StoryTimeManager::IsPlayingOrStarting()) {
    endStory();
  } else if (ItemManager::Instance && ItemManager::Instance->isOpeningItem) {
    wait(0.5, "a box does not open");
  } else if (press("PrivacyPolicyPopupBtnClose")) {  // a child may guess the answer to the question for grown-ups
    // press() has already tapped the button while the condition was tested, so only the time is
    // left to pass.
    wait(0.5, "the way to the privacy policy stays open");
  } else if (const auto window = openWindow()) {
    close(window);
  } else if (!TouchControls::Instance->touchesEnabled()) {
    wait(0.5, "the house cannot be touched");
  } else {
    return false;
  }
  return true;
}

void GrownUp::wait(double seconds, const std::string& reason) {
  complaint = reason;
  game.run(seconds);
}

bool GrownUp::press(const std::string& button) {
  const auto found = findObject(button);
  if (found) hand.tap(*found);
  return static_cast<bool>(found);
}

// Windows lie over the buttons of the game, and questions for grown-ups over the windows.
void GrownUp::comeHome() {
  // A name that is not found costs just the short wait. After "Play button" the list begins again.
  static constexpr const char* kWays[] = {"Close question", "Close", "Home", "Home button", "Play button"};
  press(kWays[tries++ % std::size(kWays)]);
  wait(0.3, "no way leads home from " + Scenes::active());
}

void GrownUp::endStory() {
  if (press("Pause")) game.run(0.7);
  press("Pause window/Skip");
  wait(1, "a story does not end");
}

Ref<UserInterfaceBase> GrownUp::openWindow() {
  for (auto& window : findAll<UserInterfaceBase>())
    if (window->isOpen() || window->isMoving()) return window;
  return {};
}

// The last button belongs to the question for grown-ups, which covers the window's own one.
Ref<SceneObject> GrownUp::closeButton(const Ref<UserInterfaceBase>& window) {
  if (const auto decorating = window.as<DecorateModePopUp>()) return decorating->closeButtonRectTransform->object;
  Ref<SceneObject> last;
  for (auto& button : window->object->getAllInChildren<Button>())
    if (button->object->name.starts_with("Close")) last = button->object;
  return last;
}

// Bubbles have no such button, and close when a finger touches the house beside them.
void GrownUp::close(const Ref<UserInterfaceBase>& window) {
  static constexpr glm::vec2 kBeside[] = {{0.5f, 0.7f}, {0.5f, 0.12f}, {0.12f, 0.5f}, {0.88f, 0.5f}};
  // The name is copied before the tap, because the window may be gone once time has run.
  const auto name = window->object->name;
  const auto button = closeButton(window);
  // The places are shares of the screen: on one of 1000 x 800 the first is (500, 560).
  hand.tap(button ? Hand::pointOf(*button) : Screen::size() * kBeside[tries++ % std::size(kBeside)]);
  wait(0.9, "a window stays open: " + name);
}

}  // namespace nibbets
