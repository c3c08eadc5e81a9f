/*
 * Runs the decorating mode: it swaps the house's touch handling for the decorating one and slides
 * a window of pattern tabs in and out. `Open` leads to `BeginDecorating`, and `isDecorating` lets
 * `EndDecorating` undo that once, whoever closes the window. `OpenMainWindow` picks the wall or
 * floor panels and fits one set of tab buttons, shared by both kinds, to them. Closing hangs on
 * the slide: when it completes, its callback finishes the close and then switches the pattern
 * window off.
 */
#include "game/creative/decorating/DecorateModePopUp.h"

#include <algorithm>
#include <stdexcept>

#include "engine/motion/TweenMaker.h"
#include "engine/ui/Button.h"
#include "engine/ui/Layouts.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/backbone/windows/UIButtonScaler.h"
#include "game/backbone/windows/UIManager.h"
#include "game/creative/decorating/DecorationController.h"
#include "game/creative/decorating/DecorationFloorParameterSO.h"
#include "game/creative/decorating/DecorationTouchController.h"
#include "game/creative/decorating/DecorationWallParameterSO.h"
#include "game/creative/frames/HouseDrawingsController.h"
#include "game/house/HouseTouchController.h"
#include "game/house/things/ItemManager.h"
#include "game/minigames/MinigameManager.h"
#include "game/progression/hints/ActionHintManager.h"
#include "game/progression/hints/HintManager.h"
#include "game/progression/hints/PetsHint.h"

namespace nibbets {

void DecorateModePopUp::onStarted() {
  DecorationController::Instance->popUpWindow = this;
  // Parks the pattern window where its first slide begins. With an offset of -125, a width of 600
  // and a scale of 1.5, `HiddenOffset` gives -125 - 900 = -1025.
  mainWindow->setAnchoredPosition({HiddenOffset(), 0});
  object->setActive(false);
}

void DecorateModePopUp::PlayUIClickSound() { SoundManager::Play(&uiClickSound); }

// ---- Into decorating and out of it

void DecorateModePopUp::Open() {
  // `ButtonClose` plays the click itself, hence the return before the sound below. While the
  // window is moving, a press does nothing but make the sound.
  if (isOpen() && !isMoving()) return ButtonClose();
  PlayUIClickSound();
  if (!isMoving()) BeginDecorating();
}

void DecorateModePopUp::ButtonClose() {
  Close();
  PlayUIClickSound();
}

// Calls `EndDecorating` here rather than in `ButtonClose`, since another window that opens closes this one, too.
void DecorateModePopUp::Close() {
  // The flag is cleared as it is read, so a second `Close` does not bring the house's controls
  // back twice.
  if (std::exchange(isDecorating, false)) EndDecorating();
  UserInterfaceBase::Close();
}

// `TweenOpen` cancels all touches, so that the player drops what is being carried. `SetInterface` has to come after that, since
// it forgets touches without ending them.
void DecorateModePopUp::BeginDecorating() {
  auto& controller = *DecorationController::Instance;
  UIManager::Instance->ShowUI(false, false);
  if (PetsHint::Instance) PetsHint::Instance->StopAnim();
  if (ActionHintManager::Instance) ActionHintManager::Instance->HideHints();
  HintManager::Instance->HideAllHints();
  if (HouseDrawingsController::Instance) HouseDrawingsController::Instance->ShowDrawingSlots(false, true);  // hides only empty frames
  isDecorating = true;
  TweenOpen();
  controller.EnableDecoratableButtons(true);
  TouchControls::Instance->SetInterface(std::make_shared<DecorationTouchController>(controller.draggable));
  TouchControls::Instance->EnableTouches(true);
}

void DecorateModePopUp::EndDecorating() {
  auto& controller = *DecorationController::Instance;
  UIManager::Instance->ShowUI(true, false);
  HintManager::Instance->ShowAllHints();
  ItemManager::Instance->TryShowItemClickHint(false);
  const bool canDraw = MinigameManager::Instance->GetMinigameState(Minigame::Drawing) == MinigameState::Unlocked;
  if (canDraw && HouseDrawingsController::Instance) HouseDrawingsController::Instance->ShowDrawingSlots(true, true);
  // Leaving in the middle of a pull has to end it, or the surfaces would keep their shine.
  controller.StopPull();
  controller.EnableDecoratableButtons(false);
  TouchControls::Instance->SetInterface(std::make_shared<HouseTouchController>());
}

void DecorateModePopUp::TweenOpen() {
  // Set before the object is shown, so that the button grows from nothing.
  closeButtonRectTransform->transform->setLocalScale(0);
  object->setActive(true);
  setMoving(true);
  EnableEventSystem(false);
  UIManager::Instance->SetActiveWindow(this, true);
  scaleTween = tween(closeButtonRectTransform).scaleTo(1, tweenSpeed).ease(Ease::OutExpo).onComplete([this] { FinishOpening(); });
}

// Gives up the place as active window at once, whereas `TweenCloseInMotion` leaves that to the
// callback in `Shrink`.
void DecorateModePopUp::TweenClose() {
  UIManager::Instance->RemoveActiveWindow();
  Shrink();
}

void DecorateModePopUp::TweenCloseInMotion() { Shrink(); }

void DecorateModePopUp::Shrink() {
  setMoving(true);
  EnableEventSystem(false);
  // An opening tween that is still running would pull the scale back to 1, so it and the button's
  // own tween are stopped first.
  scaleTween.cancel();
  if (const auto scaler = closeButtonRectTransform->object->get<UIButtonScaler>()) scaler->CancelActiveTween(false);
  scaleTween = tween(closeButtonRectTransform).scaleTo(0, tweenSpeed).ease(Ease::OutExpo);
  CloseMainWindow([this] {
    // By the end of the slide another window may be the active one, and that one must not be
    // removed.
    if (UIManager::Instance->GetActiveWindow() == Ref<UserInterfaceBase>(this)) UIManager::Instance->RemoveActiveWindow();
    FinishClosing();
  });
}

// ---- The patterns

float DecorateModePopUp::HiddenOffset() const { return mainWindowOffset - mainWindow->width() * mainWindow->transform->localScale().x; }

void DecorateModePopUp::SlideTo(float x, float time, Callback action) {
  // Two slides at once would fight over the same position.
  slide.cancel();
  slide = tween(mainWindow).moveAnchoredXTo(x, time).ease(Ease::OutExpo).onComplete(std::move(action));
}

void DecorateModePopUp::OpenMainWindow(const TypeInfo& kind, Callback action) {
  // Kinds are told apart by address. One that is neither wall nor floor throws before anything is
  // shown.
  const bool isWall = &kind == &typeOf<DecorationWallParameterSO>();
  if (!isWall && &kind != &typeOf<DecorationFloorParameterSO>())
    throw std::invalid_argument("There are no patterns of the kind " + kind.name + " to choose from");
  // Tabs are only created in an active window, so that their buttons are ready to be connected.
  mainWindow->object->setActive(true);
  SetUpTabs(isWall ? wallTabs : floorTabs);
  SlideTo(mainWindowOffset, tweenSpeed, std::move(action));
}

void DecorateModePopUp::CloseMainWindow(Callback action) {
  // Closing takes two thirds of the opening time, so 0.2 for a `tweenSpeed` of 0.3. The caller's
  // action runs while the window is still active; only then is it switched off.
  SlideTo(HiddenOffset(), tweenSpeed / 1.5f, [this, action = std::move(action)] {
    if (action) action();
    mainWindow->object->setActive(false);
  });
}

void DecorateModePopUp::SetUpTabs(Tabs& tabs) {
  // Choosing a surface of the same kind again keeps the tab that was open last.
  if (currentTabList == &tabs) return;
  currentTabList = &tabs;
  for (auto* list : {&wallTabs, &floorTabs})
    for (auto& panel : *list) panel->setActive(list == &tabs);
  // The list must hold at least one panel, since `front` and `ClickTab(0)` below need a tab
  // button.
  const auto count = tabs.size();
  while (categoryTabs.size() < count) AddCategoryTab();
  // Buttons are kept for reuse: after 5 wall tabs, 3 floor tabs hide the last 2.
  for (std::size_t i = 0; i < categoryTabs.size(); ++i) {
    categoryTabs[i]->setActive(i < count);
    if (i < count) ShowSample(*categoryTabs[i], *tabs[i]);
  }
  const float spacing = tabRectTransform->object->get<VerticalLayout>()->spacing;
  const float each = UiRect::of(categoryTabs.front().get())->height() + spacing + extraHeigth;
  // With 130 for each tab and the default limits, 3 tabs take 390, a single one is raised to 200,
  // and 6 are cut from 780 to 650.
  tabRectTransform->setHeight(glm::clamp(each * static_cast<float>(count), minTabHeight, maxTabHeight));
  ClickTab(0);
}

void DecorateModePopUp::AddCategoryTab() {
  // The handler keeps its own copy of the index, which stays right because buttons are only added
  // at the end.
  const int index = static_cast<int>(categoryTabs.size());
  const auto tab = instantiate(categoryTabTemplate, Ref<Transform>(tabRectTransform->transform));
  tab->getInChildren<Button>()->onClick.add([this, index] { ClickTab(index); });
  categoryTabs.push_back(tab);
}

// Shows the first pattern of a tab on the tab itself, for players who cannot read.
void DecorateModePopUp::ShowSample(const SceneObject& tab, const SceneObject& panel) {
  const auto first = panel.getInChildren<DecorationUIButton>(Inactive::Include);
  const auto sample = tab.transform->find("Sample");
  // A panel without patterns, or a tab without a "Sample" child, leaves the tab's picture as it
  // is.
  if (first && sample) sample->object->get<Image>()->setSprite(first->parameterSet->Swatch());
}

void DecorateModePopUp::ClickTab(int index) {
  activeTab = index;
  for (std::size_t i = 0; i < currentTabList->size(); ++i) (*currentTabList)[i]->setActive(static_cast<int>(i) == index);
  // The light becomes a child of the tab before it is placed, since its anchored position is
  // relative to the parent.
  tabLight->transform->setParent(categoryTabs.at(static_cast<std::size_t>(index))->transform);
  tabLight->setAnchoredPosition({0, 0});
  PlayUIClickSound();
}

// Does nothing until the player has chosen a surface, since there are no tabs before that.
void DecorateModePopUp::ClickNeighbour(int step) {
  if (!currentTabList) return;
  const int count = static_cast<int>(currentTabList->size());
  // Adding `count` keeps the sum from going below 0: of 5 tabs, a step of -1 from tab 0 gives 4 %
  // 5 = 4, and a step of 1 from tab 4 gives 10 % 5 = 0.
  ClickTab((activeTab + step + count) % count);
}

void DecorateModePopUp::describe(Type<DecorateModePopUp>& type) {
  using W = DecorateModePopUp;
  // The strings are separate from the C++ names: renaming a member leaves its registered name as
  // it was.
  type.base<UserInterfaceBase>()
      .field("categoryTabTemplate", &W::categoryTabTemplate)
      .field("wallTabs", &W::wallTabs)
      .field("floorTabs", &W::floorTabs);
  type.field("closeButtonRectTransform", &W::closeButtonRectTransform)
      .field("mainWindow", &W::mainWindow)
      .field("mainWindowOffset", &W::mainWindowOffset);
  type.field("tabRectTransform", &W::tabRectTransform).field("tabLight", &W::tabLight).field("uiClickSound", &W::uiClickSound);
  type.field("minTabHeight", &W::minTabHeight).field("maxTabHeight", &W::maxTabHeight).field("extraHeigth", &W::extraHeigth);
  type.method("ButtonClose", &W::ButtonClose).method("ClickArrowNext", &W::ClickArrowNext).method("ClickArrowPrev", &W::ClickArrowPrev);
}

}  // namespace nibbets
