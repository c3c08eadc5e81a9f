/*
 * Starts the services in a fixed order, saved data first, and then passes the engine's frame,
 * pause and quit calls on to them. Advertisements are optional: each use checks
 * HostedAds::current, and without it the overlay is kept hidden.
 */
#include "framework/Zelkaro.h"

#include "engine/platform/Platform.h"
#include "framework/HostedAds.h"
#include "framework/SDKDebug.h"
#include "framework/analytics/FPSTrackerController.h"
#include "framework/configuration/ABTesting.h"
#include "framework/configuration/AppConfig.h"
#include "framework/device/SystemUtils.h"
#include "framework/saving/SavedData.h"

namespace nibbets {

// `Zelkaro` is created first, because other components read saved data when they are created; it is told of the end
// last, so that it saves the changes that they make then.
void Zelkaro::describe(Type<Zelkaro>& type) { type.order(Hook::Created, -1000).order(Hook::Quit, 1000); }

void Zelkaro::onCreated() {
  // A duplicate leaves here, before it can replace the shared overlay or run Init a second time.
  if (!instance.claim(this, Duplicate::DestroyObjectNow)) return;
  const auto overlay = transform->find(AD_OVERLAY_NAME);
  adOverlay = overlay ? Ref<SceneObject>(overlay->object) : Ref<SceneObject>();
  SetOverlay(false);
  object->surviveSceneChanges();
  Init();
}

void Zelkaro::SetOverlay(bool show) {
  // The state is compared first, because onFrame calls this every frame; the object is touched
  // only on a change.
  if (*adOverlay && (*adOverlay)->isActiveItself() != show) (*adOverlay)->setActive(show);
}

void Zelkaro::Init() {
  Log::info("Bundle ID: " + SystemUtils::GetBundleID() + ", platform: " + Platform::kind + ", package version: " + AppConfig::PACKAGE_VERSION);
  SavedData::Init();
  AppConfig::Init();
  ABTesting::Init();
  if (const auto ads = *HostedAds::current) ads->Init();
  FPSTrackerController::Init();
  SDKDebug::InitDebugService(SDKDebug::ServiceName::StatsTracker);
}

void Zelkaro::onFrame() {
  // Only the claimed instance drives the services, so a duplicate cannot update them twice in one
  // frame.
  if (instance.get() != this) return;
  SavedData::Update();
  AppConfig::Update();
  const auto ads = *HostedAds::current;
  if (ads) ads->Update();
  FPSTrackerController::Update();
  SetOverlay(ads && ads->IsShowing());
}

void Zelkaro::onPaused(bool paused) {
  if (const auto ads = *HostedAds::current) ads->OnPause(paused);
}

void Zelkaro::onQuit() {
  // The advertisements hear of the end before the save, so that anything they change in the saved
  // data is still included.
  if (const auto ads = *HostedAds::current) ads->OnQuit();
  SavedData::Save();
}

}  // namespace nibbets
