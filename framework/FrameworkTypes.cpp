#include "framework/FrameworkTypes.h"

#include "engine/core/Engine.h"
#include "framework/ConfirmationDialogPopup.h"
#include "framework/DeepLinkingManager.h"
#include "framework/FileWrapper.h"
#include "framework/FirebaseWrapper.h"
#include "framework/KivoTools.h"
#include "framework/Loader.h"
#include "framework/PackageVersions.h"
#include "framework/ParentalGate.h"
#include "framework/PrivacyPolicyPopupController.h"
#include "framework/SDKDebug.h"
#include "framework/SceneFPSTracker.h"
#include "framework/Zelkaro.h"
#include "services/ads_analytics/IronSourceWrapper.h"
#include "services/ads_analytics/SoomlaWrapper.h"
#include "services/ads_analytics/TestAdsController.h"
#include "tools/qa/ActionButton.h"
#include "tools/qa/ContentAB.h"
#include "tools/qa/ContentGeneral.h"
#include "tools/qa/ContentIntegrationTest.h"
#include "tools/qa/ContentSDKDebugging.h"
#include "tools/qa/ContentSavedData.h"
#include "tools/qa/ContentStats.h"
#include "tools/qa/DebugConsole.h"
#include "tools/qa/EventTrigger.h"

namespace nibbets {
namespace {

void RegisterFramework() {
  Types::add<Zelkaro>("Zelkaro");
  Types::add<FileWrapper>("FileWrapper");
  Types::add<FirebaseWrapper>("FirebaseWrapper");
  Types::add<KivoTools>("KivoTools");
  Types::add<SceneFPSTracker>("SceneFPSTracker");
  Types::add<Loader>("Loader");
  Types::add<ProgressBar>("ProgressBar");
  Types::add<IntroSoundController>("IntroSoundController");
  Types::add<OrientationFix>("OrientationFix");
  Types::add<IntroSceneController>("IntroSceneController");
  Types::add<ParentalGate>("ParentalGate");
  Types::add<ParentalGateButtonLock>("ParentalGateButtonLock");
  Types::add<ConfirmationDialogPopup>("ConfirmationDialogPopup");
  Types::add<DeepLinkConfigObject>("DeepLinkConfigObject");
  Types::add<DeepLinkingManager>("DeepLinkingManager");
  Types::add<PrivacyPolicyPopupController>("PrivacyPolicyPopupController");
  Types::add<PrivacyPolicyCallbacks>("PrivacyPolicyCallbacks");
  Types::add<ZelkaroBasePackageVersions>("ZelkaroBasePackageVersions");
  Types::add<ZelkaroIntroV4PackageVersions>("ZelkaroIntroV4PackageVersions");
  Types::add<FirebaseCorePackageVersions>("FirebaseCorePackageVersions");
  SDKDebug::RegisterNames();
}

void RegisterAds() {
  Types::add<TestAdsController>("TestAdsController");
  Types::add<TestAdsReferences>("TestAdsReferences");
  Types::add<TestAdsEvents>("TestAdsEvents");
  Types::add<SoomlaPackageVersions>("SoomlaPackageVersions");
  Types::add<IronSourceMediationPackageVersions>("IronSourceMediationPackageVersions");
}

void RegisterConsole() {
  Types::add<DebugConsole>("DebugConsole");
  Types::add<Console>("Console");
  Types::add<ConsoleInput>("ConsoleInput");
  Types::add<ActionButton>("ActionButton");
  Types::add<ButtonResize>("ButtonResize");
  Types::add<EventTrigger>("EventTrigger");
  Types::add<LogEntry>("LogEntry");
  Types::add<ContentText>("ContentText");
  Types::add<ContentAds>("ContentAds");
  Types::add<ContentSDKDebugging>("ContentSDKDebugging");
  Types::add<SDKDebuggingEntry>("SDKDebuggingEntry");
  Types::add<SDKDebuggingLogEntry>("SDKDebuggingLogEntry");
  Types::add<ContentStats>("ContentStats");
  Types::add<ContentIntegrationTest>("ContentIntegrationTest");
  Types::add<ContentSavedData>("ContentSavedData");
  Types::add<ContentGeneral>("ContentGeneral");
  Types::add<ContentAB>("ContentAB");
}

}  // namespace

void InstallFramework() {
  RegisterFramework();
  RegisterAds();
  RegisterConsole();
  Engine::onLoad(-100, "log capture", DebugConsole::RegisterLogs);
  Engine::onLoad(0, "ad network 7", IronSourceWrapper::RegisterAdService);
  Engine::onLoad(0, "ad quality", SoomlaWrapper::Init);
}

}  // namespace nibbets
