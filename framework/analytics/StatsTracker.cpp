/*
 * Completes a tracking address with the platform, bundle and version, then requests it, provided
 * that the configuration is there and enables it. A failed request is logged and not repeated.
 */
#include "framework/analytics/StatsTracker.h"

#include "engine/platform/Settings.h"
#include "framework/SDKDebug.h"
#include "framework/configuration/AppConfig.h"
#include "framework/device/SystemUtils.h"

namespace nibbets {

// The name is searched with its `&` and `=`, so a value the caller already put in as `&platform=`
// is kept, while `?platform=` does not count as present.
static void AppendWhenMissing(std::string& url, const std::string& name, const std::string& value) {
  if (url.find(name, 1) == std::string::npos) url += name + value;
}

void StatsTracker::CallUrl(std::string url) {
  if (!AppConfig::settings() || !AppConfig::settings()->ad_tracker_enabled) return;
  AppendWhenMissing(url, "&platform=", *AppConfig::platform_name);
  AppendWhenMissing(url, "&bundle_id=", SystemUtils::GetBundleID());
  AppendWhenMissing(url, "&app_version=", settings().version);
  // The address is captured by copy because the answer may come after this method has returned.
  Http::send(HttpRequest::get(url), [url](const HttpAnswer& answer) {
    if (answer.result != HttpResult::Success) Log::info("Error while requesting url: " + url + " with error: " + answer.error);
  });
  SDKDebug::Log(SDKDebug::ServiceName::StatsTracker, "StatsTracker CallUrl (url: " + url + ")");
}

}  // namespace nibbets
