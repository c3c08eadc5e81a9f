/*
 * Ties the advertisement code to the engine in two ways. `Types::add` gives a class the name under
 * which scene files refer to it, and `Engine::onLoad` takes a static function that is to run at
 * load time. `registerAds` is the entry from outside; it calls four helpers, local to this file,
 * for places in scenes, networks, analytics and pulse. A new component or network needs its entry
 * here, or neither the scenes nor the ad manager learn of it through this path.
 */
#include "services/ads_analytics/AdTypes.h"

#include "engine/core/Engine.h"
#include "services/ads_analytics/AdHosting.h"
#include "services/ads_analytics/BasePackageConnector.h"
#include "services/ads_analytics/InGameAdUnitClickHandler.h"
#include "services/ads_analytics/analytics/ABTestObjectEnabler.h"
#include "services/ads_analytics/analytics/AnalyticsWrapper.h"
#include "services/ads_analytics/analytics/EngineAnalyticsWrapper.h"
#include "services/ads_analytics/analytics/FPSTrackerListener.h"
#include "services/ads_analytics/analytics/FirebaseAdTrackingListener.h"
#include "services/ads_analytics/analytics/KivoIntroAnalyticsTracker.h"
#include "services/ads_analytics/analytics/SingularAdTracking.h"
#include "services/ads_analytics/analytics/SingularWrapper.h"
#include "services/ads_analytics/networks/IronSourceWrapper.h"
#include "services/ads_analytics/networks/KidozWrapper.h"
#include "services/ads_analytics/networks/KivoAds.h"
#include "services/ads_analytics/networks/KivoAdsWrapper.h"
#include "services/ads_analytics/networks/SoomlaWrapper.h"
#include "services/ads_analytics/networks/SuperAwesomeWrapper.h"
#include "services/ads_analytics/networks/TestAdsController.h"
#include "services/ads_analytics/pulse/KivoPulseAdTracker.h"
#include "services/ads_analytics/pulse/KivoPulsePackageVersions.h"
#include "services/ads_analytics/pulse/KivoPulseWrapper.h"

namespace nibbets {
namespace {

// A network's wrapper appears twice: as a type for the scenes, and as a hook through which its
// service gets to `AdServices::Register` before the first scene. `KivoAds` and the package version
// classes have only the type entry. The quoted name is separate from the C++ name, as with
// "Zelkaro.Ads.KivoAds" for `KivoAds`: the class may be renamed freely, but a changed string no
// longer matches the scenes that use it.
void registerNetworks() {
  Types::add<IronSourceWrapper>("Zelkaro.IronSourceWrapper");
  Types::add<KidozWrapper>("Zelkaro.KidozWrapper");
  Types::add<SuperAwesomeWrapper>("Zelkaro.SuperAwesomeWrapper");
  Types::add<SoomlaWrapper>("Zelkaro.SoomlaWrapper");
  Types::add<KivoAdsWrapper>("Zelkaro.Ads.KivoAdsWrapper");
  Types::add<KivoAds>("Zelkaro.Ads.KivoAds");
  Types::add<SoomlaPackageVersions>("SoomlaPackageVersions");
  Types::add<IronSourceMediationPackageVersions>("IronSourceMediationPackageVersions");
  Types::add<KidozPackageVersions>("KidozPackageVersions");
  Types::add<SuperAwesomePackageVersions>("SuperAwesomePackageVersions");
  Types::add<KivoAdsPackageVersions>("KivoAdsPackageVersions");
  Engine::onLoad(0, "ad network 7", IronSourceWrapper::RegisterAdService);
  Engine::onLoad(0, "ad network 4", KidozWrapper::RegisterAdService);
  Engine::onLoad(0, "ad network 3", SuperAwesomeWrapper::RegisterAdService);
  Engine::onLoad(0, "ad network 17", KivoAdsWrapper::RegisterAdService);
  // Hooked in through `Init`, not through a `RegisterAdService` as the four networks above are.
  Engine::onLoad(0, "ad quality", SoomlaWrapper::Init);
}

// `InGameAdUnit::describe` exposes fields of both enum types, so their values need names as well
// as the component itself.
void registerPlacesInScenes() {
  using Unit = InGameAdUnit;
  using enum Unit::RenderType;
  using enum Unit::Ratio;
  // A value added to `RenderType` or `Ratio` needs a pair in its table here too, otherwise it has
  // no name for scenes.
  Types::enumeration<Unit::RenderType>("InGameAdUnit.RenderType", {{"UI", UI}, {"Mesh", Mesh}, {"Sprite", Sprite}});
  Types::enumeration<Unit::Ratio>("InGameAdUnit.Ratio",
                                  {{"Box", Box}, {"Portrait", Portrait}, {"Landscape", Landscape}, {"WideLandscape", WideLandscape}});
  Types::add<InGameAdUnit>("InGameAdUnit");
  Types::add<InGameAdUnitClickHandler>("InGameAdUnitClickHandler");
}

// `ABTestObjectEnabler` hides its object on creation, so a scene that uses it depends on this
// entry to keep the object out of sight.
void registerAnalytics() {
  Types::add<AnalyticsWrapper>("AnalyticsWrapper");
  Types::add<KivoIntroAnalyticsTracker>("KivoIntroAnalyticsTracker");
  Types::add<ABTestObjectEnabler>("ABTestObjectEnabler");
  Types::add<SingularWrapper>("Zelkaro.SingularWrapper");
  Types::add<SingularPackageVersions>("SingularPackageVersions");
  Types::add<FirebaseAnalyticsPackageVersions>("FirebaseAnalyticsPackageVersions");
  Types::add<EngineAnalyticsPackageVersions>("EngineAnalyticsPackageVersions");
  Engine::onLoad(0, "attribution", SingularWrapper::AddInitEvent);
  Engine::onLoad(0, "attribution of advertisements", SingularAdTracking::Register);
  Engine::onLoad(0, "analytics of advertisements", FirebaseAdTrackingListener::Register);
}

// The connector's `Register` installs a listener that passes reports on to `KivoPulseWrapper`, so
// the hooks "pulse" and "pulse connector" belong together.
void registerPulse() {
  Types::add<KivoPulseWrapper>("KivoPulseWrapper");
  Types::add<KivoPulsePackageVersions>("KivoPulsePackageVersions");
  Engine::onLoad(0, "pulse", KivoPulseWrapper::Register);
  Engine::onLoad(0, "pulse connector", BasePackageConnector::Register);
  Engine::onLoad(0, "pulse of advertisements", KivoPulseAdTracker::Register);
  Engine::onLoad(0, "pulse of frame rates", FPSTrackerListener::Register);
}

}  // namespace

void registerAds() {
  Engine::onLoad(-100, "advertisements", AdHosting::Register);
  Types::add<TestAdsController>("TestAdsController");
  Types::add<TestAdsReferences>("TestAdsReferences");
  Types::add<TestAdsEvents>("TestAdsEvents");
  registerPlacesInScenes();
  registerNetworks();
  registerAnalytics();
  registerPulse();
}

}  // namespace nibbets
