#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "framework/analytics/InstallRefererData.h"

namespace nibbets {

// What became of an event. The numbers go to whoever reported it.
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

enum class EventType { defaultEvent = 0, customEvent = 1 };  // the client's own ones, and the game's

// One thing that happened, as the pulse service is told of it. Empty texts are left out.
struct KivoPulseEvent {
  using Parameters = std::vector<std::pair<std::string, std::string>>;  // in this order

  std::string eventName;
  Parameters eventParameters;
  EventType eventType = EventType::defaultEvent;
  std::function<void(SendResult)> sendResultAction;
  double realtimeSinceStartup = 0;

  // Known only once the service has said who may be told what.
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
