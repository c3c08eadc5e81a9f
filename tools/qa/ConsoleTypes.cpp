/*
 * Registers the console's component types under the names that scene files use, then books two
 * start-up hooks. registerConsole() is the single entry point: it adds the console's own types,
 * calls registerPerformance() and registerServicePages() for the rest, and finally hands the log
 * capture and the listener to Engine::onLoad().
 */
#include "tools/qa/ConsoleTypes.h"

#include "engine/core/Engine.h"
#include "tools/qa/ActionButton.h"
#include "tools/qa/AdServiceData.h"
#include "tools/qa/ConsoleEar.h"
#include "tools/qa/ContentAB.h"
#include "tools/qa/ContentGeneral.h"
#include "tools/qa/ContentIntegrationTest.h"
#include "tools/qa/ContentSDKDebugging.h"
#include "tools/qa/ContentSavedData.h"
#include "tools/qa/ContentStats.h"
#include "tools/qa/DebugConsole.h"
#include "tools/qa/EventTrigger.h"
#include "tools/qa/FrameworkIntegrationTests.h"
#include "tools/qa/IntegrationTestController.h"
#include "tools/qa/UprightSheet.h"
#include "tools/qa/performance/PerformanceMonitor.h"
#include "tools/qa/performance/PerformancePopUp.h"
#include "tools/qa/services/ServiceTypes.h"

namespace nibbets {

// Groups the types of the performance display; registerConsole() calls it, so it needs no call
// from elsewhere.
static void registerPerformance() {
  Types::add<PerformancePopUp>("PerformancePopUp");
  Types::add<PerformanceMonitor>("PerformanceMonitor");
  Types::add<Indicator>("Indicator");
  Types::add<Graph>("Graph");
  Types::add<BackgroundRenderer>("BackgroundRenderer");
  Types::add<UILineRenderer>("UILineRenderer");
}

// A new console component that scenes refer to needs a line here. Renaming a class is harmless as
// long as its string stays, but changing the string breaks scenes that contain it.
void registerConsole() {
  Types::add<DebugConsole>("DebugConsole");
  Types::add<Console>("Console");
  Types::add<ConsoleInput>("ConsoleInput");
  Types::add<ActionButton>("ActionButton");
  Types::add<ButtonResize>("ButtonResize");
  Types::add<EventTrigger>("EventTrigger");
  Types::add<LogEntry>("LogEntry");
  Types::add<ContentText>("ContentText");
  Types::add<ContentAds>("ContentAds");
  Types::add<AdServiceData>("AdServiceData");
  Types::add<ContentSDKDebugging>("ContentSDKDebugging");
  Types::add<SDKDebuggingEntry>("SDKDebuggingEntry");
  Types::add<SDKDebuggingLogEntry>("SDKDebuggingLogEntry");
  Types::add<ContentStats>("ContentStats");
  Types::add<ContentIntegrationTest>("ContentIntegrationTest");
  Types::add<IntegrationTestEntry>("IntegrationTestEntry");
  Types::add<IntegrationTestController>("IntegrationTestController");
  // The registered name need not equal the class name: this one and the next carry a prefix, which
  // scene files must spell out.
  Types::add<ZelkaroIntroTest>("Zelkaro.ZelkaroIntroTest");
  Types::add<DummyTest>("Zelkaro.DummyTest");
  // Pairs the text of each value with the enumerator. A new storage type that scenes should be
  // able to choose needs its own pair.
  Types::enumeration<SnapshotStorageType>("SnapshotStorageType", {{"Local", SnapshotStorageType::Local}, {"Online", SnapshotStorageType::Online}});
  Types::add<ContentSavedData>("ContentSavedData");
  Types::add<SavedDataSnapshotEntry>("SavedDataSnapshotEntry");
  Types::add<CreateSnapshotPopup>("CreateSnapshotPopup");
  Types::add<LoginForm>("LoginForm");
  Types::add<ContentGeneral>("ContentGeneral");
  Types::add<ContentAB>("ContentAB");
  Types::add<ABTestGroup>("ABTestGroup");
  Types::add<ABTestVariantGroup>("ABTestVariantGroup");
  Types::add<UprightSheet>("UprightSheet");
  registerPerformance();
  registerServicePages();
  // Both functions are passed on, not called here, so neither log capture nor the listener is
  // active when registerConsole() returns. They share the same order number, so neither should
  // rely on running after the other.
  Engine::onLoad(-100, "log capture", DebugConsole::RegisterLogs);
  Engine::onLoad(-100, "console", ConsoleEar::Register);
}

}  // namespace nibbets
