/*
 * Passes custom events and page views on to KivoPulseListener unchanged and keeps no state of its
 * own.
 */
#pragma once

#include "framework/analytics/KivoPulseListener.h"

namespace nibbets {

// Reports the game's own events to the maker's pulse service.
class KivoPulse {
 public:
  // A missing value is passed on as an empty optional, so it stays distinct from zero. The
  // callback is moved on, not kept.
  static void TrackEvent(const std::string& eventName, const std::string& category, const std::string& action, const std::string& label,
                         std::optional<double> value = {}, std::function<void(int)> actionOnSent = {}) {
    KivoPulseListener::TrackCustomEvent(eventName, category, action, label, value, std::move(actionOnSent));
  }
  static void TrackPageView(const std::string& label, std::optional<int> timeSpent = {}) { KivoPulseListener::TrackPageView(label, timeSpent); }
};

}  // namespace nibbets
