/*
 * Keeps the wording, the status names and the callbacks for the tracking question. Request and
 * GetStatus fill separate slots and return at once, so a caller must not wait for a status before
 * it goes on.
 */
#pragma once

#include <functional>

#include "framework/Prelude.h"

namespace nibbets {

// The question for permission to track, which only iOS asks. Here the callbacks are kept and never called.
class ATTRequest {
 public:
  using Callback = std::function<void(const std::string& status)>;
  static constexpr const char* ATT_MESSAGE =
      "By allowing tracking, we'll be able to continue developing the game and improving your in-game experience, including better tailored-ads";
  // A status is passed as plain text, so code that compares it should use these constants rather
  // than spell the names again.
  static constexpr const char* ATT_CALLBACK_AUTHORIZED = "ATTrackingManagerAuthorizationStatusAuthorized";
  static constexpr const char* ATT_CALLBACK_DENIED = "ATTrackingManagerAuthorizationStatusDenied";
  static constexpr const char* ATT_CALLBACK_RESTRICTED = "ATTrackingManagerAuthorizationStatusRestricted";
  static constexpr const char* ATT_CALLBACK_NOT_DETERMINED = "ATTrackingManagerAuthorizationStatusNotDetermined";
  static constexpr const char* ATT_CALLBACK_IOS_LOWER_THAN_14 = "iOSVersionLowerThan14";
  static constexpr const char* ATT_CALLBACK_NOT_SUPPORTED = "ATTrackingManagerNotSupported";

  // One slot for each kind of call: a second Request replaces the callback of the first, but
  // leaves the one from GetStatus alone.
  static inline Static<Callback> att_request_response, att_status_response;
  static void Request(Callback callback) { att_request_response = std::move(callback); }
  static void GetStatus(Callback callback) { att_status_response = std::move(callback); }
};

}  // namespace nibbets
