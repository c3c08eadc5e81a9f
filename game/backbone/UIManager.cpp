/*
 * Tracks the open window and switches the touches on or off to match. A new window set through
 * `SetActiveWindow` closes the former one, while a drawing window can join an open window without
 * closing it. The window references are looked up again whenever the active scene changes, and the
 * opening methods repeat a search that found nothing, this time among inactive objects too.
 */
#include "game/backbone/UIManager.h"

#include "engine/scene/Scenes.h"
#include "game/backbone/HouseUI.h"
#include "game/backbone/TouchControls.h"
#include "game/minigames/MinigamePopUpUI.h"
#include "game/progression/EggSkipUI.h"
#include "game/progression/PetsCollectionUI.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

void UIManager::onCreated() {
  if (!Instance.claim(this, Duplicate::RemoveComponent)) return;
  object->surviveSceneChanges();
  buttonFirstAnimations.emplace(BUTTON_FIRST_ANIM_SAVED_DATA_STRING, 0, '|', true, true);
  Scenes::activeChanged.add(this, &UIManager::OnActiveSceneChanged);
}

void UIManager::OnActiveSceneChanged() {
  houseUI = find<HouseUI>();
  minigamePopUpUI = find<MinigamePopUpUI>();
  petsCollectionUI = find<PetsCollectionUI>();
  eggSkipUI = find<EggSkipUI>();
  // Forgets the window of the former scene without closing it, and allows touches again unless a
  // story is playing.
  SetActiveWindow({}, true);
}

void UIManager::EnableTouches(bool changeTouchValue, bool enable) {
  if (changeTouchValue && !StoryTimeManager::IsPlaying() && TouchControls::Instance) TouchControls::Instance->EnableTouches(enable);
}

void UIManager::SetActiveWindow(Ref<UserInterfaceBase> window, bool changeTouchValue) {
  if (activeWindow && window) {
    window->transform->moveToBack();
    // The old window closes before the new one is stored, so even if closing clears
    // `activeWindow`, the new window ends up registered.
    if (activeWindow != window) activeWindow->Close();
  }
  activeWindow = window;
  EnableTouches(changeTouchValue, !window);
}

void UIManager::SetActiveDrawingWindow(Ref<UserInterfaceBase> window, bool changeTouchValue) {
  if (!activeWindow) {
    SetActiveWindow(window, changeTouchValue);
    activeDrawingWindow = window;
    return;
  }
  if (window && window != activeWindow) {
    window->transform->moveToBack();
    activeDrawingWindow = window;
  }
  EnableTouches(changeTouchValue, !window);
}

void UIManager::RemoveActiveDrawingWindowWithoutClose() {
  // A drawing window opened while no other was active fills both places. If another window is
  // active, that one stays.
  if (activeWindow && activeWindow == activeDrawingWindow) activeWindow = {};
  activeDrawingWindow = {};
}

void UIManager::OpenEggWindow() {
  if (!petsCollectionUI) petsCollectionUI = find<PetsCollectionUI>(Inactive::Include);
  petsCollectionUI->Open();
}

void UIManager::OpenMinigameWindow() {
  if (!minigamePopUpUI) minigamePopUpUI = find<MinigamePopUpUI>(Inactive::Include);
  minigamePopUpUI->Open();
}

void UIManager::ShowUI(bool active, bool) {
  if (!houseUI) houseUI = find<HouseUI>(Inactive::Include);
  houseUI->EnableUI(active);
}

}  // namespace nibbets
