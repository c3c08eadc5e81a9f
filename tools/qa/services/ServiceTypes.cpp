/*
 * Ties each page and test class to the text name under which it can be looked up. Pages use their
 * plain class name, while tests carry the prefix "Zelkaro.". A new page or test needs a line here,
 * and the names must match those used to look them up.
 */
#include "tools/qa/services/ServiceTypes.h"

#include "tools/qa/services/AdIntegrationTests.h"
#include "tools/qa/services/AnalyticsIntegrationTests.h"
#include "tools/qa/services/ContentKivoAds.h"
#include "tools/qa/services/KivoPulseTabController.h"

namespace nibbets {

void registerServicePages() {
  Types::add<ContentKivoAds>("ContentKivoAds");
  Types::add<KivoPulseTabController>("KivoPulseTabController");
  Types::add<IronSourceTest>("Zelkaro.IronSourceTest");
  Types::add<KidozTest>("Zelkaro.KidozTest");
  Types::add<SuperAwesomeTest>("Zelkaro.SuperAwesomeTest");
  Types::add<KivoAdsTest>("Zelkaro.KivoAdsTest");
  Types::add<SoomlaTest>("Zelkaro.SoomlaTest");
  Types::add<AdvertisingIDIntegrationTest>("Zelkaro.AdvertisingIDIntegrationTest");
  Types::add<KivoPulseTest>("Zelkaro.KivoPulseTest");
  Types::add<FirebaseAnalyticsTest>("Zelkaro.FirebaseAnalyticsTest");
  Types::add<SingularTest>("Zelkaro.SingularTest");
  Types::add<EngineAnalyticsTest>("Zelkaro.EngineAnalyticsTest");
}

}  // namespace nibbets
