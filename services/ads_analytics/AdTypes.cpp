#include "services/ads_analytics/AdTypes.h"

#include "engine/core/Engine.h"
#include "services/ads_analytics/IronSourceWrapper.h"
#include "services/ads_analytics/SoomlaWrapper.h"
#include "services/ads_analytics/TestAdsController.h"

namespace nibbets {

void registerAds() {
  Types::add<TestAdsController>("TestAdsController");
  Types::add<TestAdsReferences>("TestAdsReferences");
  Types::add<TestAdsEvents>("TestAdsEvents");
  Types::add<SoomlaPackageVersions>("SoomlaPackageVersions");
  Types::add<IronSourceMediationPackageVersions>("IronSourceMediationPackageVersions");
  Engine::onLoad(0, "ad network 7", IronSourceWrapper::RegisterAdService);
  Engine::onLoad(0, "ad quality", SoomlaWrapper::Init);
}

}  // namespace nibbets
