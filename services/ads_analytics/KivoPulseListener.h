/*
 * Decouples code that reports to the pulse service from the client that sends. Callers use the
 * static methods of `KivoPulseListener`, which pass the call to the one client held in `client_`,
 * or do nothing while there is none. A report made before `Register` is lost, not kept for later.
 */
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "framework/Prelude.h"

namespace nibbets {

// What the maker's pulse service wants to know of the game. Without a registered client it is dropped.
class IKivoPulseClient {
 public:
  virtual ~IKivoPulseClient() = default;
  virtual void TrackConfigLoaded(const std::string& source, int loadTime) = 0;
  virtual void TrackLocationFPS(const std::string& source, int fps) = 0;
  virtual void TrackAdLoaded(int loadTime, bool loaded, const std::string& reason, int attempt, const std::string& title, const std::string& type) = 0;
  // `actionOnSent` is handed to the client, which alone can call it.
  virtual void TrackCustomEvent(const std::string& eventName, const std::string& category, const std::string& action, const std::string& label,
                                std::optional<double> value, std::function<void(int)> actionOnSent) = 0;
};

class KivoPulseListener {
 public:
  // Replaces an earlier client, as there is room for one; a null pointer brings back the state in
  // which reports are dropped.
  static void Register(std::shared_ptr<IKivoPulseClient> client) { *client_ = std::move(client); }
  static void TrackConfigLoaded(const std::string& source, int loadTime) {
    if (*client_) (*client_)->TrackConfigLoaded(source, loadTime);
  }
  static void TrackLocationFPS(const std::string& source, int fps) {
    if (*client_) (*client_)->TrackLocationFPS(source, fps);
  }
  static void TrackAdLoaded(int loadTime, bool loaded, const std::string& reason, int attempt, const std::string& title, const std::string& type) {
    if (*client_) (*client_)->TrackAdLoaded(loadTime, loaded, reason, attempt, title, type);
  }
  // Without a client the callback is never called, so no caller may wait for it to go on.
  static void TrackCustomEvent(const std::string& eventName, const std::string& category, const std::string& action, const std::string& label,
                               std::optional<double> value, std::function<void(int)> actionOnSent) {
    if (*client_) (*client_)->TrackCustomEvent(eventName, category, action, label, value, std::move(actionOnSent));
  }

 private:
  static inline Static<std::shared_ptr<IKivoPulseClient>> client_;
};

}  // namespace nibbets
