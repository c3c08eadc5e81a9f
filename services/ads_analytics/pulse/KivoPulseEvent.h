#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "framework/analytics/InstallRefererData.h"

namespace nibbets {

// What became of an event. Callers get the number in `actionOnSent`, so the numbers must stay.
enum class SendResult {
  Success = 0,
  SuccessTrimmed = 1,
  FailedSessionTooLong = 2,
  FailedEventTypeDisabled = 3,
  FailedEventConfigDoesNotExist = 4,
  FailedEventDisabled = 5,
  FailedEventPercentage = 6,
  FailedEventTrackLimitsReached = 7,
  FailedThrottleLimitsReached = 8,
  FailedParameterCountExceeded = 9
};

enum class EventType { defaultEvent = 0, customEvent = 1 };  // events of the client itself, and events of the game

// One event as the pulse service gets it. Empty texts are left out.
struct KivoPulseEvent {
  using Parameters = std::vector<std::pair<std::string, std::string>>;  // sent in this order

  std::string eventName;
  Parameters eventParameters;
  EventType eventType = EventType::defaultEvent;
  std::function<void(SendResult)> sendResultAction;
  double realtimeSinceStartup = 0;

  // Filled in when the event is sent: until the configuration has come, these values are unknown.
  std::int64_t timeStamp = 0, userID = 0;
  int sessionNumber = 0;
  std::string appID;
  int appVersionCode = 0;
  std::string country;
  int platform = 0;
  int majorVersion = 0, minorVersion = 0;
  std::string installSourceName, installSourceMedium, installSourceSource;
  std::optional<int> abTestId, abTestVariantId;

  void SetInstallSourceData(const std::optional<InstallRefererData>& referrer);
  void InvokeResultAction(SendResult result) const;
  std::string ToJson() const;
};

}  // namespace nibbets
