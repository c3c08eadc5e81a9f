#pragma once

#include "engine/core/Async.h"
#include "engine/data/Json.h"
#include "framework/Prelude.h"

namespace nibbets {

struct ImpressionData;

// Starts the analytics client once the configuration allows it, and hands it the game's events. Events that come
// earlier wait; at most a thousand of them, the oldest go first.
class FirebaseWrapper : public Component {
 public:
  static constexpr const char* CUSTOM_EVENT_NAME = "custom_event";
  static constexpr int TASK_DELAY_TIME = 1000;
  static constexpr std::size_t MOST_WAITING_EVENTS = 1000;

  static bool is_initialized() { return *firebase_initialized; }
  static void TrackEvent(const std::string& category, const std::string& action, const std::string& label, double value);
  static void TrackGenericEvent(const std::string& name);  // dropped before the client is ready
  static void TrackAdImpressionEvent(const std::string& network, const std::string& adType, const std::string& count, const ImpressionData* data);
  static void TrackAdImpressionMilestoneEvents(const std::string& count);
  static void TrackAdImpressionDay(const std::string& day);
  static void TrackAdFirst24hImpressions(int days, const std::string& count);
  static void LogEvent(const std::string& name, Json parameters = Json::object());
  // For what is told once in the life of an installation. Whoever calls notes that, and saves: so the event waits among
  // what is saved, and comes even if the game ends before the client is ready.
  static void LogEventOnce(const std::string& name, Json parameters = Json::object());

  void onStarted() override;

 private:
  struct WaitingEvent {
    std::string name;
    Json parameters;
  };
  static constexpr const char* ONCE_EVENTS_KEY = "firebase_once_events";
  static Async<> Initialize();
  static Json SavedOnceEvents();
  static void LogSavedOnceEvents();
  static inline Static<bool> analytics_enabled;
  static inline Static<bool> firebase_initialized;
  static inline Static<std::vector<WaitingEvent>> waiting;
};

}  // namespace nibbets
