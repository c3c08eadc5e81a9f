#pragma once

#include "game/backbone/saving/SaveDataContainer.h"
#include "game/backbone/windows/UserInterfaceBase.h"

namespace nibbets {

// Keeps the active window, and one more that may lie over it. While a window is open, the house below it cannot be
// touched.
class UIManager : public Component {
 public:
  enum Button { MinigamesButton = 0 };
  static constexpr const char* BUTTON_FIRST_ANIM_SAVED_DATA_STRING = "Button_First_Animation";
  static inline Single<UIManager> Instance;
  static inline StaticEvent<bool> OnShowUI;  // the scene shows or hides its buttons

  // Closes the window that was active before. With an empty `window`, no window is active any more.
  void SetActiveWindow(Ref<UserInterfaceBase> window, bool changeTouchValue);
  void SetActiveDrawingWindow(Ref<UserInterfaceBase> window, bool changeTouchValue);
  void RemoveActiveWindow() { SetActiveWindow({}, true); }
  void RemoveActiveWindowWithoutClose() { activeWindow = {}; }
  void RemoveActiveDrawingWindowWithoutClose(Ref<UserInterfaceBase> window);
  Ref<UserInterfaceBase> GetActiveWindow() const { return activeWindow; }
  static bool IsHouseCovered() { return Instance && Instance->activeWindow && Instance->activeWindow->coversHouse(); }

  void ShowUI(bool active, bool) { OnShowUI(active); }
  void CloseUI(bool, const std::function<void()>&) {}

  // Whether the first animation of a button in the house has been played.
  void SetButtonFirstAnimationCompleted(Button button, bool animPlayed) { buttonFirstAnimations->SetValue(button, animPlayed); }
  bool GetButtonFirstAnimationCompleted(Button button) { return buttonFirstAnimations->GetValue(button) != 0; }

  void onCreated() override;

 private:
  void OnActiveSceneChanged() { SetActiveWindow({}, true); }
  static void EnableTouches(bool changeTouchValue, bool enable);

  std::optional<SaveDataContainer<int>> buttonFirstAnimations;
  Ref<UserInterfaceBase> activeWindow;
  Ref<UserInterfaceBase> activeDrawingWindow;
};

}  // namespace nibbets
