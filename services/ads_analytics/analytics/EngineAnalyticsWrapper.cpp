/*
 * Starts the platform's analytics on first use and holds back events until a signal says that the
 * start is done. Instance creates the one object and launches Initialize, which starts the
 * services, deals with the consents and sets the signal. Each tracked event runs as its own Send
 * coroutine that waits for the same signal.
 */
#include "services/ads_analytics/analytics/EngineAnalyticsWrapper.h"

#include "engine/sdk/platformanalytics/PlatformAnalytics.h"
#include "framework/SDKDebug.h"

namespace nibbets {
namespace {

constexpr const char* kChineseLaw = "PIPL";

void LogLine(const std::string& text) {
  constexpr auto service = SDKDebug::ServiceName::EngineAnalytics;
  SDKDebug::Log(service, "[" + SDKDebug::NameOf(service) + "] " + text);
}

}  // namespace

EngineAnalyticsWrapper& EngineAnalyticsWrapper::Instance() {
  if (!*instance) {
    *instance = std::make_unique<EngineAnalyticsWrapper>();
    // The object must exist before this call, because Initialize gets the signal that belongs to
    // it.
    Initialize((*instance)->initialized_source);
  }
  return **instance;
}

Async<> EngineAnalyticsWrapper::Initialize(Signal<bool> initialized) {
  SDKDebug::InitDebugService(SDKDebug::ServiceName::EngineAnalytics);
  auto& sdk = PlatformAnalytics::current();
  if (sdk.state() == PlatformAnalytics::State::Uninitialised) co_await sdk.start();
  // An error while consents are fetched or answered is only logged. The signal is set afterwards
  // all the same, so waiting events are not held up by it.
  try {
    const auto consents = co_await sdk.requiredConsents();
    AnswerConsents(consents);
  } catch (const std::exception& error) {
    LogLine(error.what());
  }
  LogLine("SDK Initialized");
  initialized.set(true);
}

// Refuses every consent, because the game has not asked the player for any.
void EngineAnalyticsWrapper::AnswerConsents(const std::vector<std::string>& consents) {
  std::string text = "Required Consents:";
  for (auto& consent : consents) text += "\n" + consent;
  LogLine(text);
  // All consents are logged above, but only "PIPL" is answered here, with a refusal.
  for (auto& consent : consents)
    if (consent == kChineseLaw) PlatformAnalytics::current().optIn(consent, false);
}

void EngineAnalyticsWrapper::TrackCustomEvent(const std::string& eventName, const Json& parameters) {
  // An event without a name is dropped, and null parameters become an empty object.
  if (!eventName.empty()) Send(initialized_source, eventName, parameters.isNull() ? Json::object() : parameters);
}

// Takes its arguments by value, because the coroutine can outlive the caller's strings and
// parameters while it waits.
Async<> EngineAnalyticsWrapper::Send(Signal<bool> initialized, std::string eventName, Json parameters) {
  const bool isReady = co_await initialized;
  if (!isReady) co_return;
  LogLine("Tracking event: " + eventName + ", with parameters: \n" + parameters.dump(2));
  PlatformAnalytics::current().event(eventName, parameters);
}

void EngineAnalyticsPackageVersions::OnPackageVersionAdd() {
  Add({{"Zelkaro EngineAnalytics", "2.0.3", DateTime(2023, 10, 11)}, {"Engine analytics package", "4.0.1"}});
}

}  // namespace nibbets
