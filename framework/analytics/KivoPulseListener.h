/*
 * Gives the game static methods for reporting events, while the client that sends them stays
 * replaceable. Each static method of `KivoPulseListener` hands its arguments and the matching
 * member pointer to `Tell`, which calls the listener that is set at that moment. Events reported
 * before `SetListener` are not kept for later. A new event needs both a pure virtual method in the
 * interface and a forwarding method in the static class.
 */
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "framework/Prelude.h"

namespace nibbets {

// The events of the game that the maker's pulse service gets.
class IKivoPulseBaseListener {
 public:
  using OnSent = std::function<void(int result)>;

  virtual ~IKivoPulseBaseListener() = default;
  virtual void TrackConfigLoaded(const std::string& source, int loadTime) = 0;  // in milliseconds
  virtual void TrackFPS(int seconds, int fps_total, int fps_minute) = 0;
  virtual void TrackLocationFPS(const std::string& source, int fps) = 0;
  virtual void TrackException(const std::string& exception, const std::string& scene) = 0;
  virtual void TrackANR() = 0;
  // An implementation must expect an empty `value` and an empty `actionOnSent`, since the static
  // front fills in both as defaults. Calling an empty `std::function` throws, so test it first.
  virtual void TrackCustomEvent(const std::string& eventName, const std::string& category, const std::string& action, const std::string& label,
                                std::optional<double> value, OnSent actionOnSent) = 0;
  virtual void TrackPageView(const std::string& label, std::optional<int> timeSpent) = 0;  // in seconds
  virtual void TrackAdLoaded(int adLoadTime, bool adLoadSuccess, const std::string& loadFailReason, int loadAttempt, const std::string& adNetworkName,
                             const std::string& adFormat) = 0;
};

// Passes events on to the client of the pulse service. Without a client they are dropped.
class KivoPulseListener {
 public:
  using Base = IKivoPulseBaseListener;

  // Takes shared ownership and lets go of the previous listener. A null pointer turns reporting
  // off again.
  static void SetListener(std::shared_ptr<Base> newListener) { *listener = std::move(newListener); }

  static void TrackConfigLoaded(const std::string& source, int loadTime) { Tell(&Base::TrackConfigLoaded, source, loadTime); }
  static void TrackFPS(int seconds, int fps_total, int fps_minute) { Tell(&Base::TrackFPS, seconds, fps_total, fps_minute); }
  static void TrackLocationFPS(const std::string& source, int fps) { Tell(&Base::TrackLocationFPS, source, fps); }
  static void TrackException(const std::string& exception, const std::string& scene) { Tell(&Base::TrackException, exception, scene); }
  static void TrackANR() { Tell(&Base::TrackANR); }
  static void TrackCustomEvent(const std::string& eventName, const std::string& category, const std::string& action, const std::string& label,
                               std::optional<double> value = {}, Base::OnSent actionOnSent = {}) {
    // Without a listener the callback is dropped together with the event, so a caller must not
    // wait for it.
    Tell(&Base::TrackCustomEvent, eventName, category, action, label, value, std::move(actionOnSent));
  }
  static void TrackPageView(const std::string& label, std::optional<int> timeSpent = {}) { Tell(&Base::TrackPageView, label, timeSpent); }
  static void TrackAdLoaded(int adLoadTime, bool adLoadSuccess, const std::string& loadFailReason, int loadAttempt, const std::string& adNetworkName,
                            const std::string& adFormat) {
    Tell(&Base::TrackAdLoaded, adLoadTime, adLoadSuccess, loadFailReason, loadAttempt, adNetworkName, adFormat);
  }

 private:
  // The two packs are deduced separately, one from the method's signature and one from the call. A
  // single pack would fail to compile where they differ, as with `value`, which is passed as an
  // lvalue but declared as a plain `std::optional<double>`.
  template <class... Parameters, class... Arguments>
  static void Tell(void (Base::*operation)(Parameters...), Arguments&&... arguments) {
    if (*listener) ((**listener).*operation)(std::forward<Arguments>(arguments)...);
  }
  static inline Static<std::shared_ptr<Base>> listener;
};

}  // namespace nibbets
