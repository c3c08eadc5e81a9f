/*
 * Windows report here when they open and close, and touches are switched off or on to match,
 * except in story mode. The manager outlives its scene, so a change of scene has to empty the
 * active window. A drawing window may lie over the active one without closing it.
 */
#include "game/backbone/windows/UIManager.h"

#include "engine/scene/Scenes.h"
#include "game/backbone/StoryMode.h"
#include "game/backbone/touches/TouchControls.h"

namespace nibbets {

void UIManager::onCreated() {
  if (!Instance.claim(this, Duplicate::RemoveComponent)) return;
  object->surviveSceneChanges();
  buttonFirstAnimations.emplace(BUTTON_FIRST_ANIM_SAVED_DATA_STRING, 0, '|', true, true);
  Scenes::activeChanged.add(this, &UIManager::OnActiveSceneChanged);
}

void UIManager::EnableTouches(bool changeTouchValue, bool enable) {
  if (changeTouchValue && !StoryMode::IsOn() && TouchControls::Instance) TouchControls::Instance->EnableTouches(enable);
}

void UIManager::SetActiveWindow(Ref<UserInterfaceBase> window, bool changeTouchValue) {
  if (activeWindow && window) {
    window->transform->moveToBack();
    // An open window calls this method again with an empty window while it closes, so the new one
    // is stored only afterwards; otherwise it would be forgotten.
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

// Two bubbles may be open at the same time, and close in any order. The one that stays is then the active window.
void UIManager::RemoveActiveDrawingWindowWithoutClose(Ref<UserInterfaceBase> window) {
  // Cleared first: a window that was in both places must not become active again through the next
  // line.
  if (activeDrawingWindow == window) activeDrawingWindow = {};
  if (activeWindow == window) activeWindow = activeDrawingWindow;
}

}  // namespace nibbets
