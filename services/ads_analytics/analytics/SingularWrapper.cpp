/*
 * Starts the Singular SDK with the keys from the app configuration and reports app opens and
 * finished ads to it. `AddInitEvent` registers a handler that calls `Init` when the configuration
 * is ready, and `Init` sets `initialized` only after the SDK has been started. Until then the
 * tracking methods send nothing, and their events are dropped, not queued. Ad counts arrive as
 * text, and counts on a fixed list of milestones give an event of their own.
 */
#include "services/ads_analytics/analytics/SingularWrapper.h"

#include "engine/sdk/singular/Singular.h"
#include "engine/text/NumberText.h"
#include "framework/configuration/AppConfig.h"
#include "framework/saving/SavedData.h"

namespace nibbets {
namespace {

bool IsOneOf(const std::string& count, std::initializer_list<int> milestones) {
  // Text that is not an integer matches no milestone, so the callers send nothing for it.
  const auto number = NumberText::tryParse<int>(count);
  return number && std::find(milestones.begin(), milestones.end(), *number) != milestones.end();
}

}  // namespace

void SingularWrapper::AddInitEvent() {
  // The handler needs its own token to remove itself, but `add` returns the token only after the
  // handler is built. The shared pointer lets the handler see the value stored later.
  const auto token = std::make_shared<HandlerToken>();
  *token = AppConfig::OnConfigInitialized.add([token] {
    AppConfig::OnConfigInitialized.remove(*token);
    Init(AppConfig::settings()->singular_api_key, AppConfig::settings()->singular_api_secret);
  });
}

void SingularWrapper::Init(const std::string& key, const std::string& secret) {
  if (*initialized) return;
  const auto holder = find<SingularObject>(Inactive::Include);
  if (!holder) return Log::error("SingularWrapper:Init: Singular SDK instance is null");
  auto& sdk = Singular::current();
  // `initialized` stays false here, so a later call with both keys can still start the SDK. That
  // call also undoes the stop through `resumeTracking`.
  if (key.empty() || secret.empty()) return sdk.stopTracking();
  sdk.setSessionTimeout(SESSION_TIMEOUT);
  if (sdk.isTrackingStopped()) sdk.resumeTracking();
  holder->apiKey = key;
  holder->apiSecret = secret;
  // Both limits are set before `start`, so that the session begins under them.
  sdk.limitDataSharing(true);
  sdk.trackUnder13();
  sdk.conversionValueUpdated.add([](int value) { Log::info("Singular updated conversion value to " + std::to_string(value)); });
  sdk.start(key, secret);
  // Has to come before `AppOpenEvent`, since `TrackEvent` drops everything while the flag is
  // false.
  initialized = true;
  Log::info("Singular initialized");
  AppOpenEvent();
}

void SingularWrapper::TrackEvent(const std::string& name) {
  if (*initialized) Singular::current().event(name);
}

void SingularWrapper::FirstAppOpenEvent() {
  if (!*initialized) return;
  TrackEvent("first_open");
  first_open_tracked = true;
}

// Reports the first start of a new installation only after some seconds, so that players who leave at once do not
// count.
void SingularWrapper::onFrame() {
  if (!*initialized || *first_open_tracked || !*SavedData::first_run) return;
  // The countdown runs only once the SDK is started. With frames of 0.5 seconds, ten frames bring
  // 5 down to 0, the next to -0.5, and the one after that sends the event.
  if (first_open_timeout < 0) return FirstAppOpenEvent();
  first_open_timeout -= Time::delta();
}

void SingularWrapper::TrackAdImpressionEvent(const std::string& network, const std::string& type, const std::string& count) {
  if (!*initialized) return;
  Singular::current().event("ad_finished", Json::object().set("ad_network", network).set("ad_type", type).set("finished_count", count));
  TrackAdImpressionMilestoneEvents(count);
}

void SingularWrapper::TrackAdImpressionMilestoneEvents(const std::string& count) {
  if (IsOneOf(count, {10, 20, 30, 40, 50})) TrackEvent("ad_finished_" + count);
}

// On day 0 the count "6" sends `ad_finished_24h_6`; the count "7", or "6" on day 1, sends nothing.
void SingularWrapper::TrackAdFirst24hImpressions(int days, const std::string& count) {
  if (days <= 0 && IsOneOf(count, {2, 4, 6, 8, 10, 15, 20, 25})) TrackEvent("ad_finished_24h_" + count);
}

void SingularPackageVersions::OnPackageVersionAdd() {
  Add({{"Zelkaro SingularKids", "2.0.4", DateTime(2023, 10, 23)}, {"Singular package", "4.1.1-KIDS"}, {"Singular SDK", "12.0.6"}});
}

}  // namespace nibbets
