/*
 * Binds the names used in scene files to the framework's component types, and then has SDKDebug
 * register its own names. The strings are written out separately from the classes, so renaming a
 * class does not change the name that it is registered under.
 */
#include "framework/FrameworkTypes.h"

#include "framework/Loader.h"
#include "framework/SDKDebug.h"
#include "framework/Zelkaro.h"
#include "framework/analytics/FirebaseWrapper.h"
#include "framework/analytics/SceneFPSTracker.h"
#include "framework/configuration/PackageVersions.h"
#include "framework/device/DeepLinkingManager.h"
#include "framework/device/KivoTools.h"
#include "framework/privacy/ConfirmationDialogPopup.h"
#include "framework/privacy/ParentalGate.h"
#include "framework/privacy/PrivacyPolicyPopupController.h"
#include "framework/privacy/PrivacyPolicyPopupOpener.h"
#include "framework/saving/FileWrapper.h"

namespace nibbets {

void registerFramework() {
  Types::add<Zelkaro>("Zelkaro");
  Types::add<FileWrapper>("FileWrapper");
  // The registered name has a prefix that the class name lacks, so looking this component up by
  // its bare class name would not match.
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
  // Not a component registration: this call passes no type or name, and leaves the choice of names
  // to SDKDebug.
  SDKDebug::RegisterNames();
}

}  // namespace nibbets
