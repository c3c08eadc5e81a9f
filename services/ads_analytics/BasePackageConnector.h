/*
 * Implements the framework's listener interface, so that code which reports needs to know only
 * that interface and not the pulse client. The client's header is included in the source file
 * alone, which keeps users of this class free of it.
 */
#pragma once

#include "framework/analytics/KivoPulseListener.h"

namespace nibbets {

// Hands what the framework and the game report to the pulse client.
class BasePackageConnector : public IKivoPulseBaseListener {
 public:
  static void Register();  // at load time

  void TrackConfigLoaded(const std::string& source, int loadTime) override;
  void TrackFPS(int seconds, int fps_total, int fps_minute) override;
  void TrackLocationFPS(const std::string& source, int fps) override;
  void TrackException(const std::string& exception, const std::string& scene) override;
  void TrackANR() override;
  // `actionOnSent` may be empty; otherwise it gets the result of sending as a number.
  void TrackCustomEvent(const std::string& eventName, const std::string& category, const std::string& action, const std::string& label,
                        std::optional<double> value, OnSent actionOnSent) override;
  void TrackPageView(const std::string& label, std::optional<int> timeSpent) override;
  void TrackAdLoaded(int adLoadTime, bool adLoadSuccess, const std::string& loadFailReason, int loadAttempt, const std::string& adNetworkName,
                     const std::string& adFormat) override;
};

}  // namespace nibbets
