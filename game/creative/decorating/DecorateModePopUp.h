#pragma once

#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/windows/UserInterfaceBase.h"
#include "game/creative/decorating/IDecoratable.h"

namespace nibbets {

// The window in which the house is decorated. While it is open every wall and floor has a button; a tap on one brings up
// the patterns for it, in tabs.
class DecorateModePopUp : public UserInterfaceBase {
 public:
  using Callback = std::function<void()>;

  Ref<SceneObject> categoryTabTemplate;
  std::vector<Ref<SceneObject>> wallTabs, floorTabs;  // the panels with the patterns
  Ref<UiRect> closeButtonRectTransform;
  Ref<UiRect> mainWindow;  // slides in from the left
  float mainWindowOffset = -125;
  Ref<UiRect> tabRectTransform;  // the column of tabs
  float minTabHeight = 200, maxTabHeight = 650, extraHeigth = 20;
  Ref<UiRect> tabLight;  // marks the open tab
  SoundItem uiClickSound;

  bool coversHouse() const override { return false; }
  void Open() override;  // closes a window that is open already
  void ButtonClose();
  void Close() override;
  void TweenOpen() override;
  void TweenClose() override;
  void TweenCloseInMotion() override;

  void OpenMainWindow(const TypeInfo& kind, Callback action = {});
  void CloseMainWindow(Callback action = {});
  void ClickTab(int index);
  void ClickArrowNext() { ClickNeighbour(1); }
  void ClickArrowPrev() { ClickNeighbour(-1); }
  void PlayUIClickSound();
  int ActiveTab() const { return activeTab; }

  void onStarted() override;
  static void describe(Type<DecorateModePopUp>& type);

 private:
  using Tabs = std::vector<Ref<SceneObject>>;
  void BeginDecorating();
  void EndDecorating();
  void Shrink();
  void SetUpTabs(Tabs& tabs);
  void AddCategoryTab();
  static void ShowSample(const SceneObject& tab, const SceneObject& panel);
  void ClickNeighbour(int step);
  void SlideTo(float x, float time, Callback action);
  float HiddenOffset() const;

  bool isDecorating = false;
  int activeTab = 0;
  Tabs* currentTabList = nullptr;
  Tabs categoryTabs;  // shared by walls and floors
  Tween slide;
};

}  // namespace nibbets
