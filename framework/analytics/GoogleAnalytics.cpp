#include "framework/analytics/GoogleAnalytics.h"

#include <algorithm>

#include "engine/text/TextTools.h"
#include "framework/SplitText.h"
#include "framework/configuration/AppConfig.h"

namespace nibbets {

// Without a list of disabled countries, nothing may be sent at all.
bool GoogleAnalytics::CanSendEvent() {
  const auto& settings = AppConfig::settings();
  if (!settings || settings->ga_disabled || settings->ga_disabled_countries.empty()) return false;
  const auto disabled = Split(TextTools::lower(settings->ga_disabled_countries), ';');
  return std::find(disabled.begin(), disabled.end(), TextTools::lower(AppConfig::info()->country)) == disabled.end();
}

}  // namespace nibbets
