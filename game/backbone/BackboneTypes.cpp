/*
 * Enters the backbone's classes into the type table under the names by which scene files refer to
 * them. The classes are sorted into five private groups, which registerBackbone runs one after the
 * other. A new class needs its header above and one line in the group that fits.
 */
#include "game/backbone/BackboneTypes.h"

#include "game/backbone/GameManager.h"
#include "game/backbone/JumperDropEventSO.h"
#include "game/backbone/SceneTransitionManager.h"
#include "game/backbone/TimerManager.h"
#include "game/backbone/camera/CameraController.h"
#include "game/backbone/camera/CameraHelpers.h"
#include "game/backbone/camera/DraggableCameraSubscriptionHandler.h"
#include "game/backbone/saving/SavedInfoManager.h"
#include "game/backbone/sounds/AudioReferences.h"
#include "game/backbone/sounds/HushedSound.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/backbone/windows/CanvasReferences.h"
#include "game/backbone/windows/CanvasSafeArea.h"
#include "game/backbone/windows/CreditsTabUI.h"
#include "game/backbone/windows/SettingsPopUpUI.h"
#include "game/backbone/windows/SkeletonGraphicRespectRectTransform.h"
#include "game/backbone/windows/SliderToggle.h"
#include "game/backbone/windows/UIButtonScaler.h"
#include "game/backbone/windows/UIManager.h"
#include "game/backbone/windows/UIScaler.h"
#include "game/backbone/windows/UIWorldPositionFollower.h"
#include "game/backbone/windows/WindowVeil.h"
#include "services/ads_analytics/PanelAdController.h"

namespace nibbets {
namespace {

// The text is the name in the scene files and is independent of the C++ name. When a class is
// renamed, the text must stay, or existing scenes no longer find it. JumperDropEventSO is a data
// asset and not a component, but is registered in the same way.
void registerManagers() {
  Types::add<GameManager>("GameManager");
  Types::add<SceneTransitionManager>("SceneTransitionManager");
  Types::add<TimerManager>("TimerManager");
  Types::add<SavedInfoManager>("SavedInfoManager");
  Types::add<TouchControls>("TouchControls");
  Types::add<UIManager>("UIManager");
  Types::add<PanelAdController>("PanelAdController");
  Types::add<JumperDropEventSO>("JumperDropEventSO");
}

// Holds the data classes of the sounds too, since they are looked up by name just like the
// components.
void registerSounds() {
  Types::add<SoundManager>("SoundManager");
  Types::add<SoundManagerData>("SoundManagerData");
  Types::add<SoundObject>("SoundObject");
  Types::add<HushedSound>("HushedSound");
  Types::add<DestroySelf>("DestroySelf");
  Types::add<AudioReferences>("AudioReferences");
  Types::add<AudioController>("AudioController");
}

// Several of these small camera classes share a header, so the list here is longer than the list
// of camera includes.
void registerCameras() {
  Types::add<CameraController>("CameraController");
  Types::add<CameraHysteresis>("CameraHysteresis");
  Types::add<LockCameraYZ>("LockCameraYZ");
  Types::add<DraggableCameraSubscriptionHandler>("DraggableCameraSubscriptionHandler");
  Types::add<ResizeHouseCamera>("ResizeHouseCamera");
  Types::add<CopyMainCameraSettings>("CopyMainCameraSettings");
  Types::add<Parallax>("Parallax");
  Types::add<BackgroundResize>("BackgroundResize");
}

// Parts from which windows are built; whole settings screens are in the next group.
void registerWidgets() {
  Types::add<CanvasReferences>("CanvasReferences");
  Types::add<CanvasSafeArea>("CanvasSafeArea");
  Types::add<UIScaler>("UIScaler");
  Types::add<UIButtonScaler>("UIButtonScaler");
  Types::add<WindowVeil>("WindowVeil");
  Types::add<UIWorldPositionFollower>("UIWorldPositionFollower");
  Types::add<SliderToggle>("SliderToggle");
  Types::add<SkeletonGraphicRespectRectTransform>("SkeletonGraphicRespectRectTransform");
  Types::add<CreditLine>("CreditLine");
  Types::add<CreditsTabUI>("CreditsTabUI");
}

void registerScreens() {
  Types::add<SettingsPopUpUI>("SettingsPopUpUI");
  Types::add<SettingsTabUI>("SettingsTabUI");
}

}  // namespace

// The groups are visible only in this file, so a new group has no effect until it is called here.
void registerBackbone() {
  registerManagers();
  registerSounds();
  registerCameras();
  registerWidgets();
  registerScreens();
}

}  // namespace nibbets
