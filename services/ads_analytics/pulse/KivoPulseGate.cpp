/*
 * Passes an event through a chain of checks and returns the result of the first one that fails,
 * logged with its reason. Judge starts with what concerns the whole session and the event type,
 * then finds the event's own configuration and leaves the rest to JudgeByConfig. Counters are
 * lowered only after the whole chain has passed, so a refused event uses up nothing.
 */
#include "services/ads_analytics/pulse/KivoPulseGate.h"

#include "services/ads_analytics/pulse/KivoPulseLog.h"

namespace nibbets {
namespace {

SendResult Refused(const KivoPulseEvent& event, SendResult result, const std::string& reason) {
  KivoPulseLog::Error("KivoPulseWrapper::CanSendEvent(KivoPulseEvent) - " + event.eventName + ", " + reason);
  return result;
}

const char* NameOf(SendResult result) {
  if (result == SendResult::FailedEventDisabled) return "FailedEventDisabled";
  if (result == SendResult::FailedEventPercentage) return "FailedEventPercentage";
  if (result == SendResult::FailedEventTrackLimitsReached) return "FailedEventTrackLimitsReached";
  // Takes what is left over: of the results passed without a reason of their own, this is the
  // fourth. A new one needs its own line above.
  return "FailedThrottleLimitsReached";
}

SendResult Refused(const KivoPulseEvent& event, SendResult result) {
  KivoPulseLog::Error("KivoPulseWrapper::CanSendEvent(KivoPulseEvent) - " + event.eventName + ", Cannot send event!\n" + NameOf(result));
  return result;
}

}  // namespace

SendResult KivoPulseGate::Judge(const KivoPulseEvent& event, KivoPulseConfig& config, double userEventsPercentage, double now) {
  using enum SendResult;
  if (now > config.maxSessionLength) return Refused(event, FailedSessionTooLong, "Session is too long!");
  const bool isDefault = event.eventType == EventType::defaultEvent;
  if (!(isDefault ? config.defaultEventsEnabled : config.customEventsEnabled))
    return Refused(event, FailedEventTypeDisabled, isDefault ? "Default events disabled!" : "Custom events disabled!");
  auto* eventConfig = config.Find(event.eventName);
  if (!eventConfig) return Refused(event, FailedEventConfigDoesNotExist, "Cannot send event!\nEvent config is null");
  const auto result = JudgeByConfig(event, *eventConfig, userEventsPercentage);
  if (result != Success) return result;
  // Changes the configuration itself, so judging the same event twice would charge it twice.
  if (eventConfig->mts >= 0) --eventConfig->leftEvents;
  if (eventConfig->eventThrottlingEnabled) eventConfig->UpdateThrottling(event.realtimeSinceStartup, now);
  return Success;
}

SendResult KivoPulseGate::JudgeByConfig(const KivoPulseEvent& event, EventConfig& config, double userEventsPercentage) {
  using enum SendResult;
  if (!config.en) return Refused(event, config.eventThrottlingReached ? FailedThrottleLimitsReached : FailedEventDisabled);
  // The value must lie strictly below p: with p at 0.3, a user at 0.25 passes and one at 0.3 does
  // not. A p of 0 therefore refuses everybody.
  if (!(config.p > userEventsPercentage)) return Refused(event, FailedEventPercentage);
  if (config.mts >= 0) {
    // Here -1 means that counting has not begun. With mts at 2, the count starts at 2, two events
    // bring it to 0, and the third is refused. A negative mts skips the limit.
    if (config.leftEvents == -1) config.leftEvents = config.mts;
    if (config.leftEvents <= 0) return Refused(event, FailedEventTrackLimitsReached);
  }
  if (config.mp >= 0 && std::ssize(event.eventParameters) > config.mp)
    return Refused(event, FailedParameterCountExceeded, "Cannot send event! Optional parameters count is higher than allowed!");
  return Success;
}

}  // namespace nibbets
