#include "framework/FrameworkTypes.h"

#include "framework/ConfirmationDialogPopup.h"
#include "framework/DeepLinkingManager.h"
#include "framework/FileWrapper.h"
#include "framework/FirebaseWrapper.h"
#include "framework/KivoTools.h"
#include "framework/Loader.h"
#include "framework/PackageVersions.h"
#include "framework/ParentalGate.h"
#include "framework/PrivacyPolicyPopupController.h"
#include "framework/PrivacyPolicyPopupOpener.h"
#include "framework/SDKDebug.h"
#include "framework/SceneFPSTracker.h"
#include "framework/Zelkaro.h"

namespace nibbets {

void registerFramework() {
  Types::add<Zelkaro>("Zelkaro");
  Types::add<FileWrapper>("FileWrapper");
  Types::add<FirebaseWrapper>("Zelkaro.FirebaseWrapper");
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
  Types::add<PrivacyPolicyPopupOpener>("PrivacyPolicyPopupOpener");
  Types::add<PrivacyPolicyCallbacks>("PrivacyPolicyCallbacks");
  Types::add<ZelkaroBasePackageVersions>("ZelkaroBasePackageVersions");
  Types::add<ZelkaroIntroV4PackageVersions>("ZelkaroIntroV4PackageVersions");
  Types::add<FirebaseCorePackageVersions>("FirebaseCorePackageVersions");
  SDKDebug::RegisterNames();
}

}  // namespace nibbets
